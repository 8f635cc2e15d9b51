/*
 * Follows the program from its first scene into the game, beginning with the loading operations
 * and ending with the choice of language. The fixtures own a Runtime, and the tests move time
 * forward frame by frame, so nothing waits for the real clock. The scene tests also provide a disk
 * in memory, which a second runtime can take over to play the next launch. Settings that decide
 * which of the two games runs have to be in place before they are asked for.
 */
#include "engine/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "game/app/loading/LoadingOperation.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveNow.h"
#include "game/save/SavedLocale.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"
#include "support/HeadlessGame.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

#include <set>

using namespace engine;

namespace {

// An operation that does no work of its own: it counts how often it was begun, and the test moves
// its progress by hand. Only a progress of exactly 1 finishes it.
struct Step : LoadingOperation {
    int Begun = 0;
    void Begin() override { ++Begun; }
    void At(float progress) {
        _progress = progress;
        if (progress == 1) Finish();
    }
};

struct LoadingTest : testing::Test {
    // Declared first, because members are built in this order and the loop below is taken from
    // this runtime.
    Runtime Fresh;
    Loop& Frames = Single<Loop>();
    std::shared_ptr<Step> First = std::make_shared<Step>(), Second = std::make_shared<Step>();
};

// The progress of the pack is the mean of its operations: 0.5 and 0 give 0.25, then 1 and 0 give
// 0.5. The second must not begin before the first is done.
TEST_F(LoadingTest, APackRunsItsOperationsOneAfterTheOther) {
    LoadingOperationsPack pack(LoadingOperationsPack::ExecutionMethod::Sequently, {First, Second});
    pack.Begin();
    First->At(0.5f);
    Frames.Advance();
    EXPECT_EQ(pack.Progress(), 0.25f);
    EXPECT_EQ(Second->Begun, 0);
    First->At(1);
    Frames.Advance();
    EXPECT_EQ(Second->Begun, 1);
    EXPECT_EQ(pack.Progress(), 0.5f);
    Second->At(1);
    Frames.Advance();
    EXPECT_TRUE(pack.IsDone());
    EXPECT_EQ(pack.Progress(), 1);
}

TEST_F(LoadingTest, APackRunsItsOperationsSideBySide) {
    LoadingOperationsPack pack(LoadingOperationsPack::ExecutionMethod::Parallel, {First, Second});
    pack.Begin();
    // Both have begun within Begin, before any frame has passed.
    EXPECT_EQ(First->Begun + Second->Begun, 2);
    First->At(1);
    Frames.Advance();
    EXPECT_EQ(pack.Progress(), 0.5f);
    EXPECT_FALSE(pack.IsDone());
    Second->At(1);
    Frames.Advance();
    EXPECT_TRUE(pack.IsDone());
    // A pack without operations must be done at once in either method, since nothing would ever
    // come to finish it.
    for (auto method :
         {LoadingOperationsPack::ExecutionMethod::Parallel, LoadingOperationsPack::ExecutionMethod::Sequently}) {
        LoadingOperationsPack empty(method);
        empty.Begin();
        EXPECT_TRUE(empty.IsDone());
    }
}

TEST_F(LoadingTest, WaitsForTheGamesTime) {
    WaitTimeOperation wait;
    wait.Begin();
    Frames.Pass(0.4);
    EXPECT_FALSE(wait.IsDone());
    // The wait lasts half a second, so 0.4 seconds make 0.8 of it. The tolerance allows for frames
    // that do not end exactly there.
    EXPECT_NEAR(wait.Progress(), 0.8f, 0.1f);
    Frames.Pass(0.2);
    EXPECT_TRUE(wait.IsDone());
}

/// The program from its first scene on, with a disk of its own.
struct StartTest : LoadingTest {
    // Shared, so that a test can hand the same disk to a second runtime.
    std::shared_ptr<MemoryDisk> Disk = std::make_shared<MemoryDisk>();
    ui::Stage& Stage = Single<ui::Stage>();
    StartTest() {
        Single<Log>().ToConsole = false;
        // Provided before the first scene is loaded, so that whatever the scenes read or store
        // goes to this disk.
        Fresh.Provide<engine::Disk>(Disk);
        Stage.Load("SplashScreen");
    }
};

TEST_F(StartTest, LeadsThroughTheLoadingSceneIntoTheGame) {
    EXPECT_EQ(Stage.SceneName(), "SplashScreen");
    Frames.Pass(0.3);
    EXPECT_EQ(Stage.SceneName(), "LoadingScene");
    EXPECT_FALSE(Stage.Find<ui::Text>("text")->Value->empty());
    // The bar belongs to the loading scene. The loop below checks the scene's name before each
    // use, so the pointer is not touched once that scene is gone.
    auto* bar = Stage.Find<ui::Image>("bar");
    float before = 0;
    // The five seconds of game time end the loop should the scene never change; the check after it
    // then fails instead of the test hanging.
    while (Stage.SceneName() == "LoadingScene" && Single<Clock>().Seconds() < 5) {
        EXPECT_GE(bar->Fill, before) << "the bar never goes back";
        before = bar->Fill;
        Frames.Advance();
    }
    EXPECT_EQ(Stage.SceneName(), "GameScene");
    EXPECT_EQ(Vitora::Application::Part(), PartVT::VT1);
    Frames.Pass(2);
    EXPECT_GT(Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>().VitoraPlaytimeInSeconds, 1);
    // Each text that was looked up in vain becomes a failure of its own, so one run names them
    // all.
    for (const std::string& lookup : LocalizationProvider::Missed()) ADD_FAILURE() << "no text for " << lookup;
}

TEST_F(StartTest, TheOtherGameHasSettingsOfItsOwn) {
    // The reference is taken while the first game's settings apply and is read again after the
    // change, so the new values have to arrive in this same object.
    const CommonSettings& common = SettingsProvider::Get<CommonSettings>();
    EXPECT_EQ(common.AppId, "example.onelife");
    // Has to be set before time passes, as the scenes that follow start the game it names.
    Single<LaunchSettings>().VitoraVersion = PartVT::VT2;
    Frames.Pass(4);
    EXPECT_EQ(Stage.SceneName(), "GameScene");
    EXPECT_EQ(Vitora::Application::Part(), PartVT::VT2);
    EXPECT_TRUE(Vitora::Application::IsLeftiesSettingEnabled());
    EXPECT_EQ(common.AppId, "example.onelife.second");
    EXPECT_EQ(common.SupportMail, "support@example.invalid") << "what its pack does not name stays";
}

TEST(Switches, AnswerByTheGameThatRuns) {
    using App = Vitora::Application;
    // One row for each switch, with the answer expected in VT1 and then in VT2.
    struct Switch {
        const char* Name;
        bool (*IsOn)();
        bool InFirst, InSecond;
    };
    const Switch switches[] = {{"energy", App::IsEnergyEnabled, true, false},
                               {"dating app", App::IsDatingSimEnabled, true, false},
                               {"left hand", App::IsLeftiesSettingEnabled, false, true},
                               {"weekly events", App::IsWeeklyEventsEnabled, true, false},
                               {"gangs", App::IsGangsEnabled, true, true},
                               {"dogs", App::IsDogsEnabled, true, false},
                               {"romance", App::IsRomanticEnabled, true, true},
                               {"themed stories", App::IsActionReferenceActivityEnabled, true, true},
                               {"new tutorial", App::IsNewTutorialEnabled, true, false},
                               {"new tutorial, as configured", App::UseNewTutorial, true, false},
                               {"daily rewards", App::IsDailyRewardsEnabled, true, true},
                               {"postcards", App::IsScenarioEnable, false, false},
                               {"public room", App::IsGeneralChatEnabled, false, false},
                               {"island", App::IsAdventureEnable, true, false}};
    for (PartVT part : {PartVT::VT1, PartVT::VT2}) {
        // A new runtime for each part keeps the answers of the first from reaching the second.
        Runtime fresh;
        Single<LaunchSettings>().VitoraVersion = part;
        for (const Switch& one : switches)
            EXPECT_EQ(one.IsOn(), part == PartVT::VT1 ? one.InFirst : one.InSecond)
                << one.Name << " in " << reflect::NameOf(part);
    }
}

// Covers the whole way of a choice: English when nothing is stored, a save before the change,
// Spanish at the next launch, and English again once Spanish is no longer offered.
TEST_F(StartTest, TheChosenLanguageIsThereAtTheNextStart) {
    auto languages = std::make_shared<LocalizationProviderSettings>();
    languages->_locales = {{"en", 10, "English", ""}, {"es", 34, "español", ""}};
    SettingsProvider::Replace(languages);
    SelectStartupLocale();
    EXPECT_EQ(LocalizationProvider::Language(), 10);

    // Stands in for the part of the game that saves, and only notes that it was asked to.
    struct Driver : ui::View, EventListener {
        bool Saved = false;
        Driver() {
            EventSystem::Subscribe<Messages::SaveNow>(this, [this](auto) { Saved = true; });
        }
        bool HasPicture() const override { return false; }
    };
    // Put among the lasting views because SelectLocale changes the scene, and the view is still
    // read after that.
    auto& driver = Stage.Lasting().Add<Driver>();
    SelectLocale(languages->_locales[1]);
    EXPECT_TRUE(driver.Saved) << "the running year is not lost";
    EXPECT_EQ(Stage.SceneName(), "SplashScreen");

    // The next launch gets the same list of languages, so the choice of Spanish can only come from
    // the disk.
    Runtime next;
    next.Provide<engine::Disk>(Disk);
    SettingsProvider::Replace(languages);
    SelectStartupLocale();
    EXPECT_EQ(LocalizationProvider::SelectedLocale().Code, "es");
    // The settings share this object, so dropping the last entry takes Spanish away while it is
    // still the stored choice.
    languages->_locales.pop_back();
    EXPECT_EQ(LocalizationProvider::SelectedLocale().Code, "en") << "a language that is gone leaves English";
}

TEST(Language, ChangingItKeepsTheYearThatIsPlayed) {
    HeadlessGame game(5);
    game.NewLife();
    ASSERT_TRUE(Vitora::Model::Instance().GetCharacter());
    game.AgeUp();
    // Renamed after the last year was played, so the new name is stored only if changing the
    // language saves.
    Vitora::Model::Instance().GetCharacter()->FirstName = "Renamed";
    SelectLocale(LocalizationProvider::AvailableLocales().back());
    // One frame is enough to be back at the first scene; the four seconds after it lead through
    // loading into the game again.
    Single<Loop>().Advance();
    EXPECT_EQ(Single<ui::Stage>().SceneName(), "SplashScreen");
    game.Pass(4);
    EXPECT_EQ(Single<ui::Stage>().SceneName(), "GameScene");
    EXPECT_EQ(LocalizationProvider::GetRandom("retry"), "Intentarlo otra vez");
    const auto& stored = Single<SaveDataManager>().GetSaveData<Save::CharacterSaveData>().Character;
    EXPECT_EQ(stored.FirstName, "Renamed") << "what was done since the last save is there";

    const auto& model = Vitora::Model::Instance();
    std::set<std::string> places;
    for (ecs::Entity entity : model.GetEntities<Components::OrganizationComponent>())
        places.insert(entity.At<Components::OrganizationComponent>().Organization->Name());
    // The university generated here bears its name in the language now chosen. Finding that name
    // among the organizations of the loaded life shows that theirs have followed the change.
    EXPECT_TRUE(places.contains(WorldGenerator::GenerateEducationService(EducationType::University)->Name(nullptr)));
    const auto& shops = model.GetFirst<Components::GlobalDogsShopsComponent>();
    // The kennel's name is one of several texts, so it only has to be found among those of the
    // present language; any count above zero passes.
    EXPECT_TRUE(std::ranges::count(LocalizationProvider::GetAll({"pets/Kennel"}, "kennel_name"),
                                   shops.At<Components::GlobalDogsShopsComponent>().KennelName));
}

} // namespace
