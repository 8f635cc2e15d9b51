#pragma once

#include "game/model/looks/Emotions.h"
#include "game/model/person/Character.h"

ENUM(ReactionType, Negative, Neutral, Positive, VeryNegative, VeryPositive)

/// One row of the reactions that communications, pranks and common activities choose from.
struct SimpleReactionsPool {
    FIELDS(SimpleReactionsPool, ReactionType, AgeStage, AnimationType)
    ::ReactionType ReactionType = ::ReactionType::Neutral;
    ::AgeStage AgeStage = ::AgeStage::Default;
    ::AnimationType AnimationType = ::AnimationType::Neutral;

    /// The first row for the reaction of somebody of that age; none when there is none.
    static const SimpleReactionsPool* Find(const std::vector<SimpleReactionsPool>& rows, ::ReactionType reaction,
                                           ::AgeStage ageStage);
};

/// What of a story step the character's face answers to; the first of these wins.
ENUM(AnimationPriorityParameterType, Health, Looks, Happiness, Intelligence, Stress, Popularity, Productivity, Karma)

class CharacterAnimationByType {
public:
    template<class Type> using Changes = std::vector<std::pair<Type, float>>;
    CharacterAnimationByType(const Changes<ParameterType>& parameters, const Changes<CustomParameterType>& custom);

    struct Priority {
        std::optional<ParameterType> Parameter; ///< else it is the custom one
        CustomParameterType Custom = CustomParameterType::Productivity;
        float Change = 0;
    };
    /// None when nothing has changed that shows in a face.
    std::optional<Priority> TryGetPriorityType() const;

private:
    std::map<AnimationPriorityParameterType, float> _parameters;
};
