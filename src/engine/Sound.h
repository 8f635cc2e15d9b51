#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

/// What a device's haptics can play.
ENUM(HapticPattern, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact,
     SoftImpact, None)

namespace engine {

/// Plays short clips and taps on the player's hand. Whoever opens a window provides one; the game is silent without.
class Sound {
public:
    virtual ~Sound() = default;
    /// `clip` names a file of `content/sounds`. It is heard beside what still plays. Volume from 0 to 1.
    virtual void Play(const std::string& clip, float volume) = 0;
    /// Also what is playing right now.
    virtual void Mute(bool muted) = 0;
    virtual void Haptic(HapticPattern) {}
};

/// Hears everything and makes no noise: for tests, and for machines without a loudspeaker.
class SilentSound : public Sound {
public:
    std::vector<std::string> Played;
    std::vector<HapticPattern> Felt;
    bool Muted = false;

    void Play(const std::string& clip, float) override {
        if (!Muted) Played.push_back(clip);
    }
    void Mute(bool muted) override { Muted = muted; }
    void Haptic(HapticPattern pattern) override { Felt.push_back(pattern); }
};

} // namespace engine
