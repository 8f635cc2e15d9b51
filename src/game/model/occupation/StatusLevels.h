#pragma once

#include "game/core/SettingsProvider.h"
#include "game/model/occupation/PositionRef.h"

#include <vector>

struct OrganizationStatusLevel {
    FIELDS(OrganizationStatusLevel, WealthAmount, SpecialStartPosition)
    float WealthAmount = 0; ///< to be exceeded
    PositionRef SpecialStartPosition;
};

/// What an employer's wealth makes of it: its level, and the position of the boss there.
struct StatusLevelsSettings : Settings::Base {
    FIELDS(StatusLevelsSettings, StatusLevels)
    std::vector<OrganizationStatusLevel> StatusLevels;

    /// How many levels the wealth exceeds, at most the last one's place.
    int GetOrganizationStatusLevel(float wealth) const;
    /// None when the level has none; a level beyond the list counts as the nearest one.
    std::shared_ptr<const PositionConfiguration> GetStartPositionByStatusLevel(int statusLevel) const;
};
