#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

struct CharacterParameterBoost {
    FIELDS(CharacterParameterBoost, ParameterType, Boost)
    CharacterParameterType ParameterType{};
    FloatRange Boost;
};

/// What one tier of the mood does to the castaway each day.
struct AdditionalBoostDependency {
    FIELDS(AdditionalBoostDependency, _campMoodThreshold, _characterParameterBoosts)
    FloatRange _campMoodThreshold;
    std::vector<CharacterParameterBoost> _characterParameterBoosts;
};

/// Supplies that one survivor eats on these days.
struct IterationsSupplyMultiplier {
    FIELDS(IterationsSupplyMultiplier, DaysRange, Multiplier)
    Range DaysRange;
    float Multiplier = 0;
};

struct IterationSettings : IslandSettings<IterationSettings> {
    FIELDS(IterationSettings, _campMoodBoost, _additionalParameterBoosts, _additionalParameterPenalties,
           _enduranceBoostModifier, _minEnduranceBoost, _starvingPenaltyModifier, _starvingPenalty, _starvingIcon,
           _moraleAlertBorder, _iterationsSupplyMultiplier, _text)
    FloatRange _campMoodBoost;
    std::vector<AdditionalBoostDependency> _additionalParameterBoosts, _additionalParameterPenalties;
    float _enduranceBoostModifier = 1; ///< for each unit of supplies held
    float _minEnduranceBoost = 30;
    float _starvingPenaltyModifier = 1.5f;
    FloatRange _starvingPenalty{-3, -2}; ///< to the mood
    ui::Sprite _starvingIcon;
    float _moraleAlertBorder = 40;
    std::vector<IterationsSupplyMultiplier> _iterationsSupplyMultiplier;
    TextResource _text{"adventure/run/Iteration"};

    /// Tiers add up: a mood has those between it and the middle too. The line for the diary is that of its own.
    std::pair<std::vector<CharacterParameterBoost>, std::string> AdditionalBoosts(float mood) const;
    /// A day beyond the table takes its last row.
    float EatenAHead(int day) const;
    void Check(ContentFaults& faults) const;
};

} // namespace Adventure
