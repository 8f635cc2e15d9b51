#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/social/communication/ReactionPools.h"

/// A small thing that people give each other. Its name is what records know it by, and the key of its words.
struct GiftPreset {
    FIELDS(GiftPreset, _name, _cost, _ageMin)
    std::string _name;
    float _cost = 0;
    std::int32_t _ageMin = 0; ///< of who gives and who gets

    const std::string& Name() const { return _name; }
    std::string Title() const { return LocalizationProvider::GetRandom({"social/Gift"}, _name); }
    float Cost() const { return _cost; }
    int AgeMin() const { return _ageMin; }
};

struct GiftSettings : Settings::Base {
    FIELDS(GiftSettings, _giftNpcMinAge, _giftAge, _giftCount, _relationshipChange, _reactionNeutralThreshold,
           _reactionPositiveThreshold, _reactionVeryPositiveThreshold, _karmaIncRelationThreshold, _karmaInc,
           _generateGiftCount, _giftPresets, _reactionPool, _localizedTextReaction)
    std::int32_t _giftNpcMinAge = 1, _giftAge = 8;
    std::int32_t _giftCount = 4; ///< with so many given this year, one more is allowed
    FloatRange _relationshipChange{-3, 15};
    /// What the gift does must be above these.
    float _reactionNeutralThreshold = 0, _reactionPositiveThreshold = 5, _reactionVeryPositiveThreshold = 12;
    /// Generous is only who gives to somebody below this.
    float _karmaIncRelationThreshold = 60, _karmaInc = 1;
    std::int32_t _generateGiftCount = 4; ///< to choose from
    std::vector<GiftPreset> _giftPresets;
    ReactionPool _reactionPool{"warm"};
    LocalizedText _localizedTextReaction{"social/Reactions"};

    const std::vector<GiftPreset>& GiftPresets() const { return _giftPresets; }
};
