/*
 * Holds the numbers, pictures and texts for ending a friendship, a love or a marriage, grouped by
 * the tie that ends. Besides the values it carries the test of the friendship draw and the choice
 * of the picture for a tie.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/person/PersonKinds.h"
#include "game/social/communication/ReactionPools.h"

struct BreakSettings : Settings::Base {
    FIELDS(BreakSettings, _unfriendSpriteSetting, _divorceSpriteSetting, _breakLoveSpriteSetting, _enemyDeltaThreshold,
           _happinessPenalty, _conformityPenalty, _kindnessPenalty, _npcHappinessPenalty, _enemyHappinessPenalty,
           _enemyConformityPenalty, _enemyKindnessPenalty, _enemyNpcHappinessPenalty, _deltaMin, _deltaMax, _deltaMean,
           _deltaStd, _npcSympathyPenaltyModifier, _npcRelationshipPenalty, _characterHappinessPenalty,
           _divorceRelationPenalty, _divorceSympathyModifier, _divorceNpcNameChangeChance, _reactionsPool, _text)
    ui::Sprite _unfriendSpriteSetting{"🚪"}, _divorceSpriteSetting{"📦"}, _breakLoveSpriteSetting{"💔"};

    // ---- a friend: the relationship falls by a draw, and above the threshold an enemy is made
    float _enemyDeltaThreshold = 15;
    // Paid when the friend becomes an ex; the next group replaces these amounts, and is not added
    // to them, when an enemy is made.
    float _happinessPenalty = 7, _conformityPenalty = 5, _kindnessPenalty = 5, _npcHappinessPenalty = 20;
    float _enemyHappinessPenalty = 15, _enemyConformityPenalty = 5, _enemyKindnessPenalty = 5,
          _enemyNpcHappinessPenalty = 25;
    // Bounds, mean and spread of the draw. The threshold has to lie between the bounds if both
    // endings are to be possible.
    float _deltaMin = 5, _deltaMax = 25, _deltaMean = 10, _deltaStd = 10;

    // ---- a girlfriend or boyfriend; modifiers are the shares that are lost
    float _npcSympathyPenaltyModifier = 0.25f, _npcRelationshipPenalty = 25;
    FloatRange _characterHappinessPenalty{5, 10};

    // ---- a spouse
    float _divorceRelationPenalty = 25, _divorceSympathyModifier = 0.5f, _divorceNpcNameChangeChance = 0.5f;

    ReactionPool _reactionsPool{"left"};
    LocalizedText _text{"social/romance/Break"};

    // The bounds themselves are allowed. The content check and the draw share this test, so they
    // agree on which mean is usable.
    bool MeanIsInRange() const { return _deltaMin <= _deltaMean && _deltaMean <= _deltaMax; }
    void Check(ContentFaults& faults) const {
        faults.Require(MeanIsInRange(), "_deltaMean", "lies outside _deltaMin and _deltaMax");
    }

    // Whatever is neither friend nor spouse gets the broken heart, exes and enemies included.
    const ui::Sprite& GetSprite(PersonalRelationshipType type) const {
        return type == PersonalRelationshipType::Friend    ? _unfriendSpriteSetting
               : type == PersonalRelationshipType::Partner ? _divorceSpriteSetting
                                                           : _breakLoveSpriteSetting;
    }
};
