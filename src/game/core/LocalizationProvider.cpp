/*
 * Loads texts into a table by file and key, and draws variants from it. English goes in first and
 * the chosen language over it, so an untranslated key keeps its English text. Lookups pass through
 * Find, which loads English if the table is still empty. Draws pass through ToldTexts, which
 * remembers recent choices to put off repeats.
 */
#include "game/core/LocalizationProvider.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "game/core/ToldTexts.h"

#include <algorithm>

REGISTER_SETTINGS(LocalizationProviderSettings);

namespace {

struct LocalizationItem {
    FIELDS(LocalizationItem, Topic, Tags)
    std::string Topic;
    std::vector<std::string> Tags;
};

// Changes A to Z only and leaves other bytes alone, so UTF-8 text stays whole. Keys pass through
// it at loading and at lookup, which makes case irrelevant.
std::string Lower(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
    return lower;
}

// Holds one empty variant rather than none, so that a draw for a missing key has an element to
// return.
const LocalizationProvider::Variants Nothing{""};

} // namespace

const std::vector<Locale>& LocalizationProvider::AvailableLocales() {
    // Static, because the function returns a reference to it.
    static const std::vector<Locale> own = LocalizationProviderSettings()._locales;
    const auto& locales = SettingsProvider::Get<LocalizationProviderSettings>()._locales;
    return locales.empty() ? own : locales; // a file of the player's may name none
}

const Locale& LocalizationProvider::SelectedLocale() {
    const auto& locales = AvailableLocales();
    // Without a choice 10 is looked up, the default number of a Locale; a number not in the list
    // leads to the first locale.
    auto chosen =
        std::ranges::find(locales, engine::Single<LocalizationProvider>()._language.value_or(10), &Locale::Language);
    return chosen == locales.end() ? locales.at(0) : *chosen;
}

void LocalizationProvider::Load(const std::string& locale) {
    auto& provider = engine::Single<LocalizationProvider>();
    // Destroys the variants that callers may still hold from GetAll or TryGetAll.
    provider._files.clear();
    provider.LoadFolder("en");
    if (locale != "en") provider.LoadFolder(locale);
}

void LocalizationProvider::LoadFolder(const std::string& locale) {
    const auto& content = engine::Single<engine::Content>();
    std::string folder = "texts/" + locale + "/";
    // Gathered apart from _files: within one language variants of a key add up, but a translation
    // must replace the English ones, not join them.
    std::unordered_map<std::string, File> loaded;
    for (const std::string& path : content.List(folder)) {
        // Cuts off the folder and the five characters of ".json": "texts/en/activities/Gym.json"
        // becomes "activities/Gym".
        std::string name = path.substr(folder.size(), path.size() - folder.size() - 5);
        if (name.find("common/") != std::string::npos) name.clear();
        std::vector<LocalizationItem> items;
        try {
            json::Read(content.Read(path), items, json::Form::Plain, path);
        } catch (const json::Error& error) { // it names file and line; all other files are still good
            engine::LogError(error.what());
            continue;
        }
        if (items.empty())
            engine::LogError("Error during file \"" + path + "\" deserializing. Check errors in file structure");
        File& file = loaded[name];
        for (LocalizationItem& item : items) {
            std::string key;
            // Tags "Gym" and "Title" make the key "gym/title"; items with equal tags become
            // variants of one key.
            for (const std::string& tag : item.Tags) key += (key.empty() ? "" : "/") + tag;
            file[Lower(key)].push_back(std::move(item.Topic));
        }
    }
    // Key by key, so that a language may translate a file in part.
    for (auto& [name, file] : loaded)
        for (auto& [key, variants] : file) _files[name][key] = std::move(variants);
}

const LocalizationProvider::Variants* LocalizationProvider::Find(const LocalizedText& file, std::string_view key) {
    if (_files.empty()) Load("en");
    auto texts = _files.find(file.File);
    if (texts == _files.end()) return nullptr;
    auto variants = texts->second.find(Lower(key));
    if (variants == texts->second.end()) return nullptr;
    if (OnFound) OnFound(texts->first, variants->first);
    return &variants->second;
}

bool LocalizationProvider::Has(const LocalizedText& file, std::string_view key) {
    return engine::Single<LocalizationProvider>().Find(file, key) != nullptr;
}

bool LocalizationProvider::TryGetAll(const LocalizedText& file, std::string_view key, const Variants*& variants) {
    const Variants* found = engine::Single<LocalizationProvider>().Find(file, key);
    variants = found ? found : &Nothing;
    return found != nullptr;
}

const LocalizationProvider::Variants& LocalizationProvider::GetAll(const LocalizedText& file, std::string_view key) {
    const Variants* variants = nullptr;
    if (!TryGetAll(file, key, variants))
        engine::Single<LocalizationProvider>()._missed.insert(file.File + " " + std::string(key));
    return *variants;
}

namespace {

/// The variants told lately, by "file key".
struct Told {
    // Indexes into the variants, oldest first. Load leaves them in place, so a list can be longer
    // than the variants of a newly loaded language.
    std::unordered_map<std::string, std::vector<std::size_t>> Lately;
};

std::string Draw(const LocalizedText& file, std::string_view key, const LocalizationProvider::Variants& variants) {
    return variants[ToldTexts::Next(file, key, variants)];
}

} // namespace

std::size_t ToldTexts::Next(const LocalizedText& file, std::string_view key,
                            const LocalizationProvider::Variants& variants) {
    if (variants.size() == 1) return 0;
    std::vector<std::size_t>& told = engine::Single<Told>().Lately[file.File + " " + std::string(key)];
    // Once every variant was told, only the latest half stays barred: of four, the last two. Fewer
    // indexes than variants remain, so the draw below has a candidate.
    if (told.size() >= variants.size()) told.erase(told.begin(), told.end() - std::ssize(variants) / 2);
    std::vector<std::size_t> untold;
    for (std::size_t i = 0; i < variants.size(); ++i)
        if (std::ranges::find(told, i) == told.end()) untold.push_back(i);
    const int drawn = engine::Single<engine::Random>().Whole(static_cast<int>(untold.size()));
    return told.emplace_back(untold[static_cast<std::size_t>(drawn)]);
}

std::string LocalizationProvider::GetRandom(const LocalizedText& file, std::string_view key) {
    return Draw(file, key, GetAll(file, key));
}

std::string LocalizationProvider::TryGetRandom(const LocalizedText& file, std::string_view key) {
    const Variants* variants = nullptr;
    TryGetAll(file, key, variants);
    return Draw(file, key, *variants);
}
