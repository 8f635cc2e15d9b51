#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"
#include "game/social/communication/ReactionPools.h"

class ContentFaults;

/// What an enjoyment from `Min` up to, but not including, `Max` does to somebody.
struct SexReactionDependency {
    struct Reaction {
        FIELDS(Reaction, Parameter, Value)
        ParameterType Parameter = ParameterType::Happiness;
        FloatRange Value;
    };
    FIELDS(SexReactionDependency, Enjoyment, Reactions, AnimationType)
    FloatRange Enjoyment;
    std::vector<Reaction> Reactions;
    ::AnimationType AnimationType = ::AnimationType::Neutral; ///< of an NPC
};

struct SexSettings : Settings::Base {
    FIELDS(SexSettings, _sexAge, _safeSexPregnancyChance, _unprotectedSexPregnancyChance, _makeKidSexPregnancyChance,
           _unprotectedSexSTDChance, _positiveBubbleValue, _overdoseCountFertilityBase, _overdoseCountFertilityStep,
           _overdoseCountFertilityInc, _overdoseSympathyPenalty, _characterReactions, _npcReactions,
           _overdoseReactionsPool, _activityIcon, _text)
    std::int32_t _sexAge = 18; ///< of both
    float _safeSexPregnancyChance = 0.02f, _unprotectedSexPregnancyChance = 0.2f, _makeKidSexPregnancyChance = 1;
    float _unprotectedSexSTDChance = 0.8f;
    float _positiveBubbleValue = 0.6f; ///< an enjoyment above it was a good night
    float _overdoseCountFertilityBase = 20, _overdoseCountFertilityStep = 10;
    std::int32_t _overdoseCountFertilityInc = 1;
    FloatRange _overdoseSympathyPenalty{2, 5};
    std::vector<SexReactionDependency> _characterReactions, _npcReactions;
    ReactionPool _overdoseReactionsPool{"weary"};
    ui::Sprite _activityIcon{"🍼"};
    LocalizedText _text{"social/romance/Sex"};

    /// How many more times in a row somebody of this fertility is glad to be asked.
    int OverdoseCountFertilityBonus(float fertility) const;
    /// That somebody says yes, from 0 to 1.
    static float SexSuccessChance(float sympathy, float conformity);
    void Check(ContentFaults& faults) const;
};
