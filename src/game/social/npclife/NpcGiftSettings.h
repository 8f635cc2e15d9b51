/*
 * Holds the thresholds, chances and bonus lists by which people decide on presents for the
 * character. The relationship and age limits sort the givers, the chances are held against a roll,
 * and the bonus lists matter to ordinary presents alone.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/person/PersonKinds.h"

struct NpcGiftSettings : Settings::Base {
    /// Points towards an ordinary present. In each list the first row that fits holds.
    struct RangeAndBonus {
        // The type below is written ::Range because the member of the same name hides it.
        FIELDS(RangeAndBonus, Range, Bonus)
        ::Range Range;
        // Added to a sum that is compared with a draw from 0 to 100.
        float Bonus = 0;
    };
    // Fits on an exact match; a tie without a row adds nothing.
    struct PersonalRelationshipBonus {
        FIELDS(PersonalRelationshipBonus, Type, Bonus)
        PersonalRelationshipType Type{};
        float Bonus = 0;
    };
    struct FamilyRelationshipBonus {
        FIELDS(FamilyRelationshipBonus, Type, Bonus)
        FamilyRelationshipType Type{};
        float Bonus = 0;
    };
    FIELDS(NpcGiftSettings, _generosityBonus, _relationshipBonus, _minCharacterAge, _minNpcAge, _minRelationship,
           _chanceGift, _minRelationshipForPartner, _chanceGiftFromPartner, _minRelationshipForParent,
           _chanceGiftFromParent, minRelationshipForSimp, minSympathyForSimp, chanceGiftFromSimp, _yearsCarGift,
           _happinessIncrease, _personalRelationshipChanceBonus, _familyRelationshipChanceBonus, _text)
    std::vector<RangeAndBonus> _generosityBonus, _relationshipBonus;
    // Both inclusive: a character of 14 can receive, a giver of 18 can give.
    std::int32_t _minCharacterAge = 14, _minNpcAge = 18;
    // Reaching 50 is enough here. The chance is rolled for each giver separately.
    float _minRelationship = 50, _chanceGift = 0.05f;
    // Parents, partners and admirers must be above theirs.
    float _minRelationshipForPartner = 60, _chanceGiftFromPartner = 0.15f;
    // One roll for the parents together.
    float _minRelationshipForParent = 60, _chanceGiftFromParent = 0.3f;
    // An admirer must pass both limits: sympathy 90 is still too little, 91 will do.
    float minRelationshipForSimp = 60, minSympathyForSimp = 90, chanceGiftFromSimp = 0.1f;
    std::int32_t _yearsCarGift = 3; ///< after the driving test
    // Drawn anew for each jewel or ordinary present.
    Range _happinessIncrease;
    std::vector<PersonalRelationshipBonus> _personalRelationshipChanceBonus;
    std::vector<FamilyRelationshipBonus> _familyRelationshipChanceBonus;
    LocalizedText _text{"social/npclife/NpcGift"};
};
