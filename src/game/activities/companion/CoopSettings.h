#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/social/communication/ReactionPools.h"

class Npc;

/// How companions show what they thought of it.
struct CooperativeActivitiesSettings : Settings::Base {
    FIELDS(CooperativeActivitiesSettings, ReactionsPool)
    ReactionPool ReactionsPool{"warm"};

    /// For an enjoyment from 0 to 1.
    static ReactionType GetReactionTypeByEnjoyment(float enjoyment);
};

/// What the settings of everything that can be done together begin with.
struct ICoopActivitySettings : Settings::Base {
    FIELDS(ICoopActivitySettings, _minAge, _relationshipMin, _text)
    int _minAge; ///< of both
    float _relationshipMin;
    LocalizedText _text;

    ICoopActivitySettings(int minAge = 0, float relationshipMin = 0, std::string words = {})
        : _minAge(minAge), _relationshipMin(relationshipMin), _text{std::move(words)} {}
    /// None for an entry that is no such activity.
    static const ICoopActivitySettings* Of(NavigationElementType activity);

    /// These two may do it together.
    bool IsEnable(const Character& character, const Npc& npc) const;
};
