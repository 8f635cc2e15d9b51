#pragma once

#include "game/model/looks/Emotions.h"

#include <memory>

class Person;

/// What moves the face of a portrait, drawn or modelled.
class IAppearanceGO {
public:
    virtual ~IAppearanceGO() = default;
    /// Of the kind that the running game shows.
    static std::unique_ptr<IAppearanceGO> Create();

    /// The person outlives the face.
    virtual void Setup(const Person& person) = 0;
    virtual void ApplyEmotion(Emotion emotion) = 0;
    virtual void ApplyEmotion(const std::vector<Emotion>& emotions, bool loop) = 0;
    /// The mood between emotions. `offset`, 0 to 1, lets several faces breathe out of step.
    virtual void ApplyIdleAnimation(EmotionIdle emotion, float offset) = 0;
    virtual void Advance(double seconds) = 0;
    /// The name of the clip.
    virtual const std::string& Playing() const = 0;
};

/// Whether people are modelled heads, as in the second game, and not drawn faces.
bool ShowsHeads();
/// What the window needs to show this person's look; empty without one.
std::string PortraitText(const Person& person);
