#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/social/FightCommunicationSettings.h"

class Tracker;

/// What a fighter has learnt after so many lessons.
struct Tricks {
    FIELDS(Tricks, VisitForTrick, Damage)
    float VisitForTrick = 0;
    ::Damage Damage;
};

/// One style. The upper ends of its ranges are never drawn.
struct MartialArtsCategorySettings {
    FIELDS(MartialArtsCategorySettings, _type, _maxLevel, _physicalSkillRange, _stressRange, _healthRange, _tricksList)
    NavigationElementType _type{};
    int _maxLevel = 6;
    Range _physicalSkillRange;
    Range _stressRange; ///< is added
    Range _healthRange;
    std::vector<Tricks> _tricksList;

    /// One for each lesson of the life, up to the highest.
    float GetCurrentLevel(const Tracker& tracker) const;
};

struct MartialSettings : Settings::Base {
    FIELDS(MartialSettings, _age, _countPerIteration, _paidAccessFromAge, _priceRange, _martialsCategorySettings, _text)
    int _age = 8;
    int _countPerIteration = 4; ///< of one style
    int _paidAccessFromAge = 18;
    Range _priceRange;
    std::vector<MartialArtsCategorySettings> _martialsCategorySettings;
    LocalizedText _text{"activities/Martial"};

    /// None for a style without an entry.
    const MartialArtsCategorySettings* Find(NavigationElementType style) const;
    void Check(ContentFaults& faults) const;
};

/// The words for styles, belts and tricks.
struct NewMartialSettings : Settings::Base {
    FIELDS(NewMartialSettings, _text)
    LocalizedText _text{"activities/NewMartial"};
};

/// On the bus after every lesson.
struct MartialArtVisited {};
