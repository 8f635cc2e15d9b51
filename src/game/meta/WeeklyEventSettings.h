#pragma once

#include "game/core/SettingsProvider.h"

struct WeeklyEventSettings {
    FIELDS(WeeklyEventSettings)
    virtual ~WeeklyEventSettings() = default;
};

struct LeprechaunEventSettings : WeeklyEventSettings {
    FIELDS_OF(LeprechaunEventSettings, WeeklyEventSettings, _carCost)
    std::int32_t _carCost = 0; ///< from which a car counts
};

/// The events in the order of their weeks.
struct WeeklyEventSettingsList : Settings::Base {
    FIELDS(WeeklyEventSettingsList, _weeklyEventSettingsList)
    std::vector<std::shared_ptr<WeeklyEventSettings>> _weeklyEventSettingsList;

    /// None when the list has no event of this kind.
    template<class Kind> const Kind* First() const {
        for (const auto& event : _weeklyEventSettingsList)
            if (auto* found = dynamic_cast<const Kind*>(event.get())) return found;
        return nullptr;
    }
};
