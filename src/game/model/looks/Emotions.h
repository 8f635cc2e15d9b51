#pragma once

#include "game/model/person/PersonKinds.h"

#include <functional>

/// What somebody shows for a moment when something happens.
ENUM(Emotion, Amazing, Angry, Boring, Crying, Displeasure, Fear, Indifference, Laugh, Sad, Smile, Curiosity, Delight,
     Dreaming, Envy, Funny, Indignation, InLove, Pleasure, Scared, Shame, ShowApathy, Sick, Tired, Aggression, Woos,
     EvilLaugh, Anxiety, Neutral)

/// The mood a face goes back to.
ENUM(EmotionIdle, NeutralHappy, Neutral, NeutralSad, Sad, Angry, InLove, Woos, Pleasure, Delight, Amazing, Anxiety,
     Displeasure, Dreaming, Smile, Sick, Aggression, Shame, Indignation, ShowApathy)

/// What a face can play.
ENUM(AnimationType, IdleNeutral, IdleSad, IdleAngry, Amazing, Angry, Boring, Crying, Displeasure, Fear, Indifference,
     Laugh, Sad, Smile, Curiosity, Delight, Dreaming, Envy, Funny, IdleNeutralHappy, IdleNeutralSad, Indignation,
     InLove, Pleasure, Scared, Shame, ShowApathy, Sick, Tired, Aggression, Woos, EvilLaugh, Anxiety, Neutral)

/// Ways between the three. A value without a counterpart is reported and becomes neutral.
namespace AnimationUtils {

/// The clip of a face of that age. Clips that go on and on begin with "idle_".
const std::string& GetAnimationName(AnimationType animation, AgeStage ageStage);
AnimationType IdentifyAnimationForEmotion(Emotion emotion);
AnimationType IdentifyIdleForEmotion(EmotionIdle emotion);
Emotion IdentifyIdleForEmotion(AnimationType animationType);
EmotionIdle IdentifyAnimationForEmotionIdle(AnimationType animation);
Emotion IdentifyEmotionForAnimation(AnimationType animationType);

} // namespace AnimationUtils

/// The source of somebody's mood. A person holds one and hands on its changes.
class IPersonIdleEmotionSelector {
public:
    virtual ~IPersonIdleEmotionSelector() = default;
    virtual EmotionIdle GetCurrentIdleEmotion() const = 0;
    std::function<void(EmotionIdle)> IdleEmotionChanged;

protected:
    void Announce(EmotionIdle emotion) const {
        if (IdleEmotionChanged) IdleEmotionChanged(emotion);
    }
};

class ConstantIdleEmotionSelector : public IPersonIdleEmotionSelector {
public:
    explicit ConstantIdleEmotionSelector(EmotionIdle emotion) : _emotion(emotion) {}
    EmotionIdle GetCurrentIdleEmotion() const override { return _emotion; }

private:
    EmotionIdle _emotion;
};

/// Moved by hand, for previews.
class ManualIdleEmotionSelector : public IPersonIdleEmotionSelector {
public:
    void SetIdleEmotion(EmotionIdle emotion) {
        _currentIdleEmotion = emotion;
        Announce(emotion);
    }
    EmotionIdle GetCurrentIdleEmotion() const override { return _currentIdleEmotion; }

private:
    EmotionIdle _currentIdleEmotion = EmotionIdle::NeutralHappy;
};

/// Follows one of the person's parameters. Whoever owns the person calls `CheckIdleEmotionChanged` when any of them
/// has changed.
class ParameterIdleEmotionSelector : public IPersonIdleEmotionSelector {
public:
    /// The parameter from 0 to 1, or none when the person lacks it.
    using Value = std::function<std::optional<float>()>;

    EmotionIdle GetCurrentIdleEmotion() const override;
    void CheckIdleEmotionChanged();
    /// Shows a mood without keeping it.
    void ChangeIdleEmotion(EmotionIdle idleEmotion) { Announce(idleEmotion); }

protected:
    ParameterIdleEmotionSelector(Value value, bool character);

private:
    Value _value;
    bool _character;
    EmotionIdle _currentIdleEmotion;
};

/// The player's character shows its happiness.
class CharacterIdleEmotionSelector : public ParameterIdleEmotionSelector {
public:
    explicit CharacterIdleEmotionSelector(Value happiness) : ParameterIdleEmotionSelector(std::move(happiness), true) {}
};
/// Everybody else shows what they think of the player.
class NpcIdleEmotionSelector : public ParameterIdleEmotionSelector {
public:
    explicit NpcIdleEmotionSelector(Value relationship)
        : ParameterIdleEmotionSelector(std::move(relationship), false) {}
};
