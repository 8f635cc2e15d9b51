/*
 * Breaks visits off at many points and checks that no popup queue stays open and no money is lost
 * or made. Scripts of Move values drive the WaysOut suite: the fixture VisitFrame turns each move
 * into a press or a stroke of fate, and the family's money is compared with its sum at the last
 * tap. The Interrupted suite stops a paid visit at five stages and then either quits and loads the
 * life again or travels back a year. Other tests cover refunds, invitations, stories and visits
 * that run over the turn of a year.
 */
#include "Afternoon.h"
#include "game/activities/common/ActivityEvents.h"
#include "game/health/DeathSystem.h"
#include "game/life/death/TimeMachine.h"
#include "game/save/SaveEvents.h"
#include "game/services/RewardVideo.h"
#include "game/services/ads/AdsProvider.h"
#include "game/stories/StoryRequests.h"

namespace {

using namespace Components;

/// What a player, or fate, does next.
enum class Move {
    Tap,
    Agree,
    // Presses answer 0, which in several scripts is the way to decline.
    First,
    Choose,
    Cross,
    Esc,
    // Answers without settling, so that the video is still running when the next move comes.
    Start,
    BreakOff,
    LoseVideo,
    Broke,
    Orphan,
    // Tracks four visits beforehand, so that the tap meets the offer for somebody who has had too
    // much.
    UseUp,
    Die,
    NewLife,
    // Only settles the game, which lets a running video go on to what follows it.
    Wait
};

struct WayOut {
    const char* Name;
    NavigationElementType Entry;
    int Age;
    std::vector<Move> Moves;
    bool Spent = false; ///< the price stays paid

    friend std::ostream& operator<<(std::ostream& out, const WayOut& way) { return out << way.Name; }
};

struct VisitFrame : Afternoon {
    float FamilyMoney() const {
        float sum = 0;
        for (const auto& account : Accounts) sum += account->Value();
        return sum;
    }
    // Shared ownership keeps the accounts readable even after a death or a new life has removed
    // the people they belonged to.
    std::vector<std::shared_ptr<BankAccount>> Accounts;
    // Has to run before FamilyMoney, which otherwise adds up nothing or the accounts of an earlier
    // count.
    void CountFamily() {
        Accounts = {MyEntity.At<Wallet>().Money};
        for (ecs::Entity parent : Parents) Accounts.push_back(parent.At<Wallet>().Money);
    }

    // A failed assertion in here leaves only Make, so callers wrap it in ASSERT_NO_FATAL_FAILURE
    // to stop the test as well.
    void Make(Move move, Nav entry) {
        switch (move) {
        case Move::Tap:
            ASSERT_TRUE(Tap(entry));
            break;
        case Move::Agree:
            return Answer();
        case Move::First:
            return Answer(0);
        case Move::Choose:
            // Takes the first option in every dropdown on show, however many the offer has.
            return Choose(std::vector<int>(All<DropdownWithTitle>().size(), 0));
        case Move::Cross:
            ASSERT_TRUE(CurrentPopup()->Find<ui::Button>("close")->Press());
            break;
        case Move::Esc:
            return Escape();
        case Move::Start:
            return Answer(-1, false);
        case Move::BreakOff:
            return BreakVideoOff();
        case Move::LoseVideo:
            return Model.GetFirst<RewardVideo>().Destroy();
        case Move::Broke:
            SetMoney(MyEntity, 1);
            for (ecs::Entity parent : Parents) SetMoney(parent, 1);
            return;
        case Move::Orphan:
            // The parents stay in the world with their money but no longer count as parents.
            for (ecs::Entity parent : Parents)
                parent.At<NpcComponent>().Npc->FamilyRelationship = FamilyRelationshipType::None;
            return;
        case Move::UseUp:
            // Piano lessons are counted under their own id and under Instruments, so both are used
            // up whatever the entry is.
            for (const std::string& id : {reflect::NameOf(entry), std::string("Instruments")})
                for (int i = 0; i < 4; ++i) Visits::Track(id);
            return;
        case Move::Die:
            MyEntity.Put(DeathProcess{});
            break;
        case Move::NewLife:
            Game.NewLife();
            break;
        case Move::Wait:
            break;
        }
        // Reached by the moves that break instead of returning. Start must not come here, because
        // settling would let its video play to the end.
        Game.Settle();
    }
};

struct WaysOut : VisitFrame, testing::WithParamInterface<WayOut> {};

std::vector<WayOut> AllWaysOut() {
    using enum Move;
    using Nav = NavigationElementType;
    // The place of a move in the script matters: Broke, Orphan or UseUp before Tap means that the
    // offer finds things so, while LoseVideo after Tap takes the video away from an offer already
    // open. The rows marked true keep the price although the visit is not counted.
    return {
        {"Cancel", Nav::Gym, 30, {Tap, First}},
        {"CrossOnTheOffer", Nav::Gym, 30, {Tap, Cross}},
        {"EscOnTheOffer", Nav::Run, 30, {Tap, Esc}},
        {"NoMoney", Nav::Gym, 30, {Broke, Tap, Agree, Agree}},
        {"ParentsRefuse", Nav::Piano, 8, {Broke, Tap, Agree, Agree}},
        {"NoParents", Nav::SwimmingPool, 8, {Orphan, Tap, Agree, Agree}},
        {"CrossOnTheParentsYes", Nav::Gym, 12, {Tap, Agree, Cross}},
        {"EscOnTheParentsYes", Nav::Judo, 12, {Tap, Agree, Esc}},
        {"NoVideoAtTheGym", Nav::Gym, 30, {Tap, LoseVideo, Agree, Agree}},
        {"NoVideoForSinging", Nav::Vocal, 30, {Tap, LoseVideo, Agree, Cross}},
        {"NoVideoAfterTheParentsYes", Nav::Piano, 8, {Tap, Agree, LoseVideo, Agree, Cross}},
        {"NoVideoBeforeJudo", Nav::Judo, 30, {LoseVideo, Tap, Agree}},
        {"TooMuchSinging", Nav::Vocal, 30, {UseUp, Tap, Agree, First}},
        {"CrossOnTooMuch", Nav::Piano, 30, {UseUp, Tap, Agree, Cross}},
        {"EscOnTooManyCookies", Nav::FortuneCookie, 30, {UseUp, Tap, Agree, Esc}},
        {"GymBrokenOff", Nav::Gym, 12, {Tap, Agree, Start, BreakOff, Agree}},
        {"GoAgainBrokenOff", Nav::Gym, 30, {UseUp, Tap, Start, BreakOff, Agree}},
        {"SingingBrokenOff", Nav::Vocal, 30, {Tap, Start, BreakOff, Cross}},
        {"PianoBrokenOff", Nav::Piano, 30, {Tap, Start, BreakOff, Agree}, true},
        {"JudoBrokenOff", Nav::Judo, 30, {Tap, Start, BreakOff, Esc}, true},
        {"CookieBrokenOff", Nav::FortuneCookie, 30, {Tap, Start, BreakOff, Agree}, true},
        {"NoVideoForATicket", Nav::Lottery, 30, {Tap, LoseVideo, Agree, Agree}},
        {"TicketBrokenOff", Nav::Lottery, 30, {Tap, Start, BreakOff, Agree}, true},
        {"SalonWithoutMoney", Nav::Massage, 14, {Broke, Tap, Choose, Agree, Esc}},
        {"CruiseDeclined", Nav::Cruise, 30, {Tap, Choose, Agree, First, First}},
        {"CrossOnTheFare", Nav::Cruise, 30, {Tap, Choose, Agree, Cross}},
        {"HolidayPlannedAgain", Nav::Vacation, 30, {Broke, Tap, Choose, Agree, Agree, Agree, Choose, First}},
        {"DeathDuringTheVideo", Nav::Gym, 30, {Tap, Start, Die}},
        {"NewLifeDuringTheVideo", Nav::Piano, 30, {Tap, Start, NewLife}},
    };
}
INSTANTIATE_TEST_SUITE_P(Visit, WaysOut, testing::ValuesIn(AllWaysOut()), testing::PrintToStringParamName());

TEST_P(WaysOut, LeaveNoQueueAndNoMoneyLostOrMade) {
    const WayOut& way = GetParam();
    SetAge(*Me, way.Age);
    float before = 0;
    int visits = 0;
    for (Move move : way.Moves) {
        if (move == Move::Tap) {
            // Counting at the tap leaves out what earlier moves did to the accounts. After Broke
            // the family of three holds 1 each, so the visit is measured against 3 and not against
            // the money before.
            CountFamily();
            before = FamilyMoney();
            visits = Visits::OfLife(reflect::NameOf(way.Entry));
        }
        ASSERT_NO_FATAL_FAILURE(Make(move, way.Entry));
    }
    if (way.Moves.back() == Move::NewLife)
        while (Game.AnswerPopup()) Game.Settle(); // the birth
    EXPECT_TRUE(IsOver()) << Shown();
    // The margin of 1 asks for a real price and not a rounding difference; otherwise the sum may
    // differ by a cent at most.
    if (way.Spent)
        EXPECT_LT(FamilyMoney(), before - 1);
    else
        EXPECT_NEAR(FamilyMoney(), before, 0.01);
    // Holds for the rows that stay paid too: a video broken off is never a visit. Visits tracked
    // by UseUp are already in the number taken at the tap.
    EXPECT_EQ(Visits::OfLife(reflect::NameOf(way.Entry)), visits);
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

TEST_F(VisitFrame, ARefundIsSplitOverAllParents) {
    ASSERT_EQ(Parents.size(), 2u);
    SetAge(*Me, 8);
    // With nothing in the second account the first parent pays the whole price, so it can be read
    // from that account alone.
    SetMoney(Parents[1], 0);
    Tap(Nav::Piano);
    Answer();
    float price = 10000 - Money(Parents[0]);
    Escape();
    // The refund ignores who paid: of a price of 800 the parent who gave nothing would get 400.
    EXPECT_FLOAT_EQ(Money(Parents[1]), price / 2);
}

TEST_F(VisitFrame, AVisitSurvivesAYear) {
    // The year that passes below must not end the life by chance.
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    SetAge(*Me, 1); // nothing else happens to a baby; the lock is only the button's
    EventSystem::Send(Messages::NavigationPointClick{Entry(Nav::FortuneCookie)});
    Game.Settle();
    // The video is left running, so the year turns in the middle of the visit.
    Answer(-1, false);
    Model.NextIteration();
    Game.Settle();
    EXPECT_EQ(Me->AgeInYears(), 2);
    EXPECT_EQ(Visits::Today("FortuneCookie"), 1);
}

TEST_F(VisitFrame, AnInvitationsQueueEndsWhateverBecomesOfWhoAsked) {
    auto invite = [&](Nav type, const std::string& npcId) {
        PopupQueueManager& queues = PopupQueueManager::Instance();
        // The queue exists before the visit does. Its name travels with the posted event, so the
        // visit goes on in the same queue and has to end it.
        queues.CreateQueueIfNotExist("asked", PopupQueueOrder::NpcEvent);
        queues.AddPopup(
            "asked",
            ShowPopup(DefaultPopup{
                .ActionsSettings = {
                    {.Title = "Yes", .Action = [=, this] {
                         Model.World()->Post(CooperativeFromNpcEvent{type, npcId}).Put(PopupQueueComponent{"asked"});
                         Model.Send(HideCurrentPopup{});
                     }}}}));
        Game.Settle();
        Answer();
    };
    // No person has this id, so the visit cannot start, but the queue it was given must still end.
    invite(Nav::Cruise, "nobody");
    EXPECT_TRUE(IsOver());

    invite(Nav::Concert, Parents[0].At<NpcComponent>().Npc->Id);
    // The concert's offer stands in the queue of the invitation and not in a new one.
    EXPECT_EQ(PopupQueueManager::Instance().CurrentQueueId(), "asked");
    Choose({0});
    Answer(-1, false);
    // The companion disappears while the video runs; the queue has to end and the concert must not
    // count.
    Parents[0].Destroy();
    Game.Settle();
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Visits::Today("Concert"), 0);
}

TEST_F(VisitFrame, TheEndOfAStoryThatNobodyWaitsForIsNoTrip) {
    // No visit is under way, so these finished stories belong to nobody and must neither open a
    // popup nor count as a trip.
    for (auto theme : {ActionReferenceType::Vacation, ActionReferenceType::Concert, ActionReferenceType::Gym})
        Model.Send(StoryFinishEvent{.ActionReferenceType = theme});
    Game.Settle();
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Visits::Today("Vacation"), 0);
}

TEST_F(VisitFrame, AStoryIsCertainOnceAndThenComesEveryOtherTime) {
    int asked = 0;
    auto listener =
        ecs::Query<ecs::Inc<StoryActionReferenceRequest>>(*Model.World()).Listen([&](ecs::Entity) { ++asked; });
    // The first ride asks for a story even at 0.9. After that the draw decides: 0.9 again leaves
    // the sum at 1, and 0.5 raises it to 2.
    for (auto [draw, sum] : {std::pair{0.9f, 1}, {0.9f, 1}, {0.5f, 2}}) {
        Tap(Nav::Bike);
        DrawsAre(draw);
        Answer();
        EXPECT_TRUE(Tells("activities/Bike", "done"));
        Answer();
        EXPECT_EQ(asked, sum);
    }
    EXPECT_TRUE(IsOver());
}

/// How far a paid visit has come when the life is saved.
struct Interrupted : VisitFrame, testing::WithParamInterface<int> {};
// The range excludes its end, so the stages are 0 to 4, in the order in which the steps are listed
// below.
INSTANTIATE_TEST_SUITE_P(Visit, Interrupted, testing::Range(0, 5));

TEST_P(Interrupted, ANewStartFindsNoBillWithoutItsResult) {
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    SetAge(*Me, 12);
    CountFamily();
    std::vector<std::string> ids;
    // The people are remembered by id, because the next game builds its own entities.
    for (ecs::Entity entity : {MyEntity, Parents[0], Parents[1]})
        ids.push_back(entity.At<PersonComponent>().Person->Id);
    float before = FamilyMoney();
    // The offer, the parents' yes, the video, the story, the result.
    const std::vector<Move> moves{Move::Tap, Move::Agree, Move::Start, Move::Wait};
    // Stage n makes the moves 0 to n. Stage 4 has no move of its own: it makes all four and then
    // answers until the visit is counted.
    for (int step = 0; step <= std::min(GetParam(), 3); ++step) Make(moves[static_cast<std::size_t>(step)], Nav::Gym);
    while (GetParam() == 4 && Visits::Today("Gym") == 0) ASSERT_NO_FATAL_FAILURE(Answer(0));
    int visits = Visits::Today("Gym");
    float paid = before - FamilyMoney();
    // At stage 0 only the offer is open; from the parents' yes on the price has been taken.
    EXPECT_EQ(paid > 0, GetParam() > 0);
    engine::Single<ui::Stage>().Quit();

    // Starts from the same disk, so it finds the life as it was when the first game quit. From
    // here on the model is that of the new game.
    HeadlessGame next(2, Game.Disk());
    next.Settle();
    float after = 0;
    for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<Wallet>())
        if (std::ranges::count(ids, entity.At<PersonComponent>().Person->Id)) {
            after += Money(entity);
            EXPECT_TRUE(visits || Money(entity) == 10000) << "each has their own money back";
        }
    EXPECT_EQ(Visits::Today("Gym"), visits);
    // Either the visit is counted and its price stays paid, or it is not and the whole sum is
    // back.
    EXPECT_NEAR(after, visits ? before - paid : before, 0.01);
}

TEST_P(Interrupted, GoingBackInTimeFindsTheYearAsItWas) {
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    SetAge(*Me, 12);
    // The Judo visit and the licence belong to the year that is returned to, so they have to
    // survive the journey, unlike the gym visit of the year after.
    Visits::Track("Judo");
    Me->DrivingTestPass();
    Model.NextIteration();
    do Game.Settle();
    while (Game.AnswerPopup());
    // Stories are let in only after the popups of the new year are answered, so that the one met
    // below is the visit's.
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    const std::vector<Move> moves{Move::Tap, Move::Agree, Move::Start, Move::Wait};
    for (int step = 0; step <= std::min(GetParam(), 3); ++step) Make(moves[static_cast<std::size_t>(step)], Nav::Gym);
    while (GetParam() == 4 && Visits::Today("Gym") == 0) ASSERT_NO_FATAL_FAILURE(Answer(0));

    EventSystem::Send(Messages::TimeMachineUse(1));
    Game.Pass(6);
    // At most five popups are answered; if more keep coming, the next check fails and shows the
    // text.
    for (int left = 5; left > 0 && Game.AnswerPopup(); --left) Game.Settle();
    EXPECT_TRUE(IsOver()) << Shown();
    EXPECT_EQ(Model.GetCharacter()->AgeInYears(), 12);
    for (ecs::Entity npc : Model.GetAliveNpcEntities())
        if (npc.At<NpcComponent>().Npc->IsParent()) {
            EXPECT_EQ(Money(npc), 10000);
        }
    // Also true at stage 4, where the visit had been completed: it happened in the year that was
    // undone.
    EXPECT_EQ(Visits::OfLife("Gym"), 0);
    EXPECT_EQ(Visits::Today("Judo"), 1);
    EXPECT_TRUE(Model.GetCharacter()->HaveDrivingLicense);
}

TEST_F(VisitFrame, ACruiseThatIsQuitInItsStoryIsNeitherPaidNorCounted) {
    SettingsProvider::Get<CommonSettings>().DisableStories = false;
    for (Move move : {Move::Tap, Move::Choose, Move::Agree, Move::Agree}) Make(move, Nav::Cruise);
    // Makes sure that the fare was really taken, or the full account after the restart would prove
    // nothing.
    ASSERT_LT(Money(), 10000);
    engine::Single<ui::Stage>().Quit();

    HeadlessGame next(2, Game.Disk());
    next.Settle();
    EXPECT_EQ(Money(Vitora::Model::Instance().GetFirst<CharacterComponent>()), 10000);
    EXPECT_EQ(Visits::Today("Cruise"), 0);
}

TEST_F(VisitFrame, GoingBackInTimeFindsNoBillFromAVideoThatRanOverTheYear) {
    SetAge(*Me, 1);
    EventSystem::Send(Messages::NavigationPointClick{Entry(Nav::FortuneCookie)});
    Game.Settle();
    Answer(-1, false);
    ASSERT_LT(Money(), 10000);
    Model.NextIteration();
    // A short pass instead of settling, so that the year has turned but the video has not been
    // played to its end.
    Game.Pass(0.1);
    EventSystem::Send(Messages::TimeMachineUse(1));
    Game.Pass(6);
    EXPECT_EQ(Model.GetCharacter()->AgeInYears(), 1);
    EXPECT_EQ(Money(Model.GetFirst<CharacterComponent>()), 10000);
    EXPECT_EQ(Visits::OfLife("FortuneCookie"), 0);
}

} // namespace
