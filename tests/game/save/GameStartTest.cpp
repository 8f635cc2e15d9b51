/*
 * Starts and quits a headless game and checks what it reads, what it tells the player and what it
 * leaves stored. Tests with several starts share one MemoryDisk and keep each HeadlessGame in an
 * inner scope, so that it is gone before the next is built and only the disk carries over. The
 * others look at a save on demand, the claim on the user folder and the date of the first launch.
 */
#include "engine/files/Cipher.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "game/app/GameScene.h"
#include "game/core/LocalizationProvider.h"
#include "game/dating/model/Events.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveNow.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

using engine::Single;

namespace {

TEST(GameStart, ChangesNothingWhenTheDiskDoesNotAnswer) {
    auto disk = std::make_shared<engine::MemoryDisk>();
    {
        HeadlessGame game(3, disk);
        game.Pass(1);
        // Unlike a fresh record, so a start that wrote defaults over the stored files would show
        // in the comparison.
        Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().TotalPlaytimeInSeconds = 99;
        Single<ui::Stage>().Quit();
    }
    auto stored = disk->ReadAll("/data");
    ASSERT_GT(stored.size(), 3u);
    for (bool whileLoading : {true, false}) {
        disk->RefuseReading();
        // With the language known, the first file is read in the game's own scene.
        HeadlessGame game(4, disk, [&] {
            if (!whileLoading) LocalizationProvider::ChosenLanguage() = 10;
        });
        game.Pass(1);
        EXPECT_FALSE(game.Faults().empty()) << "the player must be told";
        disk->Repair(); // too late: what was read at the start is not what is stored
        Single<ui::Stage>().Focus(false);
        Single<ui::Stage>().Quit();
    }
    auto now = disk->ReadAll("/data");
    // A path that was not stored before yields empty bytes here, so a new file with content fails
    // as well. A file that has vanished is caught by the count below.
    for (const auto& [path, bytes] : now) EXPECT_TRUE(stored[path] == bytes) << path << " has changed";
    EXPECT_EQ(now.size(), stored.size());
}

TEST(GameStart, TellsOnceWhatCouldNotBeRead) {
    const std::string years = "/data/lives/jys071/" + engine::Md5("Iterations");
    struct Case {
        const char* Damaged;
        std::string Folder, Message;
        int Year; ///< in which the life goes on, or none
    };
    // Each life is aged three times, so its newest year lies in folder 3 * 12 = 36. With that one
    // spoilt the life goes on in year 2, with all of them spoilt there is none, and with the
    // settings spoilt it keeps year 3.
    for (const Case& test : {Case{"the newest year", years + "/36", "year", 2}, Case{"all years", years, "life", -1},
                             Case{"the settings", "/data/common", "record", 3}}) {
        SCOPED_TRACE(test.Damaged);
        auto disk = std::make_shared<engine::MemoryDisk>();
        {
            HeadlessGame game(3, disk);
            game.NewLife();
            for (int year = 0; year < 3; ++year) ASSERT_TRUE(game.AgeUp()) << game.Standing();
            Single<ui::Stage>().Quit();
        }
        for (const auto& [path, bytes] : disk->ReadAll(test.Folder)) disk->Write(path, "spoilt");
        const std::string message = LocalizationProvider::GetRandom({"save/SaveData"}, test.Message + "/header");
        // The first start after the damage has to tell of it once, and the second must be silent.
        for (int told : {1, 0}) {
            HeadlessGame game(4, disk);
            game.Pass(5);
            int seen = 0;
            // Stops after five popups, so that one which keeps returning cannot hang the test.
            for (int popups = 0; popups < 5 && PopupViewManager::Instance().CurrentPopup(); ++popups) {
                PopupViewManager::Instance().CurrentPopup()->Each<ui::Text>(
                    [&](ui::Text& text) { seen += *text.Value == message; });
                HeadlessGame::AnswerPopup();
                game.Pass(1);
            }
            EXPECT_EQ(seen, told);
            auto character = Vitora::Model::Instance().GetCharacter();
            EXPECT_EQ(character ? character->AgeInYears() : -1, test.Year);
            Single<ui::Stage>().Quit();
        }
    }
}

TEST(GameStart, KeepsThePlayersChoicesWithoutALife) {
    auto disk = std::make_shared<engine::MemoryDisk>();
    // Only the first start makes the choices. The second must load them, and the third shows that
    // the second stored them again and not the defaults.
    for (int start = 0; start < 3; ++start) {
        HeadlessGame game(3, disk, &HeadlessGame::AsNewcomer);
        game.Pass(1);
        if (start == 0) {
            SoundProvider::ChangeSoundEffectsState(false);
            ThemesProvider::Restore(Theme::Dark);
            Vitora::Model::Instance()
                .GetFirst<Components::TutorialCompletedSteps>()
                .At<Components::TutorialCompletedSteps>() = {{TutorialStepType::TheAgelog}};
        }
        EXPECT_FALSE(SoundProvider::IsSoundEffectsEnable()) << "start " << start;
        EXPECT_TRUE(ThemesProvider::isDark()) << "start " << start;
        Single<ui::Stage>().Quit();
        EXPECT_EQ(Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().TutorialCompletedSteps.size(), 1u);
    }
}

TEST(GameStart, SavesOnItsOwnWishWithoutTellingThatThePlayerHasLeft) {
    struct Heard : EventListener {
        int Notices = 0;
    } heard;
    HeadlessGame game;
    game.NewLife();
    game.Settle();
    EventSystem::Subscribe<DatingSim::DatingSim_AppFocusChangedEvent>(&heard, [&](auto) { ++heard.Notices; });
    // With the old files gone, whatever is found afterwards was written by SaveNow.
    game.Disk()->Remove("/data/lives");
    EXPECT_TRUE(SaveNow());
    EXPECT_FALSE(game.Disk()->ReadAll("/data/lives").empty());
    EXPECT_EQ(heard.Notices, 0);
    Vitora::Model::Instance().GetCharacter()->AgeLog.AddRecord("news");
    game.Disk()->FailAt(1, engine::MemoryDisk::Fault::Full);
    EXPECT_FALSE(SaveNow());
}

TEST(GameStart, LetsOnlyOneGameHaveTheFolder) {
    std::string folder = std::filesystem::temp_directory_path() / ("claimed-" + std::to_string(getpid()));
    // Both objects for this folder are temporaries, so the claim has to outlast the object that
    // made it. A folder inside a claimed one can still be claimed.
    EXPECT_TRUE(engine::UserFolder(folder).Claim());
    EXPECT_FALSE(engine::UserFolder(folder).Claim());
    EXPECT_TRUE(engine::UserFolder(folder + "/other").Claim());
    std::filesystem::remove_all(folder);
}

TEST(GameStart, KnowsFromTheFirstRunOnWhenTheGameWasFirstStarted) {
    HeadlessGame game;
    auto& clock = Single<engine::Clock>();
    auto first = Vitora::Application::FirstLaunchDate();
    EXPECT_LT(clock.LocalNow() - first, std::chrono::seconds(2));
    EXPECT_TRUE(Vitora::Application::IsFirstSession());
    clock.SetUtcNow(clock.UtcNow() + std::chrono::days(9));
    // Loading the scene again counts as another start: the first date must stay, but the session
    // is no longer the first.
    Single<ui::Stage>().Load(GameScene::Name);
    game.Pass(0.1);
    EXPECT_EQ(Vitora::Application::FirstLaunchDate(), first);
    EXPECT_FALSE(Vitora::Application::IsFirstSession());
    clock.SetUtcNow(clock.UtcNow() - std::chrono::days(3650)); // the first run had a wrong clock
    Single<ui::Stage>().Load(GameScene::Name);
    game.Pass(0.1);
    // The clock now stands about ten years before the stored date, which must not be reported as a
    // day in the future.
    EXPECT_LE(Vitora::Application::FirstLaunchDate(), clock.LocalNow());
}

} // namespace
