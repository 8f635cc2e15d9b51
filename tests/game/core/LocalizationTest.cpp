/*
 * Checks that a text file which cannot be read spoils no other, and that random texts come back as
 * late as possible. The first test writes a small tree of English and Spanish files, points a new
 * runtime at it and gathers the log. The second draws many times from the content a new runtime
 * starts with.
 */
#include "engine/Content.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/core/LocalizationProvider.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <unistd.h>

namespace {

TEST(Localization, ABrokenFileCostsOnlyItself) {
    // The process id keeps test runs at the same time out of each other's folder.
    const auto folder = std::filesystem::temp_directory_path() / ("life-texts-" + std::to_string(getpid()));
    auto write = [&](const std::string& name, const std::string& topic) {
        std::filesystem::create_directories((folder / name).parent_path());
        // The topic goes in raw, so callers bring their own quotes and a bare oops is invalid
        // JSON. It stands on the second line, the one the log must name.
        std::ofstream(folder / name) << "[\n{\"Topic\": " << topic << ", \"Tags\": [\"word\"]}\n]";
    };
    write("texts/en/a.json", "oops");
    write("texts/en/b.json", "\"bread\"");
    write("texts/en/c.json", "\"cheese\"");
    write("texts/es/b.json", "oops");
    write("texts/es/c.json", "\"queso\"");
    engine::Runtime fresh;
    // The content has to be in place before Load reads from it.
    fresh.Provide(std::make_shared<engine::Content>(folder.string()));
    std::string errors;
    engine::Single<engine::Log>().ToConsole = false;
    const auto reading = engine::Single<engine::Log>().Listen(
        [&](std::string_view text, std::string_view, engine::LogType) { errors += text; });

    LocalizationProvider::Load("es");
    EXPECT_EQ(LocalizationProvider::GetRandom({"c"}, "word"), "queso");
    EXPECT_EQ(LocalizationProvider::GetRandom({"b"}, "word"), "bread") << "English stands in";
    EXPECT_NE(errors.find("texts/en/a.json:2"), errors.npos) << errors;
    EXPECT_NE(errors.find("texts/es/b.json:2"), errors.npos) << errors;
    std::filesystem::remove_all(folder);
}

TEST(Localization, NothingIsToldTwiceWhileThereIsSomethingElseToTell) {
    engine::Runtime fresh;
    LocalizationProvider::Load("en");
    const LocalizedText file{"model/RandomLog"};
    const std::size_t all = LocalizationProvider::GetAll(file, "Age30").size();
    // With fewer texts the gap of all / 2 demanded below would mean next to nothing.
    ASSERT_GT(all, 3u);
    std::vector<std::string> told;
    for (std::size_t year = 0; year < 20 * all; ++year) told.push_back(LocalizationProvider::GetRandom(file, "Age30"));
    EXPECT_EQ(std::set(told.begin(), told.begin() + static_cast<int>(all)).size(), all) << "each is told once at first";
    // The next telling of the same text must lie more than half the stock away. With 10 texts, one
    // told at place 0 may return at place 6 at the earliest.
    for (auto next = told.begin(); next != told.end(); ++next) {
        const auto again = std::find(next + 1, told.end(), *next);
        EXPECT_TRUE(again == told.end() || again - next > static_cast<int>(all / 2)) << *next;
    }

    // The text must use up the 0 and leave the 1 for the next line. With no draw Real would give
    // 0, and with two the 1 would be gone.
    engine::Single<engine::Random>().Script({0, 1});
    LocalizationProvider::GetRandom(file, "Age30");
    EXPECT_EQ(engine::Single<engine::Random>().Real(), 1) << "a text takes one draw";
}

} // namespace
