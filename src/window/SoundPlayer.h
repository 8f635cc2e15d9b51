#pragma once

#include "engine/Sound.h"

#include <map>
#include <memory>
#include <vector>

class QSoundEffect;

/// Plays the game's clips on the device's loudspeaker. A machine that has none stays silent.
class SoundPlayer : public engine::Sound {
public:
    SoundPlayer();
    ~SoundPlayer() override;
    void Play(const std::string& clip, float volume) override;
    void Mute(bool muted) override;

private:
    /// One that is at rest; a new one where all of this clip are busy.
    QSoundEffect* Free(const std::string& clip);

    std::map<std::string, std::vector<std::unique_ptr<QSoundEffect>>> _effects;
    bool _muted = false, _heard;
};
