#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/core/text/StringUtils.h"

#include <optional>
#include <vector>

namespace Adventure {

/// The island asks for its settings under a name of its own; they lie with all others.
struct AdventureSettingsProvider {
    template<class T> static T& Get() { return SettingsProvider::Get<T>(); }
};

/// Base of the island's settings: `ShopSettings::Get().AirDropPrice`.
template<class Self> struct IslandSettings : Settings::Base {
    static Self& Get() { return AdventureSettingsProvider::Get<Self>(); }
};

/// Who has nobody left on the island does not say "we": of a key that has words for one, KEY/alone, it names these.
std::string VoiceOf(const LocalizedText& file, std::string_view key);

/// The words of one file: `Text("supplies", {3})` is a variant of that key with its arguments filled in.
struct TextResource {
    TextResource() = default;
    explicit TextResource(std::string file) : _localizedText{std::move(file)} {}

    std::string operator()(std::string_view key, const std::vector<StringUtils::Argument>& arguments = {}) const {
        std::string words = LocalizationProvider::GetRandom(_localizedText, VoiceOf(_localizedText, key));
        return arguments.empty() ? words : StringUtils::Format(words, arguments);
    }

    std::string ToText() const { return _localizedText.File; }
    static std::optional<TextResource> FromText(std::string_view file) { return TextResource(std::string(file)); }

    LocalizedText _localizedText;
};

} // namespace Adventure
