/*
 * Picks the clip that a head plays and goes back to the idle one when an emotion has run out.
 * Setup comes first, as Play reads the person; Advance then counts the seconds down.
 */
#include "game/ui/appearance3d/Face3D.h"

#include "engine/Log.h"
#include "game/core/Choice.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance3d/HeadBook.h"

void Face3D::Setup(const Person& person) { _person = &person; }

void Face3D::ApplyEmotion(const std::vector<Emotion>& emotions, bool) {
    if (!emotions.empty()) ApplyEmotion(emotions.front());
}

void Face3D::ApplyIdleAnimation(EmotionIdle emotion, float offset) {
    // While an emotion runs, the new idle is only noted, and Advance starts it at the end.
    const bool showsEmotion = !_playing.empty() && _type != _idle;
    _idle = AnimationUtils::IdentifyIdleForEmotion(emotion);
    if (!showsEmotion) Play(_idle, offset);
}

void Face3D::Advance(double seconds) {
    if (_playing.empty() || _type == _idle) return;
    if ((_left -= seconds) <= 0) Play(_idle, 0);
}

void Face3D::Play(AnimationType type, float offset) {
    const bool amorous = type == AnimationType::InLove || type == AnimationType::Woos;
    // Only the clip changes for somebody who is not adult; _type keeps the type asked for, which
    // is what the idle checks compare.
    const AnimationType shown = amorous && !IsAdult(*_person) ? AnimationType::Smile : type;
    const std::string prefix = std::to_string(static_cast<int>(shown)) + "_" + reflect::NameOf(shown);
    const auto& all = heads::HeadBook::Current().Clips;
    std::vector<std::string> clips;
    // The keys are in order, so all that start with the prefix lie side by side.
    for (auto clip = all.lower_bound(prefix); clip != all.end() && clip->first.starts_with(prefix); ++clip)
        clips.push_back(clip->first);
    if (clips.empty())
        return engine::LogError("Animations for AnimationType." + reflect::NameOf(type) +
                                " no found\nAge = " + std::to_string(_person->AgeInYears()) +
                                " \nGender = " + reflect::NameOf(_person->Gender));
    _type = type;
    _playing = clips.size() == 1 ? clips.front() : Extensions::GetRandomElement(clips);
    // The offset is a share of the clip: 0.25 of four seconds leaves three.
    _left = static_cast<double>(appearance::LookBook::Current().Clip(all.at(_playing).Face).Seconds * (1 - offset));
}
