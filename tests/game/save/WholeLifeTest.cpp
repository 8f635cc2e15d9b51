/*
 * Plays one life for forty years, leaves it, starts again on the same disk and leaves again, then
 * compares what the two visits stored. Leave gives the decoded text of every file by path, with
 * the parts cut out that change from run to run. Any other difference means that some state was
 * not saved or not restored in full.
 */
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/HealthSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SavedLocale.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

#include <regex>

using engine::Single;

namespace {

/// Leaves the game, and gives what is stored of the life then: the text of every file by its path.
std::map<std::string, std::string> Leave(HeadlessGame& game) {
    Single<ui::Stage>().Quit();
    std::map<std::string, std::string> texts;
    SaveDataProvider provider;
    for (const auto& [path, bytes] : game.Disk()->ReadAll("/data/lives")) provider.TryLoadFile(path, texts[path]);
    // A lawsuit is opened anew by a load, under another id.
    static const std::regex lawsuitId(R"("Info":\{"Id":"[-0-9a-f]*")");
    // The time of play runs on while the main page is open.
    static const std::regex timeOfPlay(R"("InGameTime":[.0-9]*)");
    // The cuts apply just to the texts that begin with the matching key, so a similar field in
    // another file would still be compared.
    for (auto& [path, text] : texts)
        if (text.starts_with(R"({"CivilProcedureSaves")"))
            text = std::regex_replace(text, lawsuitId, "");
        else if (text.starts_with(R"({"CurrentDate")"))
            text = std::regex_replace(text, timeOfPlay, "");
    return texts;
}

TEST(WholeLife, IsTheSameAfterARestart) {
    std::shared_ptr<engine::MemoryDisk> disk;
    std::map<std::string, std::string> before;
    {
        HeadlessGame game(11);
        game.NewLife();
        for (int year = 0; year < 40; ++year) ASSERT_TRUE(game.AgeUp()) << game.Standing();
        // These choices lie outside the simulated years. They are made before leaving, so that the
        // second start has to bring them back.
        SoundProvider::ChangeSoundEffectsState(false);
        ThemesProvider::Restore(Theme::Dark);
        HealthSystem::SetRandomDeathDisableYears(7);
        SelectLocale(LocalizationProvider::AvailableLocales().back());
        game.Pass(5);
        before = Leave(game);
        ASSERT_GT(before.size(), 900u);
        disk = game.Disk();
    }
    HeadlessGame game(12, disk);
    Single<ui::Stage>().Load("SplashScreen"); // where the program begins
    game.Pass(5);
    EXPECT_EQ(WorldDateModule::CurrentDate().TotalYears(), 40);
    EXPECT_FALSE(SoundProvider::IsSoundEffectsEnable());
    EXPECT_TRUE(ThemesProvider::isDark());
    EXPECT_EQ(HealthSystem::RandomDeathDisableYears(), 7);
    EXPECT_EQ(LocalizationProvider::SelectedLocale().Code, LocalizationProvider::AvailableLocales().back().Code);

    auto after = Leave(game);
    // Sizes are compared first, because after[path] below adds an empty text for a path that is
    // missing.
    EXPECT_EQ(after.size(), before.size());
    for (const auto& [path, text] : before) {
        const std::string& again = after[path];
        auto place = std::mismatch(text.begin(), text.end(), again.begin(), again.end()).first - text.begin();
        // Shows the texts from 80 characters before the first difference: place 200 starts at 120,
        // place 50 at 0.
        auto from = static_cast<std::size_t>(std::max<std::ptrdiff_t>(place - 80, 0));
        EXPECT_TRUE(text == again) << path << " at " << place << "\n  before: " << text.substr(from, 200)
                                   << "\n  after:  " << (from < again.size() ? again.substr(from, 200) : "");
    }
}

} // namespace
