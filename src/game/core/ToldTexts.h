#pragma once

#include "game/core/LocalizationProvider.h"

/// What was told lately: every variant of a key is told before any comes again, and then none of those told last.
namespace ToldTexts {

/// The place of the variant to tell next. `GetRandom` asks here; ask yourself where the lines of several keys belong
/// together by their place.
std::size_t Next(const LocalizedText& file, std::string_view key, const LocalizationProvider::Variants& variants);

} // namespace ToldTexts
