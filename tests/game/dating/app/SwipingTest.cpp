/*
 * Plays the card stack, the likes list, the profile editor, the popups and the ban screen by
 * presses, drags and events, and checks the results against the town's database, the player's
 * components or the profile after a new entry. The fixture starts a test only once a card is
 * shown, and afterwards requires that the app has recorded no faults. Effects need app time to
 * become visible, so the helpers let some pass after a press. The last test needs no app: it runs
 * a single list view on a fresh runtime.
 */
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/save/DatingSimSaveData.h"
#include "game/dating/views/kit/CollectionViews.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/dating/views/shell/Popups.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/DatingApp.h"
#include "support/Swiper.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

using namespace Swiper;

struct DatingSwipes : testing::Test {
    DatingApp app;
    void SetUp() override {
        app.Enter();
        ASSERT_TRUE(app.Until([] { return !OnCard().empty(); }));
        app.Pass(0.5);
    }
    void TearDown() override { EXPECT_EQ(app.Faults(), std::vector<std::string>{}); }

    void Tap(std::string_view button, double seconds = 0.7) {
        ASSERT_TRUE(app.Press(button)) << button;
        app.Pass(seconds);
    }
    static int Coins() { return *DatingApp::Mine<CurrencyComponent>().Currency; }
    // Asks the town and not the client's model, so true means that the like has really arrived
    // there.
    static bool ServerKnowsILike(const std::string& id) {
        bool likes = false;
        OnServer([&](Town& town) { likes = town.Likes(DatingApp::MyId(), id); });
        return likes;
    }
};

TEST_F(DatingSwipes, OnlyAFarAndUnhurriedDragCounts) {
    // The sign of the distance is the answer, and the coins stand for the expected outcome: 0
    // leaves the card where it is, 1 is a no, 2 is a yes. A drag of 0.29 falls short while 0.31
    // counts, and even 0.6 is ignored when it takes no time.
    const struct {
        float Distance;
        double Seconds;
        int Coins;
    } drags[] = {{0.1f, 0.1, 0}, {0.29f, 0.1, 0}, {0.6f, 0, 0}, {-0.31f, 0.1, 1}, {0.31f, 0.1, 2}};
    for (const auto& drag : drags) {
        const std::string shown = OnCard();
        const int coins = Coins();
        Drag(app, drag.Distance, drag.Seconds);
        app.Pass(0.7);
        EXPECT_EQ(Coins() - coins, drag.Coins) << drag.Distance;
        EXPECT_EQ(OnCard() != shown, drag.Coins > 0) << drag.Distance;
        EXPECT_EQ(ServerKnowsILike(shown), drag.Coins == 2) << drag.Distance;
    }
}

TEST_F(DatingSwipes, ANoCanBeTakenBackAndAYesCannot) {
    const std::string first = OnCard();
    Tap("dislike");
    const std::string second = OnCard();
    Tap("previous");
    EXPECT_EQ(OnCard(), first);
    // A like is final, so "previous" must leave the second card in place afterwards. The longer
    // wait gives a match popup time to open, because it would cover the buttons.
    Tap("like", 1.5);
    while (app.Press("close")) app.Pass(0.8); // it may have been a match
    EXPECT_EQ(OnCard(), second);
    Tap("previous");
    EXPECT_EQ(OnCard(), second);
}

TEST_F(DatingSwipes, ALikeInTheAirIsNeitherLostNorDoubled) {
    const std::string liked = OnCard();
    // The first of the waiting candidates is the one who comes up after the card now shown.
    const std::string next = UsersExtensions::GetUserId(app.Mine<CandidatesListComponent>().Values.front());
    Tap("like", 0.1);
    // This press falls while the first like is still under way. It must not pass to the next
    // candidate, and leaving for another tab right after must not drop the first like.
    Tap("like", 0.1);
    Tap("likesTab");
    EXPECT_TRUE(ServerKnowsILike(liked));
    EXPECT_FALSE(ServerKnowsILike(next));
    EXPECT_EQ(OnCard(), next);
}

TEST_F(DatingSwipes, EverybodyComesOnceAndThenTheTownIsEmpty) {
    const SearchFilter women{.Sex = Sex::Female, .AgeRange = {18, 99}, .LevelRange = {0, 100}};
    // Multisets keep duplicates, so somebody who is shown twice makes the comparison fail.
    std::multiset<std::string> expected, seen;
    OnServer([&](Town& town) {
        // Each page carries the token for the next one; a page without UserIds ends the loop.
        for (SearchData page; (page = town.Search(app.MyId(), page.SearchToken, ToBody(women))).UserIds;)
            expected.insert(page.UserIds->begin(), page.UserIds->end());
    });
    ASSERT_GT(expected.size(), 40u);

    // The answer to the first filter is still on its way when the second is set.
    EventSystem::Send(DatingSim_SearchFilterSetEvent{{.Sex = Sex::Male, .AgeRange = {18, 99}, .LevelRange = {0, 100}}});
    engine::Single<engine::Loop>().Advance();
    EventSystem::Send(DatingSim_SearchFilterSetEvent{women});
    const auto& list = app.Mine<CandidatesListComponent>();
    // The flag is tested inside the wait so that an exhausted list ends it, and again outside so
    // that the loop stops then. A wait that runs out also ends the loop.
    while (app.Until([&] { return !OnCard().empty() || *list.IsNoMoreCandidates; }) && !*list.IsNoMoreCandidates) {
        seen.insert(OnCard());
        EventSystem::Send<DatingSim_DislikeCurrentCandidateEvent>();
        app.Pass(0.05);
    }
    EXPECT_EQ(seen, expected);
    const int coins = Coins();
    // With no card left, a like has nobody to go to and must earn nothing.
    EventSystem::Send<DatingSim_LikeCurrentCandidateEvent>();
    EXPECT_EQ(Coins(), coins);

    app.Leave();
    app.Enter();
    ASSERT_TRUE(app.Until([&] { return app.FindButton("widen"); }));
    Tap("widen");
    // The enum value serves as the index of the choice, so the dropdown's entries have to stand in
    // the order of Sex.
    Reachable<ui::Dropdown>("dropdown")->Choose(static_cast<int>(Sex::Any));
    Tap("continue");
    EXPECT_TRUE(app.Until([] { return !OnCard().empty(); }));
}

TEST_F(DatingSwipes, ALikeIsAnsweredAndItsMatchAnnouncedOnce) {
    const std::string ann = app.Join("Ann");
    // Ann's like is in place first, so the player's like back makes the match at once.
    OnServer([&](Town& town) { town.Like(ann, app.MyId()); });
    ASSERT_TRUE(app.Until([&] { return app.Mine<LikesStatisticComponent>().LikedYou.Has(ann); }));
    Tap("likesTab");
    EventSystem::Send(DatingSim_LikesFilterByTagsEvent{{"cats"}});
    for (ui::Element* row : Rows("likes"))
        if (*row->Find<ui::Text>("firstName")->Value == "Ann") row->Find<ui::Button>("button")->Press();
    app.Pass(0.3);
    Tap("like", 1.5);
    EXPECT_TRUE(ServerKnowsILike(ann));
    Tap("write", 1.2);
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimChatScreen);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    Tap("👋");
    EXPECT_TRUE(app.Mine<LikesStatisticComponent>().PreviousMutual.Has(ann));

    app.Leave();
    // With the save gone, the client cannot remember having announced the match. It must still
    // file Ann under the previous ones and open no popup.
    Storage::Clear(); // as after a death
    app.Enter();
    app.Pass(2);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    EXPECT_TRUE(app.Mine<LikesStatisticComponent>().PreviousMutual.Has(ann));
}

TEST_F(DatingSwipes, TheOwnCardCanBeChangedAndStaysSo) {
    Tap("myProfile");
    Tap("editWords");
    EXPECT_EQ(*Reachable<ui::TextArea>("input")->Text, "");
    ASSERT_TRUE(Write("I own a ladder."));
    app.Pass(0.4);

    Tap("editTags");
    std::vector<ui::Toggle*> free;
    engine::Single<ui::Stage>().Find("tagsSheet")->Each<ui::Toggle>([&](ui::Toggle& tag) {
        if (!tag.On) free.push_back(&tag);
    });
    // Two of these three presses are accepted and the third is refused, since four tags are the
    // limit: two were on already, and 2 + 2 gives the "4/4" on the button.
    for (std::size_t i = 0; i < 3; ++i) free[i]->Press();
    EXPECT_FALSE(free[2]->On);
    Tap("Continue (4/4)");
    EXPECT_EQ(Rows("tags").size(), 4u);

    Tap("editLooks");
    Reachable<ui::Toggle>("chooseBackground")->Press();
    engine::Single<ui::Stage>().Find("backgrounds")->Children().at(7)->Find<ui::Button>("button")->Press();
    // Choosing only previews the background; the profile changes with "apply". The place in the
    // list is also the id, hence 7 in both.
    EXPECT_NE(PlayerProfile().profileDecor.BackgroundId, 7);
    Tap("apply");

    app.Leave();
    app.Enter();
    EXPECT_EQ(PlayerProfile().Description, "I own a ladder.");
    EXPECT_EQ(PlayerProfile().Tags.Count(), 4u);
    EXPECT_EQ(PlayerProfile().profileDecor.BackgroundId, 7);
}

TEST_F(DatingSwipes, NewsWaitsForTheEditorAndNeverFollowsIntoTheLife) {
    // A match that arrives while the editor is open must wait in the queue and not open over it.
    const auto matchWhileEditing = [&](const char* name) {
        Tap("editLooks");
        Match(app, name);
        EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    };
    Tap("myProfile");
    matchWhileEditing("Ann");
    Tap("back", 1.5);
    ASSERT_TRUE(app.FindButton("write"));
    Tap("close");

    matchWhileEditing("Bea");
    app.Leave();
    // Bea's match was still waiting when the player left. Were it kept in the queue, it could open
    // in the middle of the life, where AgeUp() has to work again.
    EXPECT_FALSE(PopupQueueManager::Instance().HasPopupOfType(typeid(LikeMatchPopup)));
    EXPECT_TRUE(app.AgeUp());
}

TEST_F(DatingSwipes, SomebodyOfSeventeenGetsInByNoDoor) {
    const std::string kid = app.Join("Kid");
    Forge(kid, [](ProfileSave& profile) { profile.Age = 17; });
    OnServer([&](Town& town) {
        town.Data().Run("UPDATE accounts SET level = 99 WHERE id = ?", {kid}); // the best choice of all
        town.Like(kid, app.MyId());
    });
    // Looks in each place where a person could surface after a like, match, message or gift. The
    // last check makes sure that turning somebody away does not leave the card stack empty.
    const auto expectNoTrace = [&] {
        app.Pass(2);
        EXPECT_FALSE(UsersExtensions::GetUserEntity(*app.Player().Home(), kid));
        const auto& likes = app.Mine<LikesStatisticComponent>();
        EXPECT_FALSE(likes.LikedYou.Has(kid) || IsMatch(likes, kid));
        EXPECT_FALSE(app.Mine<ChatsComponent>().All.Has(kid));
        EXPECT_EQ(std::ranges::count(app.Mine<BestUsersComponent>().Values, kid, &Profile::Id), 0);
        EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
        EXPECT_FALSE(OnCard().empty());
    };
    const auto comeAgain = [&] {
        app.Leave();
        app.Enter();
        expectNoTrace();
    };
    EventSystem::Send(DatingSim_SearchFilterSetEvent{SearchTools::DefaultFilter()});
    expectNoTrace();
    // The history proves that the search did return Kid, so the absence checked above is the
    // client's refusal and not mere luck.
    EXPECT_EQ(std::ranges::count(app.Mine<CandidatesListComponent>().FullHistory, kid), 1) << "the search offers them";
    comeAgain();
    // Now the same by the other ways in: a match, a message and a gift on the server, then a push,
    // and at last a new entry that loads it all.
    OnServer([&](Town& town) {
        town.Like(app.MyId(), kid);
        town.Like(kid, app.MyId());
        town.Send(kid, app.MyId(), "hello");
        town.SendGift(kid, app.MyId(), 1);
    });
    app.Push({{"type", "match"}, {"search_id", kid}});
    expectNoTrace();
    comeAgain();
}

TEST_F(DatingSwipes, AFaceIsAsOldAsItsProfile) {
    ProfileSave save = ToSave(PlayerProfile());
    // A baby's looks are stored with an adult's profile; the person built from it must get the
    // stage that fits the age. The cast to a reference below throws if the state is of another
    // type.
    save.AppearanceState = AppearanceState2D(AgeStage::Baby, false).Serialize();
    const auto person = ToPerson(ToProfile(save));
    EXPECT_EQ(dynamic_cast<AppearanceState2D&>(*person->AppearanceState()).CurrentAgeStage(), AppearanceStageOf(25));
}

TEST_F(DatingSwipes, ABanCoversTheAppUntilItHasRunOut) {
    // 86400 + 3600 + 60 + 1 is one of each unit. The extra 0.9 outlasts the 0.4 that passes, so
    // 90061.5 is left and the seconds still read 1.
    EventSystem::Send(DatingSim_BanPlayerEvent{90061.9f});
    app.Pass(0.4);
    for (const char* unit : {"days", "hours", "minutes", "seconds"})
        EXPECT_EQ(*engine::Single<ui::Stage>().Find(unit)->Find<ui::Text>("number")->Value, "1") << unit;
    EXPECT_FALSE(app.FindButton("like"));
    // A later ban replaces the running one, so this single second ends more than a day of waiting.
    EventSystem::Send(DatingSim_BanPlayerEvent{1});
    app.Pass(1.5);
    EXPECT_TRUE(app.FindButton("like"));
}

TEST(DatingViews, AListFollowsItsItemsById) {
    struct Item {
        int Id = 0;
    };
    engine::Runtime fresh;
    auto& list = engine::Single<ui::Stage>().Lasting().Add<CollectionView<Item, BoundView<Item>>>();
    const auto shown = [&] {
        std::vector<int> ids;
        list.Each<BoundView<Item>>([&](auto& row) {
            // Removed rows can stay among the children for a while, marked as dying, and must not
            // be counted.
            if (!row.Dying()) ids.push_back(row.Model.Id);
        });
        return ids;
    };
    const ReactiveList<Item> items({{1}, {2}, {3}});
    list.Init(items);
    // The list goes from 1 2 3 to 2 3, to 2 4 3, to 4 3 2, and then gets a second 4. Rows are
    // matched by Id, so that duplicate brings no row of its own.
    items.RemoveAt(0);
    items.Insert(1, {4});
    items.Move(0, 2);
    items.Add({4});
    EXPECT_EQ(shown(), (std::vector{4, 3, 2}));

    // An inactive view does not follow its list; calling Init() again brings it up to date.
    list.Active = false;
    items.Insert(0, {5});
    EXPECT_EQ(shown(), (std::vector{4, 3, 2}));
    list.Init(items);
    EXPECT_EQ(shown(), (std::vector{5, 4, 3, 2}));
}

} // namespace
} // namespace DatingSim
