/*
 * Translates between emotions, idle moods and face animations, and derives somebody's mood from a
 * parameter. The translations treat special cases first, then look for a value of the same name,
 * and otherwise log an error and fall back to a neutral value. The selector compares the mood for
 * the current value with the one it last stored and announces only a difference.
 */
#include "game/model/looks/Emotions.h"

#include "engine/Log.h"
#include "game/model/looks/LookBook.h"

#include <algorithm>

namespace {

// Goes by name because the numbers differ: Angry stands second in Emotion but fifth in
// AnimationType.
template<class To, class From> std::optional<To> SameName(From value) {
    return reflect::ValueOf<To>(reflect::NameOf(value));
}

template<class Value> void Report(const std::string& what, Value value) {
    engine::LogError("Can't identify " + what + "(" + reflect::NameOf(value) + ")");
}

} // namespace

namespace AnimationUtils {

const std::string& GetAnimationName(AnimationType animation, AgeStage ageStage) {
    return appearance::LookBook::Current().ClipName(animation, ageStage);
}

AnimationType IdentifyAnimationForEmotion(Emotion emotion) {
    if (auto same = SameName<AnimationType>(emotion)) return *same;
    Report("animation type for emotion", emotion);
    return AnimationType::Neutral;
}

AnimationType IdentifyIdleForEmotion(EmotionIdle emotion) {
    using enum EmotionIdle;
    // These moods have idle clips of their own. Sad and Angry must be caught here, or the search
    // by name would find the plain animations.
    switch (emotion) {
    case NeutralHappy:
        return AnimationType::IdleNeutralHappy;
    case Neutral:
        return AnimationType::IdleNeutral;
    case NeutralSad:
        return AnimationType::IdleNeutralSad;
    case Sad:
        return AnimationType::IdleSad;
    case Angry:
        return AnimationType::IdleAngry;
    default:
        break;
    }
    if (auto same = SameName<AnimationType>(emotion)) return *same;
    Report("animation type for idle emotion", emotion);
    return AnimationType::IdleNeutral;
}

Emotion IdentifyIdleForEmotion(AnimationType animationType) {
    using enum AnimationType;
    switch (animationType) {
    // Emotion has no happy or sad shade of neutral, so the way back loses it: NeutralHappy becomes
    // IdleNeutralHappy and then Neutral.
    case IdleNeutral:
    case IdleNeutralHappy:
    case IdleNeutralSad:
        return Emotion::Neutral;
    case IdleSad:
        return Emotion::Sad;
    case IdleAngry:
        return Emotion::Angry;
    default:
        break;
    }
    if (auto same = SameName<Emotion>(animationType)) return *same;
    Report("animation type for idle emotion", animationType);
    return Emotion::Neutral;
}

EmotionIdle IdentifyAnimationForEmotionIdle(AnimationType animation) {
    if (animation == AnimationType::InLove) return EmotionIdle::Pleasure;
    if (animation != AnimationType::Neutral)
        if (auto same = SameName<EmotionIdle>(animation)) return *same;
    Report("idle emotion type for animation", animation);
    return EmotionIdle::Neutral;
}

Emotion IdentifyEmotionForAnimation(AnimationType animationType) {
    // Idle clips have no namesake among the emotions: IdleSad is reported and gives Neutral here,
    // whereas IdentifyIdleForEmotion turns it into Sad.
    if (auto same = SameName<Emotion>(animationType)) return *same;
    engine::LogError("Can't identify emotion for animation type (" + reflect::NameOf(animationType) + ")");
    return Emotion::Neutral;
}

} // namespace AnimationUtils

// The starting mood is computed from _value and _character, so both must be declared before
// _currentIdleEmotion, and the callback must already be callable.
ParameterIdleEmotionSelector::ParameterIdleEmotionSelector(Value value, bool character)
    : _value(std::move(value)), _character(character), _currentIdleEmotion(GetCurrentIdleEmotion()) {}

EmotionIdle ParameterIdleEmotionSelector::GetCurrentIdleEmotion() const {
    EmotionIdle result = EmotionIdle::Neutral;
    std::optional<float> value = _value();
    if (!value) return result;
    const appearance::IdleAnimationSettings& settings = appearance::LookBook::Current().IdleSettings();
    // With ranges 0 to 0.5 and 0.4 to 1 in this order, 0.45 takes the mood of the second. A value
    // outside all ranges stays Neutral.
    for (const appearance::RangeForAnimType& range : _character ? settings.CharacterSettings : settings.NpcSettings)
        if (range.ValueRange.Contains(*value)) result = range.EmotionIdle; // the last one that fits
    return result;
}

void ParameterIdleEmotionSelector::CheckIdleEmotionChanged() {
    EmotionIdle now = GetCurrentIdleEmotion();
    if (now == _currentIdleEmotion) return;
    // Stored before the announcement, so a listener that calls this method again finds no change.
    _currentIdleEmotion = now;
    Announce(now);
}
