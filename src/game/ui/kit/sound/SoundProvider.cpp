/*
 * Passes sounds and haptics on to the runtime's engine::Sound. Popup sounds are looked up in the
 * AudioSet by type and end in PlaySoundEffect, as do the clicks of pressed controls. Sound and
 * haptics have separate switches, each kept in its own provider.
 */
#include "game/ui/kit/sound/SoundProvider.h"

#include "engine/Runtime.h"
#include "engine/ui/Controls.h"
#include "game/ui/kit/sound/AudioSet.h"

#include <algorithm>

REGISTER_SETTINGS(AudioSet);

const PopupSounds* AudioSet::Find(PopupSoundType type) const {
    auto found = std::ranges::find(PopupSounds, type, &::PopupSounds::Type);
    // Points into the settings' own list, so the caller doesn't own it. If a type is listed twice,
    // the first entry counts.
    return found == PopupSounds.end() ? nullptr : &*found;
}

const ActionButtonSounds* AudioSet::Find(ActionButtonSoundType type) const {
    auto found = std::ranges::find(ActionButtonsSounds, type, &ActionButtonSounds::Type);
    return found == ActionButtonsSounds.end() ? nullptr : &*found;
}

namespace {
// Null while the runtime has no engine::Sound; callers check for that and then play nothing.
engine::Sound* Output() {
    auto& runtime = engine::Runtime::Current();
    return runtime.Has<engine::Sound>() ? &runtime.Of<engine::Sound>() : nullptr;
}
} // namespace

SoundProvider::SoundProvider() {
    auto& press = engine::Single<ui::PressFeedback>();
    press.Click = [](const std::string& clip) {
        // A control's clip has three cases: "none" is silent, an empty name takes the set's Button
        // clip, and another name is played as it stands.
        if (clip != "none") PlaySoundEffect(clip.empty() ? SettingsProvider::Get<AudioSet>().Button : clip);
    };
    press.Feel = [](HapticPattern pattern) { HapticProvider::Haptic(pattern); };
}

void SoundProvider::PlaySoundEffect(const std::string& clip, int volume) {
    if (engine::Sound* output = Output(); output && !clip.empty())
        output->Play(clip, static_cast<float>(std::clamp(volume, 0, 1)));
}

void SoundProvider::Play(PopupSoundType type) {
    if (const PopupSounds* entry = SettingsProvider::Get<AudioSet>().Find(type))
        PlaySoundEffect(entry->Sound, entry->Volume);
}

void SoundProvider::PlayLoud(PopupSoundType type) {
    if (const PopupSounds* entry = SettingsProvider::Get<AudioSet>().Find(type)) PlaySoundEffect(entry->Sound, 100);
}

void SoundProvider::ChangeSoundEffectsState(bool state) {
    engine::Single<SoundProvider>()._isSoundEffectsEnable = state;
    // The switch works by muting the output; without an output just the flag changes.
    if (engine::Sound* output = Output()) output->Mute(!state);
}

bool SoundProvider::IsSoundEffectsEnable() { return engine::Single<SoundProvider>()._isSoundEffectsEnable; }

void HapticProvider::Haptic(HapticPattern pattern) {
    // Haptics ask their own state at each call, so muting sound effects leaves this check
    // untouched.
    if (engine::Sound* output = Output(); output && State()) output->Haptic(pattern);
}

bool HapticProvider::State() { return engine::Single<HapticProvider>()._state; }
void HapticProvider::SetState(bool state) { engine::Single<HapticProvider>()._state = state; }
