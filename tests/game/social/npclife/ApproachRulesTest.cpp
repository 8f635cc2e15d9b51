/*
 * Checks the rules by which people around the player become friends or enemies, propose, marry,
 * leave, invite and give presents. Most tests share a fixture with a running game: they set a tie
 * and feelings, force the chances through settings or fixed draws, let time pass, and then look at
 * the popup, the tie, the money or the belongings. Where one game is not enough, tests build their
 * own, with several seeds or with a second game started from the first one's disk. The last two
 * need no life at all and look at settings and texts.
 */
#include "game/activities/night/Night.h"
#include "game/core/ContentCheck.h"
#include "game/crime/deeds/Murder.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/economy/market/AssetPopup.h"
#include "game/life/people/DeadNpcSettings.h"
#include "game/model/assets/AssetItem.h"
#include "game/model/assets/Belongings.h"
#include "game/save/SaveEvents.h"
#include "game/services/ServerConfig.h"
#include "game/social/GiftSettings.h"
#include "game/social/RelationComponents.h"
#include "game/social/requests/BlockEngagementEvent.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "support/Callers.h"
#include "support/samples/ShownStory.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

// The game comes in as the second base, so settings of the life made in one test start anew in the
// next.
struct NpcLifeRules : testing::Test, Callers {
    // Runs after each test of this fixture, also when an ASSERT has left the body early. Tests
    // written with plain TEST do not get these two checks.
    void TearDown() override {
        EXPECT_EQ(Faults(), std::vector<std::string>());
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
    }
    Belongings::List Mine(AssetItemType kind) const { return Belongings::Of(*Model.World(), Me().Id, kind); }
    /// Whether the next year brings it. All its popups are answered.
    bool YearBrings(const std::string& owner) {
        // A full year goes by even when the answer is no. Tests that call this several times must
        // count those years, as ParentsGiveOneCarForATest does.
        PassYear();
        // Has to be read before the popups are closed, as there would be nothing left to find.
        const bool comes = Await(owner);
        ClosePopups();
        return comes;
    }
    void HitHer() {
        Open();
        Do(Nav::FightInteraction);
        Reply({1});
        // The first entry is taken in each dropdown, which keeps the blow the same from run to
        // run.
        Popup()->Each<ui::Dropdown>([](ui::Dropdown& dropdown) { dropdown.Choose(0); });
        Reply({0});
    }
    // Gives her the job of a parent who has simple work. The object is shared, so the new salary
    // is the parent's too. If both parents work, the later one's job stays with her; if none does,
    // her occupation is left as it was.
    void SheEarns(float salary) {
        for (ecs::Entity parent : Relatives(FamilyRelationshipType::Parent))
            if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(NpcOf(parent)->CurrentOccupation)) {
                job->Salary = salary;
                Her->CurrentOccupation = job;
            }
        HerEntity.Remove<SimulatableNpcComponent>(); // she keeps it
        // JewelsAreForAdultsAndPresentsFitTheAge makes the player 14 and still awaits a present.
        Tuned<NpcGiftSettings>()._minCharacterAge = 14;
    }
};

TEST_F(NpcLifeRules, AFallMakesAnEnemyByTheTable) {
    // Chance is the highest percent drawn that still makes an enemy, and -1 means that no draw
    // does. The rows sit on the edges: a relationship of 10 with kindness 30 gives 20, while 10.5
    // gives 10.
    const struct {
        float Relationship, Kindness;
        int Chance;
    } rows[] = {{10, 30, 20},  {10, 0, 40},   {10, -30, 60},    {10.5f, 30, 10},
                {20, -29, 30}, {20, -50, 40}, {20.5f, -40, -1}, {5, 30.5f, -1}};
    // Tries the last draw that wins and the first that loses. For a chance of 20 these are 20,
    // which makes an enemy, and 21, which does not. For -1 both come out as 0, and 0 is above -1,
    // so she must not turn.
    for (const auto& row : rows)
        for (int draw : {std::max(row.Chance, 0), row.Chance + 1}) {
            Is(Tie::None);
            Set(*Her, ParameterType::Kindness, row.Kindness);
            // Putting the relationship in place is a change as well, so it gets a draw too high to
            // make an enemy.
            DrawsAre(0.999f);
            Set(*Her, ParameterType::Relationship, row.Relationship);
            Set(Me(), ParameterType::Karma, 50);
            // The half puts the draw in the middle of its percent, so rounding cannot move it over
            // an edge: 20 becomes 0.205.
            DrawsAre((static_cast<float>(draw) + 0.5f) / 100);
            Set(*Her, ParameterType::Relationship, row.Relationship); // no change is a fall too
            const bool enemy = draw <= row.Chance;
            EXPECT_EQ(HerTie() == Tie::Enemy, enemy) << row.Relationship << " " << row.Kindness << " " << draw;
            // A new enemy costs ten karma. Karma was set to 50 after the first change, so the
            // second one alone can have taken it.
            EXPECT_EQ(Get(Me(), ParameterType::Karma), enemy ? 40 : 50);
        }
}

TEST_F(NpcLifeRules, ARiseMakesPeaceByTheTable) {
    // Holds a relationship, a draw in percent and whether peace follows. Below 30 not even a draw
    // of 0 helps. At 39 a draw of 31 still fails, while at 100 the limit lies between 65 and 66.
    for (const auto& [relationship, draw, peace] : std::vector<std::tuple<float, int, bool>>{
             {29.9f, 0, false}, {30, 30, true}, {39, 31, false}, {50, 40, true}, {100, 65, true}, {100, 66, false}}) {
        Is(Tie::Enemy);
        // Starts from the bottom, so that the next change is a rise in every row.
        Set(*Her, ParameterType::Relationship, 0);
        DrawsAre((static_cast<float>(draw) + 0.5f) / 100);
        Set(*Her, ParameterType::Relationship, relationship);
        EXPECT_EQ(Her->IsFriend(), peace) << relationship << " " << draw;
    }
}

// The count of years is set once. After she is won back the old count must not bring a second
// farewell, but a fall to 29.9 must, without the test touching the count again.
TEST_F(NpcLifeRules, AFriendWhoIsWonBackStays) {
    Her->UnFriendYearsCount = 3;
    ASSERT_TRUE(Await("Unfriend"));
    ClosePopups();
    Is(Tie::Friend);
    EXPECT_FALSE(Await("Unfriend"));
    Feels(29.9f, 50);
    EXPECT_TRUE(Await("Unfriend"));
}

// Whether a classmate asks depends on the seed, so games are started until two have asked. The
// first gets a yes and the second a no, which covers both answers.
TEST(NpcLifeSchool, AClassmateAsksToBeFriends) {
    int asked = 0;
    for (std::uint64_t seed = 1; seed < 30 && asked < 2; ++seed) {
        HeadlessGame game(seed);
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        game.NewLife();
        const auto me = Vitora::Model::Instance().GetCharacter();
        // Years pass until the player has an occupation.
        for (; !me->CurrentOccupation; game.Settle()) ASSERT_TRUE(game.AgeUp());
        // Other popups are answered on the way to the one sought. If none is left, this seed
        // brought no request and the next one is tried.
        for (game.Settle(); Romance::Popup() && Romance::Popup()->OwnerId != "Befriend"; game.Settle())
            ASSERT_TRUE(game.AnswerPopup());
        if (!Romance::Popup()) continue;
        // Copied, because the answer replaces the popup while its words and its person are needed
        // afterwards.
        const NpcRequestPopup request = *Romance::Popup()->Shows<NpcRequestPopup>();
        const auto& asker = dynamic_cast<const Npc&>(*request.Person);
        EXPECT_TRUE(asker.IsClassmate(*me));
        const bool yes = asked++ == 0;
        Romance::Answers().at(yes ? 0 : 1)->Press();
        game.Settle();
        EXPECT_EQ(asker.IsFriend(), yes);
        const LocalizedText file = SettingsProvider::Get<BeFriendRequestSettings>()._localizedText;
        const auto& requests = LocalizationProvider::GetAll(file, "request");
        // Request and result lists run in parallel: the third way of asking must be followed by
        // the third result. A text that is not in the list gives the list's size, and at() below
        // throws.
        const auto scene = static_cast<std::size_t>(std::ranges::find(requests, request.BubbleText) - requests.begin());
        EXPECT_EQ(
            Romance::Shown(),
            TextEnriching::EnrichText(
                LocalizationProvider::GetAll(file, yes ? "result/positive" : "result/negative").at(scene), asker));
        game.AnswerPopup();
        game.Settle();
        EXPECT_TRUE(game.AgeUp());
    }
    // Fails too when seeds 1 to 29 bring fewer than two requests.
    EXPECT_EQ(asked, 2);
}

TEST_F(NpcLifeRules, OnlyTheSingleAreAskedOut) {
    HerEntity.Put(SimulatableNpcComponent{});
    Me().Sexuality = Sexuality::Straight;
    Tuned<AskOutRequestSettings>()._sympathyThreshold = 40;
    Tuned<AskOutRequestSettings>()._chanceMin = 100;
    // A second person holds the tie of SignificantOther, and that alone must keep the first from
    // asking, as her chance is already forced up.
    ecs::Entity other = Meet(Tie::SignificantOther);
    other.Put(SimulatableNpcComponent{});
    EXPECT_FALSE(YearBrings("AskOut"));
    NpcOf(other)->SetPersonalRelationship(Tie::Ex);
    // 45 is still above the threshold of 40, so the former partner could ask as well; the 60 of
    // the other has to win.
    Set(*NpcOf(other), ParameterType::Sympathy, 45);
    Feels(60, 60);
    PassYear();
    ASSERT_TRUE(Await("AskOut"));
    EXPECT_EQ(Popup()->Shows<NpcRequestPopup>()->Person, Her);
    EXPECT_EQ(Model.GetFirst<CivilProcedureComponents>().At<CivilProcedureComponents>().Info.DefendantId, Her->Id);
    Reply({1});
    // She stood at 60 before the year, so the yes must be worth about twenty points.
    EXPECT_GE(Get(*Her, ParameterType::Sympathy), 79);
    EXPECT_EQ(Her->FlirtProgress.AskOutResult, 1);

    // Of who is drawn to both a man asks next, whatever woman is there.
    Me().Sexuality = Sexuality::Bisexual;
    Npc& man = *NpcOf(other);
    man.Gender = Genders::Male;
    man.Sexuality = Sexuality::Bisexual;
    ClosePopups();
    Set(man, ParameterType::Relationship, 60);
    Set(man, ParameterType::Sympathy, 60);
    PassYear();
    ASSERT_TRUE(Await("AskOut"));
    EXPECT_EQ(Popup()->Shows<NpcRequestPopup>()->Person, NpcOf(other));
}

TEST_F(NpcLifeRules, AChangeOfSexualityEndsEachTieInItsOwnWay) {
    // The limit lies at 60: a SignificantOther at 60 stays and one at 59 leaves. An engagement
    // ends even at 90, but falls back to SignificantOther instead of Ex, and a friend is not
    // affected at 59.
    const struct {
        Tie Before;
        float Relationship;
        const char* Owner;
        Tie After;
    } rows[] = {{Tie::Friend, 59, "", Tie::Friend},
                {Tie::SignificantOther, 60, "", Tie::SignificantOther},
                {Tie::SignificantOther, 59, "Break", Tie::Ex},
                {Tie::Engaged, 90, "BreakEngagement", Tie::SignificantOther},
                {Tie::Partner, 80, "", Tie::Partner},
                {Tie::Partner, 59, "Divorce", Tie::Ex}};
    Me().Sexuality = Sexuality::Homosexual;
    for (const auto& row : rows) {
        Is(row.Before);
        Feels(row.Relationship, 70);
        // This component, not the changed field, sets off the handling, so it is put anew for each
        // row.
        MyEntity().Put(CharacterSexualChanging{});
        Settle();
        EXPECT_EQ(Popup() ? Popup()->OwnerId : "", row.Owner) << reflect::NameOf(row.Before);
        if (Popup()) Reply({0});
        EXPECT_FALSE(Popup());
        EXPECT_EQ(HerTie(), row.After);
    }
}

TEST_F(NpcLifeRules, EachListOfChancesIsReadByItsOwnRule) {
    // A chance of 2 always wins, one of -1 never.
    Is(Tie::SignificantOther);
    Feels(70, 40);
    // The numbers are upper bounds. At 40 both rows hold, and the later one with -1 decides. At 41
    // just the row of 70 is left, and its 2 brings the break.
    Tuned<BreakRequestSettings>()._chanceToTry = {{70, 2}, {40, -1}};
    EXPECT_FALSE(YearBrings("Break")) << "the later row holds, and its value belongs to it";
    Feels(70, 41);
    EXPECT_TRUE(YearBrings("Break"));

    Is(Tie::Engaged);
    Tuned<BreakEngagementRequestSettings>()._chanceItems = {{0, 2}};
    EXPECT_FALSE(YearBrings("BreakEngagement")) << "the row must be above the conformity";
    Feels(70, 70);
    // Both requests are now sure to win, so only the order between them can keep the wedding away.
    Tuned<BreakEngagementRequestSettings>()._chanceItems = {{1, 2}};
    Tuned<WeddingRequestSettings>()._chanceItems = {{0, 2}};
    // Otherwise the rows set above could also end the tie of SignificantOther that the broken
    // engagement leaves behind.
    Tuned<BreakRequestSettings>()._chanceToTry.clear();
    EXPECT_FALSE(YearBrings("Wedding")) << "who breaks off does not ask in the same year";
    EXPECT_EQ(HerTie(), Tie::SignificantOther);

    Is(Tie::Partner);
    Feels(70, 50);
    Tuned<DivorceRequestSettings>()._chanceItems = {{50, 2}};
    EXPECT_FALSE(YearBrings("Divorce"));
    // Both rows hold at these feelings. Here the 2 beats the -1 although it comes first, whereas
    // in the list of BreakRequest the later row would rule.
    Tuned<DivorceRequestSettings>()._chanceItems = {{60, 2}, {55, -1}};
    EXPECT_TRUE(YearBrings("Divorce")) << "the highest chance holds";
}

TEST_F(NpcLifeRules, AProposalComesWithARing) {
    for (float money : {0.f, 1e6f}) {
        Proposes();
        ASSERT_TRUE(Await("Engagement"));
        // Set with the question already open, so what she can pay is judged at the moment of the
        // answer.
        SetMoney(HerEntity, money);
        Reply({1});
        ClosePopups();
        const auto rings = Mine(AssetItemType::Jewelry);
        ASSERT_EQ(rings.size(), 1u);
        const auto& ring = *rings[0]->As<JewelryAsset>();
        EXPECT_EQ(ring.Type, JewelryAssetType::Ring);
        // Without money the ring is the default one and costs nothing. With a million it must be
        // another, and the next check expects its estimated value to be gone from her purse.
        EXPECT_EQ(ring.PresetGuid == Tuned<JewelrySettings>().DefaultWeddingRing.Guid, money == 0);
        EXPECT_FLOAT_EQ(Money(HerEntity), money == 0 ? 0 : money - ring.EstimatedValue);
        EXPECT_EQ(Me().WeddingWorldDate, WorldDateModule::CurrentDate());
        // The ring is taken away, so the next round again finds exactly one.
        Ownership::Release(*Model.World(), rings[0]);
    }
}

TEST_F(NpcLifeRules, WhoWasCaughtGetsNoProposalForOneYear) {
    FindsOut(Tie::SignificantOther, 0);
    ASSERT_TRUE(Await("CheatingEvent"));
    EXPECT_LE(Get(*Her, ParameterType::Relationship), 45);
    ClosePopups();
    // The first proposal is held back and the second comes. Feelings go back to 90 each time, so
    // cooled feelings after the discovery cannot be what holds it back.
    for (bool proposes : {false, true}) {
        Feels(90, 90);
        Proposes();
        EXPECT_EQ(Await("Engagement"), proposes);
    }
}

TEST_F(NpcLifeRules, WhoForgivesIsNoEnemyInTheSameMoment) {
    Events()._cheatingPreyChance = 0;
    FindsOut(Tie::SignificantOther, 2);
    ASSERT_TRUE(Await("CheatingEvent"));
    Reply({0});
    ASSERT_TRUE(Await("CheatingEvent"));
    // Prepares the worst case. The high draw lets her reach 15 without turning, then a draw of 0
    // would make an enemy at the next fall. The reply does lower the relationship, yet the tie has
    // to stay.
    Set(*Her, ParameterType::Kindness, -40);
    DrawsAre(0.999f);
    Set(*Her, ParameterType::Relationship, 15);
    DrawsAre(0);
    Reply({1});
    EXPECT_EQ(HerTie(), Tie::SignificantOther);
    EXPECT_LT(Get(*Her, ParameterType::Relationship), 15);
}

TEST_F(NpcLifeRules, ADivorceHalvesOnceAndEndsWithTheName) {
    Is(Tie::Partner);
    Me().LastName = "Lind";
    SetMoney(HerEntity, 0);
    // One request waits in the queue and another is made beside it. Of 5000 each side must hold
    // 2500; a second halving would leave the player 1250.
    InQueue(Requests<DivorceRequest>());
    Requests<DivorceRequest>();
    ASSERT_TRUE(Await("Divorce"));
    EXPECT_EQ(Money(MyEntity()), 2500);
    EXPECT_EQ(Money(HerEntity), 2500);
    EXPECT_EQ(Get(*Her, ParameterType::Relationship), 45);
    EXPECT_EQ(Get(*Her, ParameterType::Sympathy), 35);
    // The first answer is for the news itself, the second gives up the married name, which turns
    // Lind back into Hart.
    Reply({0, 1});
    EXPECT_EQ(Me().LastName, "Hart");
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
}

TEST_F(NpcLifeRules, WhoLeavesHasLeftWhenItIsTold) {
    Is(Tie::SignificantOther);
    Requests<BreakRequest>();
    ASSERT_TRUE(Await("Break"));
    // Looked at while the popup is still unanswered: the tie falls before the news is told.
    // HoldNoHalfOfADivorceOrAWedding needs the same order for a game that is closed at this point.
    EXPECT_EQ(HerTie(), Tie::Ex);
}

// Four causes are each tried on a wife and on a girlfriend. Just the posted hate brings a notice,
// a loss of sympathy and, for the wife, a division of the money; the others change the tie without
// a word.
TEST_F(NpcLifeRules, BlowsAndNightsCostTheTieAndOnlyHateDividesTheMoney) {
    const struct {
        const char* What;
        std::function<void()> End;
        Tie Ends;
    } ends[] = {{"a fight", [&] { HitHer(); }, Tie::Enemy},
                {"a night with another",
                 [&] {
                     Night::Offend(*Her, {-5, -5}, 200);
                 },
                 Tie::Ex},
                {"an attempt on her life",
                 [&] {
                     // Static, because the request holds a pointer to these settings and may be
                     // handled after the lambda has returned. The chance of -1 makes the attempt
                     // fail, and 200 makes her an enemy for it.
                     static MurderSettings fails;
                     fails.EnemyChance = 200;
                     HerEntity.Put(MurderRequest{.MurderVariant = {.Chance = -1}, .Settings = &fails});
                 },
                 Tie::Enemy},
                {"hate", [&] { Model.World()->Post(EnemyRequestComponent{Her->Id}); }, Tie::Enemy}};
    // Counts the broken marriages on record with her. The record grows from row to row, so each
    // row compares with a number taken before its own end, plus one if she was the wife.
    const auto broken = [&] {
        return std::ranges::count_if(Model.GetTracker()->EventsWithNpc(Her->Id), [](const auto& event) {
            return event.Has({TrackPairKey::LifeEventType, LifeEventType::MarriageBrokeUp});
        });
    };
    for (const auto& [what, end, tie] : ends)
        for (const auto& [before, notice] : {std::pair{Tie::Partner, "Divorce"}, {Tie::SignificantOther, "Break"}}) {
            SCOPED_TRACE(what + (" and " + reflect::NameOf(before)));
            Is(before);
            Feels(70, 90);
            Me().LastName = "Lind";
            SetMoney(MyEntity(), 4000);
            SetMoney(HerEntity, 0);
            const auto marriages = broken() + (before == Tie::Partner);
            end();
            const bool leaves = what == std::string("hate");
            EXPECT_EQ(Await(notice), leaves);
            // A wife who leaves in hate takes half of 4000, so both hold 2000. In the other rows
            // she keeps 0.
            const float share = leaves && before == Tie::Partner ? 2000 : 0;
            EXPECT_EQ(Money(MyEntity()), 4000 - share);
            EXPECT_EQ(Money(HerEntity), share);
            if (share > 0) {
                Reply({0, 1});
                EXPECT_EQ(Me().LastName, "Hart");
            }
            ClosePopups();
            EXPECT_EQ(HerTie(), tie);
            EXPECT_EQ(Get(*Her, ParameterType::Sympathy) < 90, leaves);
            EXPECT_EQ(broken(), marriages);
            EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
        }
}

// In the test above a blow at 70 brings no divorce. Here she stands at 15 with a kindness of -40,
// so with a draw of 0 the fall itself turns her into an enemy, and the 5000 are halved.
TEST_F(NpcLifeRules, ASpouseWhoHatesMeForABlowLeavesWithHalfOfTheMoney) {
    Is(Tie::Partner);
    Set(*Her, ParameterType::Relationship, 15);
    Set(*Her, ParameterType::Kindness, -40);
    DrawsAre(0);
    HitHer();
    ASSERT_TRUE(Await("Divorce"));
    EXPECT_EQ(Money(MyEntity()), 2500);
    EXPECT_EQ(HerTie(), Tie::Enemy);
}

TEST_F(NpcLifeRules, TwoMayProposeAndBothMayMarryMe) {
    Npc& other = *NpcOf(Meet(Tie::SignificantOther));
    Set(other, ParameterType::Relationship, 90);
    Feels(90, 90);
    Proposes();
    ASSERT_TRUE(Await("Engagement"));
    Reply({1});
    // The other person asks too, although the player has just said yes to the first.
    ASSERT_TRUE(Await("Engagement"));
    Reply({1});
    EXPECT_TRUE(HerTie() == Tie::Engaged && other.PersonalRelationship() == Tie::Engaged);
    ClosePopups();

    other.SetPersonalRelationship(Tie::Partner);
    Open();
    // The wedding must stay open to the player although the other person is already a partner.
    EXPECT_TRUE(Do(Nav::WeddingInteraction));
    Reply({0});
    WantsWedding();
    ASSERT_TRUE(Await("Wedding"));
    Reply({1, 0});
    EXPECT_TRUE(HerTie() == Tie::Partner && other.PersonalRelationship() == Tie::Partner);
}

TEST_F(NpcLifeRules, WhoIsToldNotYetAnswersThat) {
    Tuned<WeddingRequestSettings>()._chanceToBreak = 2;
    WantsWedding();
    ASSERT_TRUE(Await("Wedding"));
    Reply({0});
    ASSERT_TRUE(Await("BreakEngagement"));
    // The words must come from the list for a refused wedding, which ties the break to the "not
    // yet" just given.
    const auto& answers = LocalizationProvider::GetAll(Tuned<BreakEngagementRequestSettings>()._text, "refused/bubble");
    EXPECT_TRUE(std::ranges::count(answers, Popup()->Shows<NpcRequestPopup>()->BubbleText)) << Shown();
}

TEST_F(NpcLifeRules, TheDyingAreAskedNothingAndAreToldWhatHasHappened) {
    for (bool dying : {false, true}) {
        Is(Tie::SignificantOther);
        // An open story makes the invitation and the break wait behind it, so the death below
        // strikes while they are still in the queue.
        Model.World()->Post(ShowPopup(DefaultPopup{.HeaderText = "A story"}));
        Settle();
        ASSERT_EQ(Popup()->Shows<DefaultPopup>()->HeaderText, "A story");
        Starts(NpcEventType::CooperativeEvent);
        if (dying) Requests<BreakRequest>();
        Settle();
        if (dying) Death::Kill(MyEntity(), DeathType::Old);
        std::set<std::string> owners;
        for (int tries = 0; tries < 5 && Popup(); ++tries) {
            AnswerPopup();
            Settle();
            // The story itself is not collected, since the owner is read after an answer. What
            // follows shows which waiting popups outlived the death: the news of the break must,
            // the invitation must not.
            if (Popup()) owners.insert(Popup()->OwnerId);
        }
        EXPECT_EQ(owners.contains("Break"), dying);
        EXPECT_EQ(owners.contains("CooperativeEvent"), !dying);
    }
}

TEST_F(NpcLifeRules, AnEnemyIsMournedAsOne) {
    Is(Tie::Enemy);
    Death::Kill(HerEntity, DeathType::Old);
    Settle();
    Reply({1});
    std::vector<std::string> words = LocalizationProvider::GetAll(DeadNpcSettings::Get()._text, "result/Enemy");
    // The templates are filled in as the game would do it, so whichever variant was drawn can be
    // found among them.
    for (std::string& line : words) line = StringUtils::Format(line, {"", Her->FirstName});
    EXPECT_TRUE(std::ranges::count(words, Shown())) << Shown();
}

TEST_F(NpcLifeRules, WhoCalledTheWeddingOffMayProposeAgain) {
    Proposes();
    ASSERT_TRUE(Await("Engagement"));
    Reply({1});
    ClosePopups();
    Requests<BreakEngagementRequest>();
    ASSERT_TRUE(Await("BreakEngagement"));
    ClosePopups();
    ASSERT_EQ(HerTie(), Tie::SignificantOther);
    // The break has cooled her, so feelings and chance are raised again. What remains to be tested
    // is whether the cancelled engagement itself bars a new proposal.
    Feels(90, 90);
    Tuned<EngagementRequestSettings>()._chanceToRequest = 2;
    EXPECT_TRUE(YearBrings("Engagement"));
}

TEST(NpcLifeSaves, HoldNoHalfOfADivorceOrAWedding) {
    using Tie = PersonalRelationshipType;
    // Answers are those given before the game is closed, and MoneyShare is what the player keeps.
    // A divorce counts before its first answer, while a wedding accepted with {1} is still an
    // engagement after loading and needs {1, 0} to become a marriage.
    const struct {
        bool Divorce;
        std::vector<std::size_t> Answers;
        Tie Ends;
        float MoneyShare;
    } rows[] = {{true, {}, Tie::Ex, 0.5f},
                {true, {0}, Tie::Ex, 0.5f},
                {false, {}, Tie::Engaged, 1},
                {false, {1}, Tie::Engaged, 1},
                {false, {1, 0}, Tie::Partner, 1}};
    for (const auto& row : rows) {
        // Declared outside the block, as disk, id and money must outlive the first game, which is
        // gone before the second one starts.
        std::shared_ptr<engine::MemoryDisk> disk;
        std::string her;
        float money = 0;
        {
            Callers life;
            life.Me().LastName = "Lind";
            row.Divorce ? life.Is(Tie::Partner) : life.WantsWedding();
            money = life.Money(life.MyEntity());
            if (row.Divorce) life.Requests<DivorceRequest>();
            const std::string owner = row.Divorce ? "Divorce" : "Wedding";
            for (std::size_t answer : row.Answers) {
                ASSERT_TRUE(life.Await(owner));
                life.Reply({answer});
            }
            life.Settle();
            // The game must be closed in the middle of things, with a popup open, or the row would
            // test an ordinary save.
            ASSERT_TRUE(life.Popup());
            life.Model.Send(Quit{});
            // Leaves time for what the quitting sets off before the disk is taken over.
            life.Pass(1);
            disk = life.Disk();
            her = life.Her->Id;
        }
        Callers again(disk);
        EXPECT_EQ(again.NpcOf(NpcApproach::FindLiving(her))->PersonalRelationship(), row.Ends);
        EXPECT_FLOAT_EQ(again.Money(again.MyEntity()), money * row.MoneyShare);
        EXPECT_TRUE(again.AgeUp());
    }
}

TEST_F(NpcLifeRules, TheTimeMachineBringsTheMarriageBack) {
    Is(Tie::Partner);
    Tuned<DivorceRequestSettings>()._chanceItems = {{100, 2}};
    ASSERT_TRUE(YearBrings("Divorce"));
    ASSERT_TRUE(Press("ageMinus"));
    Pass(1);
    ASSERT_TRUE(Press("Go back"));
    Pass(5);
    // Looked up by id again, because the pointer held here may still belong to the person from
    // before the jump.
    EXPECT_EQ(NpcOf(NpcApproach::FindLiving(Her->Id))->PersonalRelationship(), Tie::Partner);
    // The full 5000 show that the division of the money was undone along with the tie.
    EXPECT_EQ(Money(MyEntity()), 5000);
}

TEST_F(NpcLifeRules, EveryDateHasAStory) {
    Tuned<CommonSettings>().DisableStories = false;
    for (int theme = 0; theme < 10; ++theme) {
        Is(Tie::Friend);
        Feels(90, 90);
        Starts(NpcEventType::RomanticEvent);
        ASSERT_TRUE(Await("RomanticEvent")) << theme;
        // Splits the draw into ten equal parts and aims at the middle of one: theme 3 gives 0.35.
        // It is scripted right before the answer, so that the answer's first draw gets it.
        Chance().Script({(static_cast<float>(theme) + 0.5f) / 10});
        Reply({0});
        EXPECT_TRUE(ShownStory::Now()) << theme;
        for (int tries = 0; tries < 20 && Popup(); ++tries) {
            Popup()->Each<ui::Dropdown>([](ui::Dropdown& list) { list.Choose(0); });
            AnswerPopup();
            Settle();
        }
        // A story may cost health, and a player worn down by several dates might not live to see
        // the last theme.
        Set(Me(), ParameterType::Health, 100);
    }
}

TEST_F(NpcLifeRules, OneDateALifeAndOtherEventsDoNotUseItUp) {
    Events()._callToCooperativeChance = 2;
    Feels(95, 95);
    // Another event comes first, to show that it does not use up the one romantic date.
    EXPECT_TRUE(YearBrings("CooperativeEvent"));
    Events()._callToCooperativeChance = 0;
    // Both chances are sure from here on, so a missing date can only come from the rules: first
    // that she is not drawn to the player, at the end that the date has been had.
    Events()._chanceInvitationRomanticDate = Events()._friendInviteChance = 2;
    Me().Sexuality = Sexuality::Homosexual;
    EXPECT_FALSE(YearBrings("RomanticEvent")) << "who is not drawn to somebody does not ask";
    Me().Sexuality = Sexuality::Straight;
    EXPECT_TRUE(YearBrings("RomanticEvent"));
    EXPECT_FALSE(YearBrings("RomanticEvent"));
}

TEST_F(NpcLifeRules, AChildInvitesToWhatChildrenMayDo) {
    for (Person* child : std::initializer_list<Person*>{&Me(), Her.get()}) SetAge(*child, 12);
    Feels(95, 95);
    // Draws spread over the whole range, to reach different outings. Whatever is chosen, the
    // invitation must name a film or a play from the two lists.
    for (float draw : {0.01f, 0.25f, 0.5f, 0.75f, 0.99f}) {
        Starts(NpcEventType::CooperativeEvent);
        DrawsAre(draw);
        ASSERT_TRUE(Await("CooperativeEvent"));
        const std::string said = Popup()->Shows<NpcRequestPopup>()->BubbleText;
        bool fits = false;
        for (const char* outing : {"cooperative/cinema", "cooperative/theater"})
            for (const std::string& name : LocalizationProvider::GetAll(Events()._text, outing))
                fits |= said.find(name) != std::string::npos;
        EXPECT_TRUE(fits) << said;
        ClosePopups();
    }
}

TEST_F(NpcLifeRules, NoGrownUpButFamilyInvitesAMinorOut) {
    // The rule works both ways: 64 may not invite 16, and 16 may not invite 40. A step-parent of
    // 64 may, and so may a friend of 18. At 20 the player is grown up and the gap no longer
    // matters.
    const struct {
        int Mine, Hers;
        FamilyRelationshipType Family;
        bool Invites;
    } cases[] = {{16, 64, FamilyRelationshipType::None, false},
                 {16, 64, FamilyRelationshipType::StepParent, true},
                 {16, 18, FamilyRelationshipType::None, true},
                 {40, 16, FamilyRelationshipType::None, false},
                 {20, 64, FamilyRelationshipType::None, true}};
    Is(Tie::Friend);
    Feels(95, 95);
    for (const auto& one : cases) {
        SetAge(Me(), one.Mine);
        SetAge(*Her, one.Hers);
        Her->FamilyRelationship = one.Family;
        // Counts the possible outings directly, so no chance or waiting is involved.
        EXPECT_EQ(NpcEvents::CountOutings(Me(), *Her) > 0, one.Invites) << one.Mine << " and " << one.Hers;
    }
}

TEST_F(NpcLifeRules, ARefusedNightMakesNoExComeBack) {
    Is(Tie::Ex);
    // Records that the player asked for a night, without the kind of protection. That is how a
    // refusal looks; with the extra pair below, the same record stands for a night that took
    // place.
    std::vector<TrackPair> asked{{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                 {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex},
                                 {TrackPairKey::NpcId, Her->Id},
                                 {TrackPairKey::InitiatorCommunication, Initiator::Character}};
    // The meeting is sure to win its draw, so the record alone decides whether she comes back.
    Events()._exMeetChance = 2;
    Model.GetTracker()->TrackMany(asked);
    EXPECT_FALSE(YearBrings("ExEvent"));
    asked.emplace_back(TrackPairKey::ProtectionSexType, TypeSex::ProtectedSex);
    Model.GetTracker()->TrackMany(asked);
    EXPECT_TRUE(YearBrings("ExEvent"));
}

TEST_F(NpcLifeRules, ParentsGiveOneCarForATest) {
    ServerConfig::Instance().Data.Config.DeathChancesList = {{200, {{100, -1}}}}; // the parents live to give it
    EarnsCar();
    EXPECT_TRUE(YearBrings("Car"));
    EXPECT_FALSE(YearBrings("Car"));
    EXPECT_EQ(Mine(AssetItemType::Car).size(), 1u);
    // A passed test stays good for three years. With 4, three years go by at a chance of 0 and the
    // sure chance in the fourth comes too late. With 3, two years go by and the third brings the
    // car.
    for (int years : {4, 3}) {
        EarnsCar();
        Tuned<NpcGiftSettings>()._chanceGiftFromParent = 0;
        for (int year = 1; year < years; ++year) YearBrings("Car");
        for (ecs::Entity parent : Relatives(FamilyRelationshipType::Parent))
            Set(*NpcOf(parent), ParameterType::Relationship, 90); // it cools with the years
        Tuned<NpcGiftSettings>()._chanceGiftFromParent = 2;
        EXPECT_EQ(YearBrings("Car"), years == 3);
    }
}

TEST_F(NpcLifeRules, JewelsAreForAdultsAndPresentsFitTheAge) {
    SheEarns(5000);
    auto& gifts = Tuned<NpcGiftSettings>();
    // Each kind of gift is made certain, so that age and tie alone can hold one back.
    gifts._chanceGiftFromPartner = gifts.chanceGiftFromSimp = gifts._chanceGift = 2;
    gifts._relationshipBonus = {{{0, 100}, 100}};
    Me().Sexuality = Sexuality::Straight;
    Feels(95, 95);
    EXPECT_TRUE(YearBrings("AdmirerJewel"));
    Is(Tie::Lover);
    EXPECT_TRUE(YearBrings("PartnerJewel"));
    EXPECT_EQ(Mine(AssetItemType::Jewelry).size(), 2u);

    Is(Tie::Friend);
    for (int ageMin : {18, 14}) {
        // Set anew in each round, since the year just played has made the player older.
        SetAge(Me(), 14);
        Tuned<GiftSettings>()._giftPresets = {{"RedWine", 28, ageMin}};
        EXPECT_EQ(YearBrings("Present"), ageMin == 14);
    }
    // Two jewels came to the adult. The chances stayed certain, so an unchanged count shows that a
    // player of 14 is given none.
    EXPECT_EQ(Mine(AssetItemType::Jewelry).size(), 2u);
}

// Breaks the content in four ways: a number out of range, a text file without the needed keys, a
// table that lacks a metal, and an empty list. Each must be reported by file and field, so the
// player of the content knows where to look.
TEST(NpcLifeContent, FaultsAreNamed) {
    engine::Runtime fresh;
    SettingsProvider::Get<UnfriendRequestSettings>()._defaultEnemyKindnessModifier = 0;
    SettingsProvider::Get<BeFriendRequestSettings>()._localizedText = {"social/npclife/NpcGift"};
    std::erase_if(SettingsProvider::Get<JewelrySettings>().MetalsSettings,
                  [](const MetalSettings& row) { return row.Metal == JewelryAssetMetal::Steel; });
    SettingsProvider::Get<CarSettings>().CarDealers.clear();
    const auto faults = ContentFaults::All();
    // Just the beginning of each report is compared, so the wording after it may change freely.
    for (const char* named :
         {"UnfriendRequest.json: _defaultEnemyKindnessModifier", "Car.json: CarDealers",
          "BeFriendRequest.json: diary/negative", "Jewelry.json: MetalsSettings: no row for Steel,"})
        EXPECT_TRUE(std::ranges::any_of(faults, [&](const std::string& fault) { return fault.starts_with(named); }))
            << named;
}

// Compares the counts alone: a line added to one list needs a partner in the other, in both
// voices, but whether the two fit together is not checked.
TEST(NpcLifeContent, EveryHarmHasItsLineInTheDiary) {
    engine::Runtime fresh;
    for (const std::string voice : {"", "/Child"})
        EXPECT_EQ(LocalizationProvider::GetAll(NpcEventsSettings::Get()._text, "harm/content" + voice).size(),
                  LocalizationProvider::GetAll(NpcEventsSettings::Get()._text, "harm/agelog" + voice).size());
}

} // namespace
