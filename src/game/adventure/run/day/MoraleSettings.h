#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

/// The camp's mood in ten levels.
struct MoraleSettings : IslandSettings<MoraleSettings> {
    FIELDS(MoraleSettings, _moraleRanges, _text)
    std::vector<FloatRange> _moraleRanges{{0, 10},  {10, 20}, {20, 30}, {30, 40}, {40, 60},
                                          {60, 70}, {70, 80}, {80, 90}, {90, 99}, {99, 100}};
    TextResource _text{"adventure/run/Morale"};

    /// A border belongs to the lower level.
    int GetMoraleLevel(float morale) const;
    std::string GetDescription(float morale) const;
    /// Whether such a mood helps the castaway's parameter or hurts it.
    MathUtils::NumericSign EffectOn(CharacterParameterType type, float morale) const;
    std::string GetParameterBoostDescription(CharacterParameterType type, float morale) const;
    void Check(ContentFaults& faults) const;
};

} // namespace Adventure
