#pragma once

#include "game/ui/appearance/AppearanceGO.h"

/// Plays the clips of a modelled head. After an emotion it goes back to its mood.
class Face3D : public IAppearanceGO {
public:
    /// How long the window takes to fade from one clip to the next, in seconds.
    static constexpr double Transition = 0.07;

    void Setup(const Person& person) override;
    void ApplyEmotion(Emotion emotion) override { Play(AnimationUtils::IdentifyAnimationForEmotion(emotion), 0); }
    /// Only the first of them.
    void ApplyEmotion(const std::vector<Emotion>& emotions, bool loop) override;
    void ApplyIdleAnimation(EmotionIdle emotion, float offset) override;
    void Advance(double seconds) override;
    const std::string& Playing() const override { return _playing; }

    /// One of the clips of the animation, from a share of its length on.
    void Play(AnimationType type, float offset);

private:
    const Person* _person = nullptr;
    AnimationType _idle = AnimationType::IdleNeutral, _type = _idle;
    std::string _playing;
    double _left = 0; ///< seconds of the clip
};
