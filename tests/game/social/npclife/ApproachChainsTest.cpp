/*
 * Plays a table of scenarios in which a person's approach reaches the player as a chain of popups.
 * A row brings about a state, lists the owners of the popups to wait for with the answer to each,
 * and names the tie that must remain. The single parameterized test starts the row, walks its
 * steps, then answers whatever popups are left. Only after that does it compare the tie and check
 * that the queue is empty, the dark background is gone and another year can pass.
 */
#include "game/activities/common/ActivityEvents.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "support/Callers.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

using Bond = PersonalRelationshipType;
/// Beside the places of answers.
constexpr int Cross = -1, Escape = -2, SheDies = -3;

/// One way through one chain of popups.
struct Way {
    // Becomes part of the test's name, so it must be unique and hold nothing but letters, digits
    // and underscores, as GoogleTest demands.
    std::string Name;
    // Runs once before the first step and merely sets the approach going; waiting for the popups
    // is left to the test.
    std::function<void(Callers&)> Begin;
    /// Whose popups come, and what is answered. Those of other features in between get their first button.
    std::vector<std::pair<std::string, int>> Steps;
    // Compared after the leftover popups are answered too, so a late change of the tie also
    // counts.
    Bond Ends;
};

// GoogleTest finds this overload by its argument and prints the name; without it a failing row
// would be shown as raw bytes.
void PrintTo(const Way& way, std::ostream* out) { *out << way.Name; }

// Runs the happening while the player sits in a cell, checks that nothing is shown or queued, then
// gives the old occupation back. A row decides by its steps what follows: EnemyAfterPrison awaits
// the popup after the release, NoHarmInPrison awaits none.
void Behind(Callers& it, const std::function<void()>& happens) {
    auto cell = std::make_shared<AdultPrison>("cell");
    cell->SetSentenceTerm(WorldDate::MaxValue);
    const auto before = std::exchange(it.Me().CurrentOccupation, cell);
    happens();
    // Gives the game time to react; without it the checks below could pass just because nothing
    // had run yet.
    it.Pass(0.2);
    EXPECT_FALSE(it.Popup()) << it.Shown();
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    it.Me().CurrentOccupation = before;
}

// The table is built before a test body runs, so the helpers return callables and touch no game
// themselves. A new row has to do the same and keep its work inside Begin.
std::vector<Way> AllWays() {
    using enum NpcEventType;
    auto as = [](Bond tie, auto then) {
        return [=](Callers& it) {
            it.Is(tie);
            then(it);
        };
    };
    auto event = [&](Bond tie, NpcEventType type) { return as(tie, [type](Callers& it) { it.Starts(type); }); };
    auto leaves = [&](Bond tie) {
        return as(tie, [](Callers& it) { it.InQueue(BreakOff(*it.Model.World(), it.Model.GetCharacter(), it.Her)); });
    };
    auto hates = [&](Bond tie) {
        return as(tie, [](Callers& it) { it.InQueue(it.Model.World()->Post(EnemyRequestComponent{it.Her->Id})); });
    };
    auto asksOut = [](Callers& it) { it.HerEntity.Put(ReadyToAskOut{}); };
    // With 0 the engagement outlives a "not yet", as in WeddingLater. With 2 the same answer
    // brings BreakEngagement, as in WeddingNever.
    auto wedding = [](float chanceToBreak) {
        return [=](Callers& it) {
            it.Tuned<WeddingRequestSettings>()._chanceToBreak = chanceToBreak;
            it.WantsWedding();
        };
    };
    auto ex = [](float enemyChance) {
        return [=](Callers& it) {
            it.Events()._exBecameEnemyChance = enemyChance;
            it.ComesBack();
        };
    };
    // A higher plea is worse for the player: with 0 the answers 0 and 1 lead to forgiveness in
    // CaughtForgiven, with 400 the same answers lead to Break in CaughtPleaFails.
    auto caught = [](Bond tie, float leaves, float plea = 0) {
        return [=](Callers& it) {
            it.Events()._cheatingPreyChance = plea;
            it.FindsOut(tie, leaves);
        };
    };
    auto infected = [&](Bond tie, float leaves) {
        return as(tie, [=](Callers& it) {
            // Replaces the whole list of chances by one row, so that the given chance decides and
            // not the tuned content.
            it.Events()._infectionBreakOffChances = {{{-50, 50}, leaves}};
            it.Model.World()->Post(ScandalOfInfectionRequest{it.Me().Id, it.Her->Id}).Put(PopupQueueComponent{});
        });
    };
    // The settling comes before the age is set back to 30. Otherwise the request could be judged
    // when the player is an adult again, and rows such as NoMinorIsAskedOut would prove nothing.
    auto aged = [](int mine, auto then) {
        return [=](Callers& it) {
            it.SetAge(it.Me(), mine);
            then(it);
            it.Settle();
            it.SetAge(it.Me(), 30);
        };
    };
    // Changes the family relationship but not the tie, which is why NoExOfTheFamily still ends as
    // Ex.
    auto related = [](auto then) {
        return [=](Callers& it) {
            it.Her->FamilyRelationship = FamilyRelationshipType::StepSibling;
            then(it);
        };
    };
    auto invited = as(Bond::Friend, [](Callers& it) { it.Starts(CooperativeEvent); });
    const std::string Back = "ExEvent", Caught = "CheatingEvent", Invited = "CooperativeEvent", Date = "RomanticEvent";
    using enum PersonalRelationshipType;
    // EnemyFiancee reads like this: she is made Engaged and a request to become an enemy is
    // queued, the Enemy popup gets its first button, then BreakEngagement gets its first button,
    // and the tie must be Enemy. A row without steps claims that she shows no popup, since the
    // test fails on a leftover one with her face.
    std::vector<Way> ways{
        {"Enemy", hates(Friend), {{"Enemy", 0}}, Enemy},
        {"EnemyClosed", hates(Lover), {{"Enemy", Cross}}, Enemy},
        {"EnemyGirlfriend", hates(SignificantOther), {{"Enemy", 0}, {"Break", 0}}, Enemy},
        {"EnemyFiancee", hates(Engaged), {{"Enemy", 0}, {"BreakEngagement", 0}}, Enemy},
        {"EnemyWife", hates(Partner), {{"Enemy", 0}, {"Divorce", 0}}, Enemy},
        {"EnemyAfterPrison", [=](Callers& it) { Behind(it, [&] { hates(Friend)(it); }); }, {{"Enemy", 0}}, Enemy},
        {"Drifts", [](Callers& it) { it.Her->UnFriendYearsCount = 3; }, {{"Unfriend", Cross}}, Ex},
        {"UnfriendsAfterPrison",
         [](Callers& it) {
             // With 200 here the row ends at Enemy, while Drifts, which leaves this setting alone,
             // ends at Ex.
             it.Tuned<UnfriendRequestSettings>()._defaultEnemyChance = 200;
             Behind(it, [&] { it.Requests<UnfriendRequest>(); });
         },
         {{"Unfriend", 0}},
         Enemy},
        {"AskedOutYes", asksOut, {{"AskOut", 1}, {"AskOut", 0}}, SignificantOther},
        {"AskedOutNo", asksOut, {{"AskOut", 0}, {"AskOut", 0}}, Friend},
        {"AskedOutClosed", asksOut, {{"AskOut", Cross}}, Friend},
        {"AskedOutByTheDead", asksOut, {{"AskOut", SheDies}, {"AskOut", 1}}, Friend},
        {"NoMinorIsAskedOut", aged(17, asksOut), {}, Friend},
        {"NoRelativeAsksOut", related(asksOut), {}, Friend},
        {"BreaksUp", leaves(SignificantOther), {{"Break", 0}}, Ex},
        {"LoverCools", as(Lover, [](Callers& it) { it.Requests<BreakRequest>(); }), {{"Break", 0}}, Lover},
        {"NoMinorIsLeft", aged(17, [](Callers& it) { it.InQueue(it.Requests<BreakRequest>()); }), {}, Friend},
        {"EngagementEndsOnce",
         [=](Callers& it) {
             // Two requests end the same engagement, one in the queue and one beside it. A single
             // popup may come, and the tie may fall one step to SignificantOther, not two to Ex.
             leaves(Engaged)(it);
             it.Requests<BreakEngagementRequest>();
         },
         {{"BreakEngagement", 0}},
         SignificantOther},
        {"Divorces", leaves(Partner), {{"Divorce", 0}}, Ex},
        {"DivorcedByTheDead", leaves(Partner), {{"Divorce", SheDies}, {"Divorce", 0}}, Ex},
        {"LovingWifeStays",
         [=](Callers& it) {
             // The row Divorces makes the same request without these feelings and ends at Ex; here
             // it has to lapse without a popup.
             it.Feels(80, 50);
             leaves(Partner)(it);
         },
         {},
         Partner},
        {"ProposalYes", &Callers::Proposes, {{"Engagement", 1}}, Engaged},
        {"ProposalNo", &Callers::Proposes, {{"Engagement", 0}}, SignificantOther},
        {"Wedding", wedding(0), {{"Wedding", 1}, {"Wedding", 2}, {"Wedding", 0}}, Partner},
        {"WeddingLater", wedding(0), {{"Wedding", 0}}, Engaged},
        {"WeddingNever", wedding(2), {{"Wedding", 0}, {"BreakEngagement", 0}}, SignificantOther},
        {"WeddingOfTheDead", wedding(0), {{"Wedding", 1}, {"Wedding", SheDies}, {"Wedding", 0}}, Engaged},
        {"Attack", event(Enemy, FightEvent), {{"FightEvent", 0}}, Enemy},
        {"AttackClosed", event(Enemy, FightEvent), {{"FightEvent", Cross}}, Enemy},
        {"NoAdultAttacksAChild", aged(12, event(Enemy, FightEvent)), {}, Enemy},
        {"Harm", event(Enemy, HarmEvent), {{"HarmEvent", 0}}, Enemy},
        {"NoHarmInPrison", [=](Callers& it) { Behind(it, [&] { event(Enemy, HarmEvent)(it); }); }, {}, Enemy},
        {"InvitedYes", invited, {{Invited, 1}}, Friend},
        {"InvitedNo", invited, {{Invited, 0}, {Invited, 0}}, Friend},
        {"InvitedClosed", invited, {{Invited, Cross}}, Friend},
        {"InvitedByTheDead", invited, {{Invited, SheDies}, {Invited, 1}}, Friend},
        {"InvitedToNothing",
         [](Callers& it) {
             // An invitation to Achieve has to leave the queue without a popup and without
             // touching the tie.
             it.InQueue(it.Model.World()->Post(CooperativeFromNpcEvent{NavigationElementType::Achieve, it.Her->Id}));
         },
         {},
         Friend},
        {"DateWithoutStory", event(Friend, RomanticEvent), {{Date, 0}}, Friend},
        {"DateClosed", event(Friend, RomanticEvent), {{Date, Cross}}, Friend},
        {"DateWithTheDead", event(Friend, RomanticEvent), {{Date, SheDies}, {Date, 0}}, Friend},
        {"NoDateForAChild", aged(12, event(Friend, RomanticEvent)), {}, Friend},
        {"NoDateWithARelative", related(event(Friend, RomanticEvent)), {}, Friend},
        {"ExIgnored", ex(0), {{Back, 0}, {Back, 0}}, Ex},
        {"ExClosed", ex(0), {{Back, Cross}}, Ex},
        {"ExMeetingClosed", ex(0), {{Back, 1}, {Back, Cross}}, Ex},
        {"ExNightClosed", ex(0), {{Back, 1}, {Back, 0}, {Back, Cross}}, Ex},
        {"ExNight", ex(0), {{Back, 1}, {Back, 0}, {Back, 0}, {Back, 0}}, Lover},
        {"ExNightUnprotected", ex(0), {{Back, 1}, {Back, 0}, {Back, 1}, {Back, 0}}, Lover},
        {"ExTaunted", ex(0), {{Back, 1}, {Back, 1}, {Back, 0}}, Ex},
        {"ExTauntedTooMuch", ex(2), {{Back, 1}, {Back, 1}, {Back, 0}, {"Enemy", 0}}, Enemy},
        {"ExWalk", ex(0), {{Back, 1}, {Back, 2}, {Back, 0}}, Ex},
        {"ExDate", ex(0), {{Back, 1}, {Back, 3}, {Back, 0}}, Ex},
        {"NoExOfTheFamily", related(ex(0)), {}, Ex},
        {"ExFriendStaysAway", event(Ex, ExEvent), {}, Ex},
        {"CaughtAndKept", caught(Partner, 0), {{Caught, 0}}, Partner},
        {"CaughtClosed", caught(Partner, 2), {{Caught, Cross}}, Partner},
        {"CaughtLetGo", caught(Partner, 2), {{Caught, 0}, {Caught, 0}, {Caught, 0}, {"Divorce", 0}}, Ex},
        {"CaughtForgiven", caught(Engaged, 2), {{Caught, 0}, {Caught, 1}, {Caught, 0}}, Engaged},
        {"CaughtPleaFails", caught(SignificantOther, 2, 400), {{Caught, 0}, {Caught, 1}, {"Break", 0}}, Ex},
        {"CaughtAgain",
         [=](Callers& it) {
             // A promise is already on record, so the chance of 0 that keeps the partner in
             // CaughtAndKept does not save the tie here: Enemy and Break follow.
             it.MyEntity().Put(PromiseComponent{"somebody"});
             caught(SignificantOther, 0)(it);
         },
         {{Caught, 0}, {"Enemy", 0}, {"Break", 0}},
         Enemy},
        {"InfectedStays", infected(Partner, 0), {{"Infection", 0}}, Partner},
        {"InfectedClosed", infected(Partner, 2), {{"Infection", Cross}}, Partner},
        {"InfectedLeaves", infected(Engaged, 2), {{"Infection", 0}, {"BreakEngagement", 0}}, SignificantOther},
        {"InfectedLoverSaysNothing", infected(Lover, 2), {}, Lover}};
    // Walks over a copy, because push_back on the vector being walked would invalidate the loop's
    // iterators.
    for (Way way : std::vector(ways))
        if (!way.Steps.empty() && way.Steps.back().second == Cross) {
            // ExClosed, whose last answer is the cross, gets a twin ExClosedByKey that presses the
            // dismiss key instead. The suffix keeps the names unique.
            way.Name += "ByKey";
            way.Steps.back().second = Escape;
            ways.push_back(way);
        }
    return ways;
}

// The game comes in as the second base, so GoogleTest builds a new one for each row.
struct ApproachChains : testing::TestWithParam<Way>, Callers {};

TEST_P(ApproachChains, EndWithNoQueueLeft) {
    const Way& way = GetParam();
    way.Begin(*this);
    for (const auto& [owner, answer] : way.Steps) {
        // Stops the row at once, since further answers would go to the wrong popup.
        ASSERT_TRUE(Await(owner)) << owner << ": " << Standing();
        // Catches placeholders left unfilled. The first percent sign or brace must be a percent
        // sign at the end of a line, or there must be neither. "Chance 50%" before a line break
        // gives 9 on both sides and passes; "Hi {0}" gives 3 against not found and fails.
        EXPECT_EQ(WordsOf(*Popup()).find_first_of("%{"), WordsOf(*Popup()).find("%\n")) << WordsOf(*Popup());
        // She dies with her popup still open. A following step, as in AskedOutByTheDead, awaits a
        // popup of the same owner and answers it.
        if (answer == SheDies)
            Death::Kill(HerEntity, DeathType::Old);
        else if (answer < 0)
            ASSERT_TRUE(answer == Cross ? Popup()->FindOf<CloseButton>()->Press() : Press("dismiss"));
        else
            Reply({static_cast<std::size_t>(answer)});
    }
    Settle();
    // Clears what other features have shown meanwhile. The limit of 20 keeps an endless row of
    // popups from hanging the test.
    for (int tries = 0; tries < 20 && Popup(); ++tries) {
        const auto* face = Popup()->Shows<NpcRequestPopup>();
        // The pointer is null for popups of another kind, and those are allowed here.
        EXPECT_FALSE(face && face->Person == Her) << "one more: " << WordsOf(*Popup());
        AnswerPopup();
        Settle();
    }
    EXPECT_EQ(HerTie(), way.Ends);
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_FALSE(PopupViewManager::Instance().DarkBackOpened());
    EXPECT_TRUE(AgeUp()) << Standing();
    EXPECT_EQ(Faults(), std::vector<std::string>());
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}
INSTANTIATE_TEST_SUITE_P(NpcLife, ApproachChains, testing::ValuesIn(AllWays()),
                         [](const auto& row) { return row.param.Name; });

} // namespace
