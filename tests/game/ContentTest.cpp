/*
 * Reads the game's content through its own providers and reports what can't be read or stands in
 * two places. Each test sets up a fresh runtime before it asks for the content or a provider. The
 * loops use non-fatal checks, so one run can name several faults.
 */
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Text.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"

#include <gtest/gtest.h>

namespace {

TEST(Content, EverySettingsFileBelongsToAClassThatReadsIt) {
    engine::Runtime fresh;
    const auto& content = engine::Single<engine::Content>();
    std::map<std::string, SettingsProvider::Known> byFile;
    for (const auto& [name, known] : SettingsProvider::KnownClasses())
        EXPECT_TRUE(byFile.emplace(SettingsProvider::FileNameOf(name), known).second)
            << "two settings classes would read one file: " << name;
    for (const std::string& path : content.List("")) {
        // Files in packs are held to the rule whatever IsSettingsFile says of them.
        if (!SettingsProvider::IsSettingsFile(path) && !path.starts_with("packs/")) continue;
        // The class is found by the bare file name: "packs/a/b" gives "b", and a path without a
        // slash stays whole, since npos + 1 is 0.
        auto known = byFile.find(path.substr(path.rfind('/') + 1));
        if (known == byFile.end()) {
            ADD_FAILURE() << path << ": no settings class reads this file";
            continue;
        }
        auto object = known->second.Make();
        // dynamic_cast<void*> gives the start of the whole object, whichever base the pointer has;
        // that address goes with the Type of the full class.
        EXPECT_NO_THROW(json::ReadInto(json::Parse(content.Read(path), path), *known->second.Type,
                                       dynamic_cast<void*>(object.get()), json::Form::Authored, path));
    }
}

TEST(Content, SettingsPassTheirOwnChecks) {
    engine::Runtime fresh;
    EXPECT_EQ(ContentFaults::All(), std::vector<std::string>());
}

TEST(Content, EveryTextFileCanBeRead) {
    engine::Runtime fresh;
    for (const Locale& locale : LocalizationProvider::AvailableLocales())
        EXPECT_NO_THROW(LocalizationProvider::Load(locale.Code));
    EXPECT_TRUE(LocalizationProvider::Has({}, "MALE")) << "keys are found in any case";
    EXPECT_FALSE(LocalizationProvider::GetRandom({"model/RandomLog"}, "Age1").empty())
        << "what a language lacks is said in English";
}

TEST(Content, NoCommonKeyStandsInTwoFiles) {
    engine::Runtime fresh;
    const auto& content = engine::Single<engine::Content>();
    for (const Locale& locale : LocalizationProvider::AvailableLocales()) {
        std::map<std::string, std::string> homes;
        for (const std::string& path : content.List("texts/" + locale.Code + "/")) {
            if (path.find("common/") == std::string::npos) continue;
            json::Value file = json::Parse(content.Read(path), path);
            for (const json::Value& item : file.Items) {
                std::string key;
                for (const json::Value& tag : item.Find("Tags")->Items) key += "/" + text::Lower(tag.Text);
                // emplace keeps the first home of a key, so variants within one file pass and a
                // second file fails. Tags "A" and "B" make "/a/b"; in the other order they make
                // another key.
                EXPECT_EQ(homes.emplace(key, path).first->second, path) << key << " would get the variants of both";
            }
        }
    }
}

} // namespace
