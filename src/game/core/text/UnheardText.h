#pragma once

#include "game/core/LocalizationProvider.h"

/// Draws like `LocalizationProvider::GetRandom`, but every variant is heard once before any comes again.
std::string GetUnheardText(const LocalizedText& file, const std::string& key);
