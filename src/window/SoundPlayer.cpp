/*
 * Plays sound files from the content folder with a growing set of effects for each clip, since one
 * effect plays one sound at a time. Play takes a resting effect from Free and gives it the current
 * volume and muting before it starts.
 */
#include "window/SoundPlayer.h"

#include "engine/Content.h"
#include "engine/Runtime.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QUrl>

SoundPlayer::SoundPlayer() : _heard(!QMediaDevices::defaultAudioOutput().isNull()) {}
SoundPlayer::~SoundPlayer() = default;

void SoundPlayer::Play(const std::string& clip, float volume) {
    if (!_heard) return;
    QSoundEffect* effect = Free(clip);
    if (!effect) return;
    effect->setVolume(volume);
    effect->setMuted(_muted);
    effect->play();
}

void SoundPlayer::Mute(bool muted) {
    _muted = muted;
    for (auto& [clip, effects] : _effects)
        for (auto& effect : effects) effect->setMuted(muted);
}

QSoundEffect* SoundPlayer::Free(const std::string& clip) {
    auto& effects = _effects[clip];
    for (auto& effect : effects)
        if (!effect->isPlaying()) return effect.get();
    const auto& content = engine::Single<engine::Content>();
    const std::string file = "sounds/" + clip + ".wav";
    // With eight busy effects a ninth is still made; with nine the sound is dropped, as it is when
    // the file is missing.
    if (effects.size() > 8 || !content.Has(file)) return nullptr;
    effects.push_back(std::make_unique<QSoundEffect>());
    effects.back()->setSource(QUrl::fromLocalFile(QString::fromStdString(content.Folder() + "/" + file)));
    return effects.back().get();
}
