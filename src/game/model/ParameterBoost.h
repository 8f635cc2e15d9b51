#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/model/Parameters.h"
#include "game/model/Range.h"

struct ParameterBoostSettings : Settings::Base {
    FIELDS(ParameterBoostSettings, BoundaryParameterValue, MaxActiveBoosters, CharacterParameterReward,
           NpcParameterReward, AnimalParameterReward, YearsToNextBoost, ActivityIcon, Text)
    std::int32_t BoundaryParameterValue = 60; ///< who is below it may get help; stress: above it
    std::int32_t MaxActiveBoosters = 2;
    Range CharacterParameterReward{10, 40}, NpcParameterReward{5, 20}, AnimalParameterReward{5, 20};
    Range YearsToNextBoost{2, 6};
    std::string ActivityIcon;
    LocalizedText Text{"model/ParameterBoost"};
};

namespace Components {

/// One for each parameter that can be helped along.
struct ParameterBoostComponent {
    std::string WorldId;
    ParameterType Type = ParameterType::Looks;
    WorldDate LastView;
    std::int32_t YearsToNextView = 0;
    bool IsActive = false; ///< on offer now
};

} // namespace Components
