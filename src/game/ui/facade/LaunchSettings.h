#pragma once

#include "engine/files/Disk.h"
#include "game/model/CommonSettings.h"

#include <optional>

/// What was chosen before the start: which of the two games this program is. Without a choice the common settings say.
struct LaunchSettings {
    std::optional<PartVT> VitoraVersion;
    bool WithScenario = false;    ///< the first life gets the postcards
    bool WithGeneralChat = false; ///< the dating app has its public room

    /// The game of this run. `Launch` brings its settings: content/packs/VT2/core/Common.json changes what it names.
    PartVT Part() const {
        return VitoraVersion ? *VitoraVersion : SettingsProvider::Get<CommonSettings>().VitoraVersion();
    }
    /// The program is the other one of its two games. That has a folder of its own, so that neither touches the other's
    /// lives. Before anything is read or saved.
    void ChooseSecondGame() {
        VitoraVersion = PartVT::VT2;
        engine::Single<engine::UserFolder>().Path += "/VT2";
    }
    void Launch() const { SettingsProvider::UsePack(reflect::NameOf(Part())); }
};
