#pragma once

#include "game/core/EventSystem.h"
#include "game/core/SettingsProvider.h"
#include "game/model/WorldDate.h"
#include "game/ui/popups/Popup.h"

#include <vector>

/// How many years back one can go, the first one being proposed.
struct TimeMachineSettings : Settings::Base {
    FIELDS(TimeMachineSettings, _yearsOptions)
    std::vector<std::int32_t> _yearsOptions{1, 3, 5, 10, 20};
    const std::vector<std::int32_t>& YearsOptions() const { return _yearsOptions; }

    /// The date that lies so many years back.
    static WorldDate TargetDate(int years);
};

/// Offers the years that can still be read.
struct TimeMachinePopup : Popup {
    int CharacterAge = 0;
    std::vector<WorldDate> SavedStatesData;
    bool DeathProcess = false; ///< opened from the last page, which comes back when nothing is chosen
};

namespace Messages {
struct TimeMachineUse : ClassMessage {
    explicit TimeMachineUse(int years) : Years(years) {}
    int Years;
};
} // namespace Messages
