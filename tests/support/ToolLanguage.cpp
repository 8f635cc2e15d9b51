/*
 * Keeps one language for the whole process, outside any runtime: Choose looks its code up in the
 * game's locales, and Apply hands it to the current runtime, or does nothing without a choice.
 */
#include "support/ToolLanguage.h"

#include "game/core/LocalizationProvider.h"

#include <algorithm>
#include <stdexcept>

namespace ToolLanguage {

namespace {
std::optional<std::int32_t> chosen;
}

void Choose(const std::string& code) {
    engine::Runtime fresh;
    const auto& locales = LocalizationProvider::AvailableLocales();
    auto locale = std::ranges::find(locales, code, &Locale::Code);
    if (locale == locales.end()) throw std::invalid_argument("the game has no language " + code);
    chosen = locale->Language;
}

void Apply() {
    if (chosen) LocalizationProvider::ChosenLanguage() = chosen;
}

} // namespace ToolLanguage
