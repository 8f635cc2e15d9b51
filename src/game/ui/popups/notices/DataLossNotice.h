/*
 * Turns the kind of loss noted by the save manager into a popup with localized texts.
 */
#pragma once

#include "engine/Reflect.h"
#include "game/core/LocalizationProvider.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/popups/PopupExtensions.h"

/// Tells the player once what the last loading could not read.
inline void TellOfDataLoss(ecs::World& world, SaveDataManager& saves) {
    const LocalizedText text{"save/SaveData"};
    // The exchange resets Lost while reading it; the old value's name begins both text keys.
    std::string what = reflect::NameOf(std::exchange(saves.Lost, DataLoss::None));
    PopupExtensions::PopupOkWithAction(
        world, LocalizationProvider::GetRandom(text, what + "/header"),
        LocalizationProvider::GetRandom(text, what + "/text"), {}, [] {}, true);
}
