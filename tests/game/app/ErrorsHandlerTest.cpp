/*
 * Provokes failures in a running game, such as a thrown exception, a full disk or a life that
 * cannot be read, and checks that the player gets a single notice and keeps what was stored.
 * Faults are planted through the model, the stage or the disk, then frames pass and the notices on
 * the stage are counted. To see what was really saved, some tests start a second game on the disk
 * of the first. The stage's focus, pause and quit serve as the occasions to save.
 */
#include "engine/platform/Device.h"
#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/app/GameProcessingEcs.h"
#include "game/app/GameScene.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/death/TimeMachine.h"
#include "game/save/SaveEvents.h"
#include "game/save/SavedLocale.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/notices/ErrorPopupView.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

using engine::Single;
using Vitora::Model;

namespace {

// Walks the whole stage and counts, instead of stopping at the first notice, so that a second one
// opened by mistake is seen.
int OpenErrors() {
    int open = 0;
    Single<ui::Stage>().Root().Each<ErrorsPopup>([&](ErrorsPopup&) { ++open; });
    return open;
}

// The order matters: the life is saved, then changed, and only then does the bug strike. The next
// game must show the saved name and not the changed one.
TEST(ErrorsHandler, ABugStopsTheGameIsToldOnceAndLeavesTheStoredLifeAlone) {
    HeadlessGame game(3);
    game.NewLife();
    ASSERT_TRUE(game.AgeUp()) << game.Standing();
    auto& stage = Single<ui::Stage>();
    std::string name = Model::Instance().GetCharacter()->FirstName;
    stage.Focus(false); // saves
    stage.Focus(true);
    WorldDate date = WorldDateModule::CurrentDate();
    ASSERT_EQ(game.Faults(), std::vector<std::string>{});

    // This change comes after the save, so it can reach the disk only if something is saved after
    // the bug.
    Model::Instance().GetCharacter()->FirstName = "Half done";
    // Throws from within the handling of an event, once the message sent below is dispatched.
    ecs::ListenerToken bug =
        ecs::Query<ecs::Inc<Components::NavigationBack>>(*Model::Instance().World()).Listen({}, [](ecs::Entity) {
            throw std::runtime_error("a bug");
        });
    Model::Instance().Send(Components::NavigationBack{});
    game.Pass(1);
    EXPECT_EQ(game.Faults().size(), 1u) << "no frame follows";
    EXPECT_FALSE(game.AgeUp());
    // A further exception after the game has stopped must not open a second notice.
    stage.Send([] { throw std::runtime_error("another one"); });
    game.Pass(1);
    EXPECT_EQ(OpenErrors(), 1);

    auto& device = Single<engine::Device>();
    EXPECT_TRUE(game.Press(LocalizationProvider::GetRandom("ErrorsOccuredPopup_btnReport")));
    ASSERT_EQ(device.OpenedLinks.size(), 1u);
    // Only the beginning and the end of the link are compared; what stands between them is left
    // open.
    EXPECT_TRUE(device.OpenedLinks[0].starts_with("mailto:support@example.invalid?subject=Errors%20occured%20in%20"));
    EXPECT_TRUE(device.OpenedLinks[0].ends_with("%0A%0ACommentary%3A%0A%0A%09"));
    EXPECT_TRUE(game.Press(LocalizationProvider::GetRandom("ErrorsOccuredPopup_btnClose")));
    EXPECT_TRUE(device.HasQuit);
    // Quitting is an occasion to save too, and even that must not write the half done name.
    stage.Quit();

    HeadlessGame next(3, game.Disk());
    ASSERT_TRUE(Model::Instance().GetCharacter());
    EXPECT_EQ(Model::Instance().GetCharacter()->FirstName, name);
    EXPECT_EQ(WorldDateModule::CurrentDate(), date);
}

TEST(ErrorsHandler, AFullDiskIsToldOnceAndCostsNoYearOnceThereIsRoom) {
    HeadlessGame game(3);
    game.NewLife();
    ASSERT_TRUE(game.AgeUp()) << game.Standing();
    game.Disk()->FailAt(1, engine::MemoryDisk::Fault::Full);
    // Several occasions to save in a row, all of them short of room, may open one notice only.
    Single<ui::Stage>().Focus(false);
    Single<ui::Stage>().Pause(true);
    Single<ui::Stage>().Pause(false);
    Single<ui::Stage>().Focus(true);
    EXPECT_EQ(OpenErrors(), 1) << "however many files did not fit";
    // There is room again before the notice is closed, so that the next save succeeds and brings
    // no new notice.
    game.Disk()->Repair();
    EXPECT_TRUE(game.Press(LocalizationProvider::GetRandom("ok")));
    game.Pass(1);
    EXPECT_EQ(OpenErrors(), 0);
    ASSERT_TRUE(game.AgeUp()) << game.Standing();
    WorldDate date = WorldDateModule::CurrentDate();
    // The year played after the repair must be stored here, as the next game reads its date from
    // the disk.
    Single<ui::Stage>().Quit();
    EXPECT_EQ(OpenErrors(), 0);

    HeadlessGame next(3, game.Disk());
    EXPECT_EQ(WorldDateModule::CurrentDate(), date);
}

// Changing the language, flying to the island and the time machine would all leave the running
// life. While it cannot be saved, each must leave scene and date as they are.
TEST(ErrorsHandler, NobodyLeavesALifeThatHasNoRoomToBeSaved) {
    HeadlessGame game(3);
    game.NewLife();
    for (int year = 0; year < 2; ++year) ASSERT_TRUE(game.AgeUp()) << game.Standing();
    const WorldDate date = WorldDateModule::CurrentDate();
    game.Disk()->FailAt(1, engine::MemoryDisk::Fault::Full);
    // The plus turns a lambda into a plain function pointer, which gives all three entries the one
    // type that the list needs. The notice is not closed between the rounds, so the count also
    // shows that no second one is laid over it.
    for (auto leave : {+[] { SelectLocale(LocalizationProvider::AvailableLocales().back()); }, &Adventure::FlyToIsland,
                       +[] { EventSystem::Send(Messages::TimeMachineUse(1)); }}) {
        leave();
        game.Pass(2);
        EXPECT_EQ(Single<ui::Stage>().SceneName(), GameScene::Name);
        EXPECT_EQ(WorldDateModule::CurrentDate(), date);
        EXPECT_EQ(OpenErrors(), 1) << "and is told why";
    }
}

TEST(ErrorsHandler, TheTimeMachineStaysWhereItIsWhenOnlyTheWayBackHasNoRoom) {
    HeadlessGame game(3);
    game.NewLife();
    for (int year = 0; year < 2; ++year) ASSERT_TRUE(game.AgeUp()) << game.Standing();
    const WorldDate date = WorldDateModule::CurrentDate();
    // Unlike in the test before, the life is already on the disk when the room runs out, so saving
    // it is not what holds the time machine back.
    for (bool focus : {false, true, false, true}) Single<ui::Stage>().Focus(focus); // all is stored
    game.Disk()->FailAt(1, engine::MemoryDisk::Fault::Full);
    EventSystem::Send(Messages::TimeMachineUse(1));
    game.Pass(2);
    // The refusal is a notice to the player and must not be logged as a fault.
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
    EXPECT_EQ(OpenErrors(), 1);
    game.Disk()->Repair();
    EXPECT_TRUE(game.Press(LocalizationProvider::GetRandom("ok")));
    game.Pass(1);
    EXPECT_EQ(WorldDateModule::CurrentDate(), date);
    EXPECT_TRUE(game.AgeUp()) << game.Standing();
}

TEST(ErrorsHandler, ALifeThatCannotBeReadGivesWayToANewOne) {
    HeadlessGame game(3);
    game.NewLife();
    ASSERT_TRUE(Model::Instance().GetCharacter());
    // The message alone is enough: the character must be gone and a notice open, though the disk
    // holds nothing wrong. After the notice is closed, a new life has to work as usual.
    EventSystem::Send(Messages::SaveDataCorruptionOccured("no year fits", true));
    game.Pass(1);
    EXPECT_FALSE(Model::Instance().GetCharacter());
    EXPECT_EQ(OpenErrors(), 1);
    EXPECT_TRUE(game.Press(LocalizationProvider::GetRandom("ok")));
    game.Pass(1);
    EXPECT_EQ(OpenErrors(), 0);
    game.NewLife();
    EXPECT_TRUE(game.AgeUp()) << game.Standing();
}

/// A question without a way out, and another one behind it.
void AskTwice(HeadlessGame& game) {
    // The popups that a new life brings are answered first, so that "First" is the one that opens.
    game.NewLife();
    while (game.AnswerPopup()) game.Settle();
    // Neither has an active close button, and both are sent before the game settles, so "Second"
    // waits behind "First".
    for (const char* header : {"First", "Second"})
        Model::Instance().Send(ShowPopup(DefaultPopup{.HeaderText = header, .CloseButtonActive = false}));
    game.Settle();
}

TEST(ErrorsHandler, ATapBesideItsNoticeLeavesTheGamesPopupAlone) {
    HeadlessGame game(3);
    AskTwice(game);
    EventSystem::Send(Messages::OutOfDiskSpaceErrorOccured("full", ""));
    game.Settle();
    ASSERT_EQ(OpenErrors(), 1);
    // The notice must be gone after the first round, while "First" stays in front through both.
    // Seeing "Second" would mean that a tap had dismissed a question that has no way out.
    for (int tap = 0; tap < 2; ++tap) { // the notice's background, then the game's own
        Single<ui::Stage>().Root().Each<DarkBack>([](DarkBack& back) { back.Find<ui::Button>("close")->Press(); });
        game.Settle();
        EXPECT_EQ(OpenErrors(), 0);
        ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
        EXPECT_EQ(PopupViewManager::Instance().CurrentPopup()->SpecificationInfo(), "Header: First");
    }
}

// A full disk leaves the game's popup open behind the notice, but a bug stops the game, so its
// popup and the dark background must both go.
TEST(ErrorsHandler, ABugTakesTheOpenPopupAway) {
    HeadlessGame game(3);
    AskTwice(game);
    ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
    Single<ui::Stage>().Send([] { throw std::runtime_error("a bug"); });
    game.Pass(1);
    EXPECT_EQ(OpenErrors(), 1);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    EXPECT_FALSE(PopupViewManager::Instance().DarkBackOpened());
}

} // namespace
