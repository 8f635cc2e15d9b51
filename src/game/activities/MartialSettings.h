/*
 * Describes fighting styles as plain data: each style has a list of tricks, and each trick pairs a
 * number of lessons with the damage that goes with it. There is no logic here.
 */
#pragma once

#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/social/FightCommunicationSettings.h"

/// What a fighter has learnt after so many lessons.
struct Tricks {
    FIELDS(Tricks, VisitForTrick, Damage)
    float VisitForTrick = 0;
    ::Damage Damage;
};

/// One style.
struct MartialArtsCategorySettings {
    FIELDS(MartialArtsCategorySettings, _type, _tricksList)
    NavigationElementType _type{};
    std::vector<Tricks> _tricksList;
};

struct MartialSettings : Settings::Base {
    FIELDS(MartialSettings, _martialsCategorySettings)
    std::vector<MartialArtsCategorySettings> _martialsCategorySettings;
};
