#pragma once

#include "game/ui/kit/sound/Sounds.h"

#include <string>

/// The game's short sounds, and the player's switch for them. Volumes are whole numbers: 0 is silent, all others are
/// full.
class SoundProvider {
public:
    SoundProvider();

    static void PlaySoundEffect(const std::string& clip, int volume = 100);
    /// The clip and volume that the audio set has for it.
    static void Play(PopupSoundType type);
    /// The same clip at full volume.
    static void PlayLoud(PopupSoundType type);
    static void ChangeSoundEffectsState(bool state);
    static void SwitchSoundEffectsState() { ChangeSoundEffectsState(!IsSoundEffectsEnable()); }
    static bool IsSoundEffectsEnable();

private:
    bool _isSoundEffectsEnable = true;
};

class HapticProvider {
public:
    static void Haptic(HapticPattern pattern);
    static bool State();
    static void SetState(bool state);
    static void SwitchState() { SetState(!State()); }

private:
    bool _state = true;
};
