/*
 * Plays visits to the dating app the way a player makes them, from the phone's button to the way
 * back, with a server in the same process or with none. A test builds a DatingApp, moves it on
 * with events, button presses and passed time, and then compares the live components, the file
 * /data/data.gd and what the server holds. Settings that must be in place from the start are made
 * in Prepare, which has run by the time the constructor returns. The stage, the model and the
 * settings are singletons, so the helpers below need no app to reach them.
 */
#include "engine/Analytics.h"
#include "engine/Log.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/debug/APITestPanel.h"
#include "game/dating/shell/debug/Console.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"
#include "game/dating/shell/save/DatingSimSaveData.h"
#include "game/dating/shell/views/NoInternetConnectionPopupView.h"
#include "game/dating/shell/views/TutorialPopupView.h"
#include "game/dating/standin/EmbeddedStandIn.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/model/CommonSettings.h"
#include "game/model/looks/Appearance.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/DatingApp.h"
#include "support/KeepOn.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

namespace DatingSim {
namespace {

ui::Stage& TheStage() { return engine::Single<ui::Stage>(); }
Profile& MyProfile() { return DatingApp::Mine<ProfileComponent>().Value; }
// Dereferences the view unchecked, so it may be asked only while the dating scene is loaded.
bool ShowsLostConnection() { return TheStage().FindOf<NoInternetConnectionPopupView>()->Active; }

/// Whatever the search has brought, the app is open then.
void EnterAndStart(DatingApp& app) {
    app.Enter();
    EventSystem::Send<DatingSim_NoCandidatesLeftEvent>();
    // The half second lets what the event set off run its course, so callers can look at the
    // result at once.
    app.Pass(0.5);
}

// Asks the server and not the app's own state, so a change that was made locally but never sent
// shows up as a difference. The result is filled through a reference, which relies on Transact
// having run the lambda when it returns.
ProfileSave AsTheServerHasIt() {
    ProfileSave profile;
    DatingApp::Server().Transact([&](Town& town) { profile = FromProfileText(town.Info(DatingApp::MyId()).Profile); });
    return profile;
}

// Gives a server a real folder, so that a second server opened on it finds the accounts of the
// first. The process id keeps test processes apart that run side by side, but within one process
// the path is the same for each instance, so two must not be alive together. It has to be declared
// before the app or server that uses it: destruction goes in reverse order, and the folder must go
// last.
struct ServerFolder {
    std::string Path = testing::TempDir() + "dating-visit-" + std::to_string(getpid());
    ~ServerFolder() { std::filesystem::remove_all(Path); }
};

// Walks one player through the ages 17, 18 and 16. At 17 there is no button and no server running,
// at 18 the player gets an account and a message lights the dot, and at 16 the dot goes dark, the
// click loads nothing and even a scene loaded directly closes again.
TEST(DatingVisit, IsForAdultsOnly) {
    DatingApp app({.Age = 17});
    EXPECT_FALSE(app.FindButton("datingSim"));
    app.Pass(4);
    for (bool focus : {false, true}) TheStage().Focus(focus);
    app.Pass(0.2);
    EXPECT_FALSE(EmbeddedStandIn::Running()) << "nobody listens for a child";
    app.SetAge(18);
    app.Until([] { return DatingApp::Player().Has<UserInfoComponent>(); });
    ASSERT_TRUE(app.FindButton("datingSim"));
    // The pointer is kept because the checks go on with this same button after the age has dropped
    // to 16.
    auto* phone = app.FindButton("datingSim");
    EXPECT_FALSE(phone->Find("dot")->ActiveInHierarchy());
    // Goes straight into the town and not through a request, so the count of update requests at
    // the end of the test can still be 0.
    app.Server().Transact([&](Town& town) {
        town.Update(app.MyId(), {ToProfileText({.FirstName = "Ann", .Age = 18}), {}, {}, 18, Sex::Female});
    });
    app.Push({{"type", "new_message"}, {"message", "hi"}, {"from_search_id", "townsfolk-Maud"}, {"received_at", "9"}});
    app.Pass(0.3);
    EXPECT_TRUE(phone->Find("dot")->ActiveInHierarchy());

    app.SetAge(16);
    EXPECT_FALSE(phone->Find("dot")->ActiveInHierarchy());
    phone->OnClick();
    EXPECT_FALSE(TheStage().Loading());

    // The click above was refused, so the scene is loaded past the button to show that it looks at
    // the age for itself.
    DatingSimLocalStorage::Instance().Fill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>());
    TheStage().Load("DatingSim");
    app.Pass(0.05);
    EXPECT_FALSE(app.Player());
    EXPECT_TRUE(app.Until([&] { return !app.IsOpen(); }));
    EXPECT_EQ(app.Server().Counts().at("POST /api/user/update"), 0);
}

// Two apps in turn use one memory disk and one server folder, which is how a restart is played,
// and the second app then begins a new life. The account id is the same throughout. The
// description, background and look survive the restart, but the description and the look do not
// pass on to the new life.
TEST(DatingVisit, ShowsTheLifeAndKeepsWhatBelongsToTheAccount) {
    ServerFolder folder;
    // These outlive the first app: its listeners write into noted by reference, and the other
    // values are compared with what the second app shows.
    std::string id, look, name, playerId, noted;
    std::shared_ptr<engine::MemoryDisk> disk;
    {
        DatingApp app({.Age = 41, .ServerFolder = folder.Path, .Prepare = [&] {
                           KeepOn(engine::Single<engine::Log>().Listen([&](auto text, auto, auto) { noted += text; }));
                           engine::Single<engine::Analytics>().OnEvent = [&](auto&, auto& parameters) {
                               for (auto& [key, value] : parameters) noted += value.Text();
                           };
                       }});
        const auto me = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
        me.At<Components::Wallet>().Money->Inc(1e12f);
        name = Vitora::Model::Instance().GetCharacter()->FullName();
        // A leftover in the local storage must not reach the profile, whose first achievement is
        // expected to be NoCar.
        DatingSimLocalStorage::Instance().BestCar = ItemData::Plain("sold long ago", "🚗");
        EnterAndStart(app);

        const ProfileSave sent = AsTheServerHasIt();
        EXPECT_EQ(std::tuple(sent.FullName, sent.Age, sent.City), std::tuple(name, 41, "TestCity"));
        ASSERT_EQ(sent.Achievements.size(), 4u);
        EXPECT_EQ(sent.Achievements[0].Icon, SpriteId::NoCar);
        EXPECT_EQ(sent.Achievements[3].Icon, SpriteId::BalanceUpToMillion);
        EXPECT_EQ(*app.Mine<CurrencyComponent>().Currency, 30);

        Profile edited = MyProfile();
        edited.Description = "I own a ladder too.";
        edited.profileDecor.BackgroundId = 7;
        edited.AppearanceStateRaw =
            AppearanceGenerator().GenerateCharacterAppearance(41, ToGender(edited.Sex), edited.Race);
        EventSystem::Send(DatingSim_ProfileUpdateEvent{edited});
        // The event carries no value and turns over what is set. One event is enough to disable
        // notifications, and the second app must still know it.
        EventSystem::Send<DatingSim_NotificationsEnabledSwitchEvent>();
        app.Pass(0.2);
        app.Mine<CurrencyComponent>().Currency.Set(77); // asks for no save
        // The 77 read back from the file can therefore have come only from quitting.
        TheStage().Quit();
        EXPECT_EQ(Storage::Load().Currency, 77);
        // Taken while the app is still alive. The shared pointer keeps the disk and its files when
        // the app is destroyed at the end of the block.
        std::tie(id, look, playerId, disk) =
            std::tuple(app.MyId(), edited.AppearanceStateRaw->Serialize(), UserAPI::PlayerId(), app.Disk());
        EXPECT_EQ(app.Faults(), std::vector<std::string>{});
    }
    for (const auto& [path, bytes] : disk->ReadAll("/data")) noted += bytes;
    for (const auto& [path, bytes] : engine::RealDisk().ReadAll(folder.Path)) noted += bytes;
    // An empty id would be found at position 0 of whatever text was noted, so the length is
    // settled before the search.
    EXPECT_EQ(playerId.size(), 32u);
    EXPECT_EQ(noted.find(playerId), std::string::npos) << "in a log, an event, a preference or a file";

    DatingApp app({.Disk = disk, .ServerFolder = folder.Path});
    // No age is given this time, so the 41 has to come from the life saved on the disk.
    EXPECT_EQ(Vitora::Model::Instance().GetCharacter()->AgeInYears(), 41);
    EnterAndStart(app);
    EXPECT_EQ(app.MyId(), id);
    EXPECT_TRUE(*MyProfile().IsNotificationsDisabled);
    const ProfileSave again = AsTheServerHasIt();
    EXPECT_EQ(std::tuple(again.Description, again.profileDecor.BackgroundId, again.AppearanceState),
              std::tuple("I own a ladder too.", 7, look));

    app.Leave();
    app.NewLife();
    // A popup may open only after the one before it has been answered, so the app settles again
    // before each attempt. The loop ends when there is nothing left to answer.
    for (app.Settle(); app.AnswerPopup();) app.Settle();
    // The old save is gone, so the unchanged id further down cannot have come from it.
    EXPECT_FALSE(disk->Read("/data/data.gd"));
    app.SetAge(20);
    EnterAndStart(app);
    EXPECT_EQ(app.MyId(), id);
    EXPECT_EQ(AsTheServerHasIt().Age, 20);
    EXPECT_EQ(AsTheServerHasIt().Description, "") << "another life's words";
    EXPECT_NE(AsTheServerHasIt().AppearanceState, look);
    EXPECT_EQ(app.Faults(), std::vector<std::string>{});
}

TEST(DatingVisit, GoesOnHearingBesideTheLife) {
    DatingApp app({.Prepare = [] {
        auto& folk = SettingsProvider::Get<TownsfolkSettings>();
        // With both chances at 1 the liked townsfolk is certain to like back and to write, which
        // takes the luck out of the test.
        folk.LikeBackChance = folk.WritesFirstChance = 1;
    }});
    app.Enter();
    app.Leave();
    auto hasNews = [] { return *TheStage().Find("datingSim")->Find("dot")->Active; };
    // The like is made on the server behind the app's back, so the dot is still dark right after
    // it and lights only once the news has been fetched.
    app.Server().Transact([&](Town& town) { town.Like(app.MyId(), "townsfolk-Iris"); });
    EXPECT_FALSE(hasNews());
    const auto file = app.Disk()->Read("/data/data.gd");
    EXPECT_TRUE(app.Until(hasNews, 17));
    EXPECT_EQ(app.Disk()->Read("/data/data.gd"), file) << "a life never writes it";
    app.Enter();
    // The message heard during the life must count once, not a second time when the app loads its
    // chats.
    EXPECT_EQ(*app.Mine<ChatsComponent>().Active.At("townsfolk-Iris").UnreadedMessages, 1);
}

// The look is changed between two visits, while the dating app is closed, so it is the second
// entry that has to send it.
TEST(DatingVisit, ANewLookOfTheLifeArrives) {
    DatingApp app;
    EnterAndStart(app);
    app.Leave();
    const auto me = Vitora::Model::Instance().GetCharacter();
    me->SetAppearanceState(AppearanceGenerator().GenerateCharacterAppearance(25, me->Gender, me->Race));
    const std::string look = me->AppearanceState()->Serialize();
    EnterAndStart(app);
    EXPECT_EQ(AsTheServerHasIt().AppearanceState, look);
}

// Both matches are made on the server while the app is closed, and both must be in Mutual after
// entering. Only the second may raise the event: on the first visit there is nothing earlier to
// tell a new match from an old one, while Bea is compared with a state that already had Ann.
TEST(DatingVisit, TellsOnlyOfMatchesThatAreNews) {
    DatingApp app;
    struct Heard : EventListener {
        std::vector<std::string> Names;
    } heard;
    EventSystem::Subscribe<DatingSim_MatchEvent>(
        &heard, [&](const auto& match) { heard.Names.push_back(match.Profile.FirstName); });
    for (const char* name : {"Ann", "Bea"}) {
        const std::string match = app.Join(name);
        app.Server().Transact([&](Town& town) {
            // A match is two rows, one for each direction. The first pair is spelled out because
            // the element type is deduced from it, and the braces after it are converted to that
            // type.
            for (const auto& [who, whom] : {std::pair(match, app.MyId()), {app.MyId(), match}})
                town.Data().Run("INSERT INTO choices VALUES (?, ?, 1, ?)", {who, whom, Town::Now()});
        });
        EnterAndStart(app);
        EXPECT_TRUE(app.Mine<LikesStatisticComponent>().Mutual.Has(match)) << name;
        app.Leave();
    }
    EXPECT_EQ(heard.Names, std::vector<std::string>{"Bea"}) << "Ann may be a match of the life before";
}

TEST(DatingVisit, HasAWayHomeFromEachOfTheFirstPages) {
    DatingApp app;
    const std::function<void()> pages[] = {[] {
                                               EventSystem::Send(DatingSim_ShowTutorialEvent{0, {}});
                                           },
                                           [] { EventSystem::Send(DatingSim_ShowSetTagsPopup{}); },
                                           [] { EventSystem::Send(DatingSim_ShowDescriptionPopup{}); }};
    for (const auto& show : pages) {
        EnterAndStart(app);
        show();
        app.Pass(0.5);
        // An assertion and not an expectation, since without the button the wait for closing would
        // only run out its time.
        ASSERT_TRUE(app.Press("exit"));
        EXPECT_TRUE(app.Until([&] { return !app.IsOpen(); }));
        app.Leave();
    }
}

// The account is deleted on the server while the app still has its id and a save. Entering must
// lead to a new id and drop the old save, coins and blocked users alike.
TEST(DatingVisit, BeginsAfreshOnAServerThatHasForgottenIt) {
    DatingApp app;
    const std::string old = app.MyId();
    app.Disk()->Write("/data/data.gd", R"({"Currency":5,"BlockedUserIds":["pest"]})");
    app.Server().Transact([&](Town& town) { town.Data().Run("DELETE FROM accounts WHERE id = ?", {old}); });
    EnterAndStart(app);
    EXPECT_NE(app.MyId(), old);
    EXPECT_TRUE(TheStage().FindOf<TutorialPopupView>()->Find("first")->Active) << "the new account needs its tags";
    EventSystem::Send(DatingSim_CurrencyAddEvent{2});
    app.Pass(0.1);
    // A new account starts with 30 coins, so 30 + 2 = 32. Had the old save been kept, it would be
    // 5 + 2 = 7.
    EXPECT_EQ(Storage::Load().Currency, 32) << "saving goes on";
    EXPECT_TRUE(Storage::Load().BlockedUserIds.empty());
}

// First a readable save with people under 18 in it: the chat with the one aged 17 is dropped on
// loading, the one aged 18 stays, and Mutual ends up empty. Then comes a save that breaks off in
// the middle of a string, and last a disk that takes no more.
TEST(DatingVisit, SurvivesItsOwnFileAndAFullDisk) {
    DatingApp app;
    app.Disk()->Write("/data/data.gd",
                      R"({"Chats":[{"Id":"kid","Profile":{"Age":17}},{"Id":"ann","Profile":{"Age":18}}],)"
                      R"("LikesStatistic":{"Mutual":[{"Id":"kid","Age":17}]}})");
    EXPECT_EQ(Storage::Load().Chats.size(), 1u);
    EXPECT_TRUE(Storage::Load().LikesStatistic.Mutual.empty());

    app.Disk()->Write("/data/data.gd", R"({"FreeProfile":{"Id":"cu)");
    EnterAndStart(app);
    // The unreadable save is put aside under another name, not simply overwritten.
    EXPECT_TRUE(app.Disk()->Read("/data/data.gd.damaged"));
    app.Disk()->FailAt(1, engine::MemoryDisk::Fault::Full);
    EventSystem::Send(DatingSim_CurrencyAddEvent{2});
    app.Pass(1);
    EXPECT_TRUE(TheStage().Lasting().FindOf<PopupViewBase>()) << "the player is told";
    app.Disk()->Repair();
    EventSystem::Send(DatingSim_CurrencyAddEvent{2});
    app.Pass(0.1);
    // 30 to begin with, 2 while the disk was full and 2 after the repair make 34, so the failed
    // save cost a message but no coins.
    EXPECT_EQ(Storage::Load().Currency, 34);
}

TEST(DatingVisit, TellsOfALostServerAndGoesOnWhenItIsBack) {
    ServerFolder folder;
    // An optional, so that the server can be taken away and put back in the middle of the test.
    std::optional<StandIn> server;
    struct Restored : EventListener {
        int Count = 0;
    } restored;
    DatingApp app({.KnowsTheApp = false, .Prepare = [&] {
                       // Marks the tutorial as already shown, which keeps it out of the way of the
                       // connection popup.
                       engine::Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
                       Servers::UseOne(server.emplace(folder.Path).Url());
                   }});
    // The app goes on using the address from Prepare, so the server that comes back must listen on
    // this same port.
    const int port = engine::Address(server->Url()).Port;
    EnterAndStart(app);
    const std::string id = app.MyId();
    EventSystem::Subscribe<DatingSim_ConnectionRestoredEvent>(&restored, [&](auto) { ++restored.Count; });

    server.reset();
    ASSERT_TRUE(app.Until(&ShowsLostConnection, 15));
    app.Pass(0.5);
    ASSERT_TRUE(app.Press("tryAgain"));
    // With the server still away the retry has to leave the popup standing.
    EXPECT_FALSE(app.Until([] { return !ShowsLostConnection(); }, 3));
    server.emplace(folder.Path, port);
    app.Pass(6); // the watcher has seen it meanwhile
    ASSERT_TRUE(app.Press("tryAgain"));
    EXPECT_TRUE(app.Until([] { return !ShowsLostConnection(); }));
    // Exactly one event: none for the retry that failed, and no second one although both the
    // watcher and the retry notice the server.
    EXPECT_EQ(restored.Count, 1);
    // Frames wait for requests but not for a socket, which the server's thread accepts when it gets its turn.
    const auto isOnline = [&] {
        bool online = false;
        server->Transact([&](Town& town) { online = town.Info(id).IsOnline; });
        if (!online) std::this_thread::sleep_for(std::chrono::milliseconds(25));
        return online;
    };
    EXPECT_TRUE(app.Until(isOnline, 120));
    app.Leave();

    // Without a server from the start the retry leads back to life.
    server.reset();
    app.Press("datingSim");
    // IsOpen is asked first because the popup can be looked up only once the dating scene is
    // there.
    ASSERT_TRUE(app.Until([&] { return app.IsOpen() && ShowsLostConnection(); }, 3));
    app.Pass(0.5);
    ASSERT_TRUE(app.Press("tryAgain"));
    EXPECT_TRUE(app.Until([] { return Vitora::Model::Instance().GetCharacter() != nullptr; }));
    EXPECT_EQ(app.Faults(), std::vector<std::string>{});
}

TEST(DatingVisit, WithoutAnyServerTellsSoAndStays) {
    DatingApp app({.KnowsTheApp = false, .Prepare = [] { Servers::Instance().StandInFolder.reset(); }});
    ASSERT_TRUE(app.Press("datingSim"));
    app.Settle();
    EXPECT_FALSE(app.IsOpen());
    EXPECT_TRUE(PopupViewManager::Instance().HasOpened());
}

// A player with tags is done as soon as the tutorial is accepted. One without tags is first led
// through the tag and description popups, and the preference that stops the tutorial is set only
// after both.
TEST(DatingVisit, TeachesOnce) {
    for (bool hasTags : {false, true}) {
        DatingApp app({.KnowsTheApp = false});
        struct Sheets : EventListener {
            std::function<void()> Tags, Description;
        } sheets;
        EventSystem::Subscribe<DatingSim_ShowSetTagsPopup>(&sheets, [&](auto show) { sheets.Tags = show.OnDone; });
        EventSystem::Subscribe<DatingSim_ShowDescriptionPopup>(&sheets,
                                                               [&](auto show) { sheets.Description = show.OnDone; });
        EnterAndStart(app);
        if (hasTags) MyProfile().Tags.Add("tea");
        EventSystem::Send<DatingSim_TagsLoadedEvent>();
        auto& tutorial = *TheStage().FindOf<TutorialPopupView>();
        EXPECT_NE(app.WordsOf(tutorial).find("characters of the game"), std::string::npos);
        ASSERT_TRUE(tutorial.Find<ui::Button>("accept")->Press());
        app.Pass(0.5);
        auto shown = [] { return engine::Single<engine::Preferences>().GetInt("datingsim_tutorial_show"); };
        // The bool is compared as a number: 0 while tags are still to be chosen, 1 when there were
        // some already.
        EXPECT_EQ(shown(), hasTags);
        ASSERT_EQ(static_cast<bool>(sheets.Tags), !hasTags);
        if (hasTags) continue;
        MyProfile().Tags.Add("tea");
        // The callbacks stand for the player finishing each popup. Description is called
        // unchecked, so its popup must have been asked for by then: an empty std::function throws.
        sheets.Tags();
        sheets.Description();
        EXPECT_EQ(shown(), 1);
        // The second page goes by itself: still there after 3.4 seconds, gone after 3.7.
        app.Pass(3.4);
        EXPECT_TRUE(tutorial.Find("second")->Active);
        app.Pass(0.3);
        EXPECT_FALSE(tutorial.Find("second")->Active);

        for (bool found : {true, false}) {
            // The steps count from 0, so 1 brings the second page.
            EventSystem::Send(DatingSim_ShowTutorialEvent{1, {}});
            app.Pass(0.5);
            ASSERT_TRUE(tutorial.Find("second")->Active);
            found ? EventSystem::Send(DatingSim_MatchEvent{MyProfile()})
                  : GoTo(NavigationElementType::DatingSimChatListScreen);
            app.Pass(0.5);
            EXPECT_FALSE(tutorial.Find("second")->Active) << "it lies over what has come";
        }
    }
}

TEST(DatingVisit, HasTabsThatTakeEachOthersPlace) {
    using enum NavigationElementType;
    DatingApp app;
    EnterAndStart(app);
    // Clicks the first point of the given type and returns the types along the navigation chain.
    // at(0) throws if the block has no such point.
    auto chainAfter = [&](NavigationElementType type) {
        const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
        Vitora::Model::Instance().Send(Components::NavigationPointClick{block->GetPointsOfType(type).at(0)});
        app.Pass(0.6);
        std::vector<NavigationElementType> chain;
        for (const auto& point : block->NavigationChain()) chain.push_back(point->Type);
        return chain;
    };
    EXPECT_EQ(chainAfter(DatingSimLikesScreen), (std::vector{DatingSimMainScreen, DatingSimLikesScreen}));
    EXPECT_EQ(chainAfter(DatingSimChatListScreen), (std::vector{DatingSimMainScreen, DatingSimChatListScreen}));
    // The profile is laid on top of the chat list, whereas the chat list took the place of the
    // likes.
    EXPECT_EQ(chainAfter(DatingSimProfileScreen),
              (std::vector{DatingSimMainScreen, DatingSimChatListScreen, DatingSimProfileScreen}));
}

TEST(DatingConsole, RunsCommandsAndOpensThePanel) {
    DatingApp app({.Prepare = [] { SettingsProvider::Get<CommonSettings>().DebugKey = "Tess"; }});
    EnterAndStart(app);
    auto& console = *TheStage().FindOf<TestConsole>();
    auto& input = *console.Find<ui::Input>("InputField");
    ASSERT_TRUE(console.Find<ui::Button>("toggle")->Press());
    // From 30 coins the first line makes 35 and ignores the extra word. A double space, a number
    // in words and a capital letter each leave the 35 alone. Without a number likes_limit_set
    // gives 0 and likes_limit_add adds 1.
    for (const auto& [line, coins, likes] : {std::tuple{"currency_add 5 more", 35, 30},
                                             {"currency_add  5", 35, 30},
                                             {"currency_add five", 35, 30},
                                             {"Currency_add 5", 35, 30},
                                             {"likes_limit_set", 35, 0},
                                             {"likes_limit_add", 35, 1}}) {
        input.Type(line);
        console.Find<ui::Button>("run")->Press();
        EXPECT_EQ(*app.Mine<CurrencyComponent>().Currency, coins) << line;
        EXPECT_EQ(*app.Mine<LikesLimitComponent>().LikesLeft, likes) << line;
    }

    EventSystem::Send(ConsoleCommandEvent{"api_test_panel"});
    for (const char* button :
         {"Player API", "Get account information (/api/user/info)", "Register (/api/data/get restricted)"}) {
        ASSERT_TRUE(app.Press(button));
        app.Pass(0.2);
    }
    const std::string words = app.WordsOf(*console.FindOf<APITestPanel>());
    EXPECT_NE(words.find("User data successfully updated"), words.npos) << words;
    EXPECT_NE(words.find("Account information successfully updated"), words.npos) << words;
    // The panel may report success, but the player id must not appear among its words.
    EXPECT_EQ(words.find(UserAPI::PlayerId()), words.npos);
    app.Press("Back");
    app.Press("Close");

    for (bool typing : {true, false}) {
        // The input stays marked as focused in both rounds, yet the keys must bring up the
        // connection popup only in the second, when nobody is typing.
        EventSystem::Send<ConsoleShowSetEvent>();
        input.Focused = true;
        for (const char* key : {"T", "I"}) console.Find<ui::Input>("keys")->Type(key);
        EXPECT_EQ(ShowsLostConnection(), !typing);
    }
}

} // namespace
} // namespace DatingSim
