#pragma once

#include "engine/Runtime.h"
#include "game/core/SettingsProvider.h"

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Names a file of texts: "activities/Gym" stands for `content/texts/<language>/activities/Gym.json`. Empty is the
/// common file, which is joined from the files in every area's `common/`.
struct LocalizedText {
    std::string File;

    std::string ToText() const { return File; }
    static std::optional<LocalizedText> FromText(std::string_view text) { return LocalizedText{std::string(text)}; }
    bool operator==(const LocalizedText&) const = default;
};

/// A language that the game offers.
struct Locale {
    FIELDS(Locale, Code, Language, NativeName, Icon)
    std::string Code;           ///< its folder of texts
    std::int32_t Language = 10; ///< the number that saves keep
    std::string NativeName;
    std::string Icon;
};

struct LocalizationProviderSettings : Settings::Base {
    FIELDS(LocalizationProviderSettings, _locales)
    std::vector<Locale> _locales{{"en", 10, "English", ""}};
};

/// Every word a player reads comes from here, by key. A key has one or more variants, one of which is drawn at each
/// use. A missing key gives an empty text.
class LocalizationProvider {
public:
    using Variants = std::vector<std::string>;

    static std::string GetRandom(std::string_view key) { return GetRandom({}, key); }
    static std::string GetRandom(const LocalizedText& file, std::string_view key);
    static const Variants& GetAll(std::string_view key) { return GetAll({}, key); }
    static const Variants& GetAll(const LocalizedText& file, std::string_view key);
    /// False when the key is missing; then there is one empty variant.
    static bool TryGetAll(const LocalizedText& file, std::string_view key, const Variants*& variants);
    static std::string TryGetRandom(const LocalizedText& file, std::string_view key);
    static std::string TryGetRandom(std::string_view key) { return TryGetRandom({}, key); }
    static bool Has(const LocalizedText& file, std::string_view key);

    static const std::vector<Locale>& AvailableLocales();
    /// The number of the language that the player chose; none until the saves were asked.
    static std::optional<std::int32_t>& ChosenLanguage() { return engine::Single<LocalizationProvider>()._language; }
    /// English, unless the player chose another one.
    static const Locale& SelectedLocale();
    /// The number of the language that is spoken.
    static int Language() { return SelectedLocale().Language; }

    /// Reads the files of the selected language.
    static void Init() { Load(SelectedLocale().Code); }
    /// Loads every file of a language; what it lacks comes from English.
    static void Load(const std::string& locale);

    /// Lookups that found nothing ("file key"), for the tests that play the game. `TryGet...` is not counted: rules use
    /// it where a key may be absent.
    static const std::set<std::string>& Missed() { return engine::Single<LocalizationProvider>()._missed; }
    /// For whoever wants to know which words are read: every key that was found, in small letters, and its file.
    std::function<void(const std::string& file, const std::string& key)> OnFound;

private:
    using File = std::unordered_map<std::string, Variants>;
    const Variants* Find(const LocalizedText& file, std::string_view key);
    void LoadFolder(const std::string& locale);

    std::unordered_map<std::string, File> _files;
    std::optional<std::int32_t> _language;
    std::set<std::string> _missed;
};

/// A variant of a key of the common file.
inline std::string CommonText(std::string_view key) { return LocalizationProvider::GetRandom(key); }
