#pragma once

#include "game/core/SettingsProvider.h"

/// The settings of an activity are found like all others, by their file's name.
struct ActivitiesSettings {
    template<std::derived_from<Settings::Base> T> static const T& Get() { return SettingsProvider::Get<T>(); }
};
