#pragma once

#include "engine/ecs/World.h"
#include "engine/ui/Controls.h"
#include "game/core/SettingsProvider.h"
#include "game/health/HealthComponents.h"
#include "game/model/parameters/ParameterRange.h"

/// Each on an entity of its own, and used up in the next run: without effect for who is under age.
namespace Components {

struct NightAlcoholRequest {
    std::string PersonId;
};
/// A night that was paid for.
struct NightSexRequest {
    std::string PersonId;
};

} // namespace Components

struct AddictionLevel {
    FIELDS(AddictionLevel, Level, LevelPenalty)
    float Level = 0;
    float LevelPenalty = 0; ///< what this rung adds to the chance, in percent
};

/// The ladder that nights of drink and of paid company climb.
struct AddictionSettings : Settings::Base {
    FIELDS(AddictionSettings, _addictionLevels, _parametersPenalty, _icon)
    std::vector<AddictionLevel> _addictionLevels;
    FloatRange _parametersPenalty; ///< stress and unhappiness of each night, once addicted
    ui::Sprite _icon;

    /// In percent: that one night at this level makes addicted.
    float GetAddictionChance(float level) const;
};

struct AddictionsSettings : Settings::Base {
    FIELDS(AddictionsSettings, _drugAddictionParameter)
    std::vector<ParameterRange> _drugAddictionParameter; ///< each year

    /// What rehab could help this person with. One dose is enough for that.
    static std::vector<std::string> GetAddictionsNames(ecs::Entity person);
};
