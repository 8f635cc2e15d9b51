#pragma once

#include "game/core/LocalizationProvider.h"

/// Takes the language that the player chose last. Once, before anything else of the saves is loaded.
void SelectStartupLocale();
/// Saves the running life and the choice, then starts the game anew in that language.
void SelectLocale(const Locale& locale);
