#pragma once

#include "game/model/looks/Emotions.h"
#include "game/model/looks/LookBook.h"
#include "game/ui/appearance/AppearanceSet.h"

/// Whom a face shows.
struct FaceOwner {
    int Age = 18;
    Genders Gender = Genders::Female;
    ::Race Race = ::Race::European;
    bool InPrison = false;
    AppearanceSet Look;
};

namespace appearance {

/// The layers of somebody's face, back to front, coloured for their age. Never empty.
FacePicture Draw(const FaceOwner& person);

/// What a clip looks like after some seconds: breath and small motions, and a blink now and then. `blinks` tells one
/// face from another, so that a room does not blink as one.
FacePose PoseAt(const FaceClip& clip, double seconds, unsigned blinks = 0);

} // namespace appearance

/// Plays emotions one after another and returns to the idle mood in between. Time is handed in.
class AnimatedFace {
public:
    void Setup(const FaceOwner& person);
    const appearance::FacePicture& Picture() const { return _picture; }

    void ApplyEmotion(Emotion emotion);
    void ApplyEmotion(std::vector<Emotion> emotions, bool loop);
    /// The mood between emotions. `offset`, 0 to 1, lets several faces breathe out of step.
    void ApplyIdleAnimation(EmotionIdle emotion, float offset);
    void Play(AnimationType animationType, float offset = 0, bool loop = false);

    /// Lets time pass.
    void Advance(double seconds);
    /// Name of the clip that is playing; empty before the first.
    const std::string& Playing() const { return _playing; }
    AnimationType Idle() const { return _idle; }

private:
    void Complete();

    AgeStage _ageStage = AgeStage::Default;
    AnimationType _idle = AnimationType::IdleNeutral;
    appearance::FacePicture _picture;
    std::string _playing;
    double _time = 0, _length = 0;
    std::vector<Emotion> _emotions;
    std::size_t _position = 0;
    bool _emotionLoop = false;
};
