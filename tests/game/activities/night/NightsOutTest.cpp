/*
 * Plays whole evenings through the screens: a test sets the rules so that chance has one outcome,
 * taps a venue, chooses from its dropdowns, answers the popups, and then looks at money,
 * relationships and the requests that were sent. The fixture adds to Evening a counter of requests
 * and the common way into a venue; a second fixture runs the same tests in the night club and in
 * the bar. Rules are changed before the visit they are meant for, and open popups are answered or
 * escaped before the next visit begins.
 */
#include "Evening.h"
#include "game/health/addiction/Addictions.h"
#include "game/health/addiction/Drugs.h"
#include "game/health/diseases/Diseases.h"
#include "game/ui/kit/SliderView.h"

namespace {

struct NightsOut : Evening {
    /// Counts the requests of a kind from now on.
    template<class Request> ecs::ListenerToken Counting(int& count) {
        // The count is held by reference, so it has to be declared before the token and so outlive
        // it. The token has to be kept as well, as the tests do in a local of their own.
        return ecs::Query<ecs::Inc<Request>>(*Model.World()).Listen([&count](ecs::Entity) { ++count; });
    }
    void GoTo(Nav venue, ecs::Entity companion) {
        // A failed ASSERT leaves only this helper, not the test that called it, so a closed venue
        // shows up as further failures there.
        ASSERT_TRUE(Tap(venue));
        ChooseTheLast();
        All<DropdownWithTitle>().front()->Dropdown.Choose(companion ? PlaceOf(companion) : 0);
        Answer(1);
    }
};

// The parameter is the venue. Both are set up alike in the constructor, whichever of the two is
// visited.
struct Venues : NightsOut, testing::WithParamInterface<NavigationElementType> {
    Venues() {
        ClubBrings(NightClubEventType::Hookup);
        BarBrings(NightBarResult::Hookup);
        // At 100 a partner who sees the hookup leaves for certain.
        Rules<NightClubSettings>().HookUpBreakUpChance = Rules<NightBarSettings>().BarHookupSettings.BreakupRange = 100;
        // 101 lies above any percentage, and with it a companion on good terms comes along. A
        // relationship as low as 39 still brings a refusal, which the second test relies on.
        Rules<NightClubSettings>().MinNpcAcceptChance = Rules<NightBarSettings>().MinNpcAcceptChance = 101;
    }
};
INSTANTIATE_TEST_SUITE_P(NightsOut, Venues,
                         testing::Values(NavigationElementType::NightClub, NavigationElementType::NightBar));

TEST_P(Venues, APartnerWhoWatchesLeavesAndIsNotCheatedOnLater) {
    ecs::Entity wife = Know(Tie::Partner);
    GoTo(GetParam(), wife);
    // Fetched while the popup shows the stranger, and kept to look at the tie after the answer.
    auto stranger = ShownNpc();
    EXPECT_GE(stranger->AgeInYears(), 23);
    Answer(1);
    EXPECT_EQ(stranger->PersonalRelationship(), Tie::Lover);
    EXPECT_EQ(Lovers(), 1);
    EXPECT_EQ(Of(wife).PersonalRelationship(), Tie::Ex);
    EXPECT_LT(Feelings::Relationship(Of(wife)).Value(), 95);
    // The text is one of several endings, so it is enough that the popup closes with any of them,
    // filled in with the wife's details.
    const auto& ends = LocalizationProvider::GetAll("night_partner_left");
    EXPECT_TRUE(std::ranges::any_of(ends, [&](const std::string& end) {
        return Shown().ends_with(TextEnriching::EnrichText(end, Of(wife)));
    })) << Shown();
    AnswerTheRest();

    // By now she is an ex, so a second hookup on the same day must leave no entry of cheating.
    GoTo(GetParam(), {});
    Answer(1);
    EXPECT_EQ(std::ranges::distance(Me->CheatingHistory), 0);
    EXPECT_EQ(Visits::Today(reflect::NameOf(GetParam())), 2);
    // Two visits to the club cost 80, 40 for each entry; the bar asks nothing at the door.
    EXPECT_EQ(Money(), GetParam() == Nav::NightClub ? 9920 : 10000) << "the entry, and nothing else";
}

TEST_P(Venues, APartnerWhoRefusedSeesNothingButIsCheatedOn) {
    // Makes the infection certain, so that one hookup must send exactly one request.
    Rules<NightClubSettings>().StdChance = Rules<NightBarSettings>().BarHookupSettings.StdChance = 100;
    int infections = 0;
    auto counting = Counting<DiseaseRequest>(infections);
    ecs::Entity wife = Know(Tie::Partner);
    // Low enough for her to refuse. As she stays away, the value must still be 39 at the end,
    // though the cheating is recorded.
    Feelings::Relationship(Of(wife)).Set(39);
    GoTo(GetParam(), wife);
    Answer(); // her excuse
    Answer(1);
    EXPECT_EQ(Of(wife).PersonalRelationship(), Tie::Partner);
    EXPECT_EQ(Feelings::Relationship(Of(wife)).Value(), 39);
    EXPECT_EQ(std::ranges::distance(Me->CheatingHistory), 1);
    EXPECT_EQ(infections, 1);
}

TEST_F(NightsOut, TheBarPoursOnceAndMayEndInAFightWithMyFriend) {
    int drinks = 0;
    auto counting = Counting<NightAlcoholRequest>(drinks);
    BarBrings(NightBarResult::Fight);
    Rules<NightBarSettings>().CompanyNpcFight = Rules<NightBarSettings>().FightEnemyChance = 100;
    GoTo(Nav::NightBar, Know(Tie::Friend));
    EXPECT_EQ(drinks, 1);
    EXPECT_LE(My(ParameterType::Health).Value(), 88);
    EXPECT_EQ(All<DropdownWithTitle>().size(), 2u) << "the fight, without a challenge";
    // The first evening has to be closed before the second can be opened.
    Escape();

    GoTo(Nav::NightBar, {});
    auto opponent = ShownNpc();
    Answer(1);
    EXPECT_EQ(opponent->PersonalRelationship(), Tie::Enemy);
}

TEST_F(NightsOut, FiveRoundsAreFiveDrinksOnCredit) {
    // Weak drinks of exactly 5 keep both of us standing until the last round. At 10 apiece the
    // five cost 50.
    for (auto& drink : Rules<BeerManiaSettings>().AlcoholEffects) drink.Price = 10, drink.IntoxicationRange = {5, 5};
    int drinks = 0;
    auto counting = Counting<NightAlcoholRequest>(drinks);
    ecs::Entity rival = Know(Tie::Friend);
    // Enough for three drinks. The last two go on credit, and 31 - 50 leaves -19.
    SetMoney(MyEntity, 31);
    Tap(Nav::BeerMania);
    Choose({PlaceOf(rival), 2});
    Answer(1);
    std::set<std::string> pubs;
    for (int round = 1; round <= 5; ++round) {
        ASSERT_TRUE(Open<DefaultPopup>());
        EXPECT_EQ(Open<DefaultPopup>()->PointProgressScaleSettings->CurrentPoint, round);
        // The rounds are held in different pubs; a repeated name would leave the set smaller than
        // five.
        pubs.insert(Open<DefaultPopup>()->PointProgressScaleSettings->Text);
        Answer(0);
    }
    EXPECT_TRUE(Open<ResultPopup>());
    EXPECT_EQ(pubs.size(), 5u);
    EXPECT_EQ(drinks, 5);
    EXPECT_EQ(Money(), -19);
}

TEST_F(NightsOut, ARaceWonPaysThePotAndACrashMayTakeTheCar) {
    // Without a car the race cannot even be opened.
    EXPECT_FALSE(Tap(Nav::StreetRacing));
    auto car = SampleEvening::Car();
    // A reference to the rules in use, so the changes made further down hold for the second race.
    auto& rules = Rules<StreetRacingSettings>();
    rules.MinAccidentChance = -1;
    rules.NpcApplyRange = {0, 0};
    rules.RaceResultChangesList.back().DeathChance = 0;
    My(SkillType::Applied).Set(50);
    Tap(Nav::StreetRacing);
    Choose({0});
    // This makes the stake 500: the pot of four stakes is 2000, and less my own that is 1500 on
    // top of 10000. The second race leaves the slider alone and loses 100.
    All<SliderView>().at(0)->Slider.Set(5);
    EventSystem::Send(Messages::Slider_ValueChanged(20)); // of some other slider
    Answer(0);
    EXPECT_EQ(Money(), 11500);
    EXPECT_EQ(Open<ResultPopup>()->InfoBarSettings.size(), 4u);
    Answer();

    rules.MinAccidentChance = 100;
    // A car in this condition does not survive the crash: it is gone from my belongings, and with
    // it the way into another race.
    car->Condition().Set(10);
    Tap(Nav::StreetRacing);
    Choose({0});
    Answer(0);
    EXPECT_TRUE(Tells("activities/night/StreetRacing", "wrecked"));
    Answer();
    EXPECT_TRUE(Tells("activities/night/StreetRacing", "result/crash"));
    Answer();
    EXPECT_EQ(Money(), 11400);
    EXPECT_EQ(MyEntity.At<HealthComponent>().DeathType, DeathType::StreetRacing);
    EXPECT_FALSE(Belongings::EntityOf(*Model.World(), car->Id));
    EXPECT_FALSE(Tap(Nav::StreetRacing));
}

TEST_F(NightsOut, AMaleDancerIsHeAndBecomesALover) {
    Me->Gender = Genders::Female;
    DancersOffer();
    Tap(Nav::StripClub);
    // Three popups come before the dancer's offer, and the last choice is taken in each.
    for (int popup = 0; popup < 3; ++popup) {
        ChooseTheLast();
        Answer(1);
    }
    EXPECT_EQ(Open<NpcRequestPopup>()->InfoBarSettings.at(0).Title, "His interest");
    EXPECT_LT(My(ParameterType::Stress).Value(), 42);
    auto dancer = ShownNpc();
    Answer(1);
    ASSERT_TRUE(Open<HookUpPopup>());
    Answer(1);
    EXPECT_EQ(dancer->PersonalRelationship(), Tie::Lover);
    EXPECT_EQ(Lovers(), 1);
    EXPECT_EQ(Money(), 10000 - 120 - 600 - 50);
}

TEST_F(NightsOut, TheBrothelTellsAStoryTheFirstTimeAndRelievesLessEachTime) {
    auto& rules = Rules<BrothelSettings>();
    // No story comes by chance, so the single theme recorded below is owed to the first visit.
    rules.DefaultStoryChance = -1;
    // One range for each visit in turn, narrowed to single values so that the relief can be
    // compared exactly.
    rules.BrothelParameter[0].TimeParameters[0].StressRanges = {{9, 9}, {5, 5}, {2, 2}};
    std::vector<ActionReferenceType> themes;
    auto listener =
        ecs::Query<ecs::Inc<StoryActionReferenceRequest>>(*Model.World()).Listen({}, [&](ecs::Entity served) {
            themes.push_back(served.At<StoryActionReferenceRequest>().ActionReferenceType);
        });
    for (float relief : {9.f, 5.f, 2.f}) {
        // Put back before each visit, or the relief of earlier ones would count too.
        SetExactly(My(ParameterType::Stress), 50);
        ASSERT_TRUE(Tap(Nav::Brothel));
        Choose({0, 0});
        All<ActionButtonView>().front()->Button.Press();
        EXPECT_EQ(My(ParameterType::Stress).Value(), 50 - relief);
        Game.Settle();
        AnswerTheRest();
    }
    EXPECT_EQ(themes, std::vector{ActionReferenceType::BrothelClassicFemale});
    // The three visits have used up the brothel, so a fourth is turned away.
    EXPECT_FALSE(Tap(Nav::Brothel));
}

TEST_F(NightsOut, ThePartysStrangerIsAnExOnlyAfterAYes) {
    PartiesBringAStranger(true);
    // Refusing leaves no tie at all, while a yes leads past lover straight to ex. The text shown
    // differs with the answer too.
    for (auto [answer, tie] : {std::pair{0, Tie::None}, {1, Tie::Ex}}) {
        Tap(Nav::ActivityParty);
        Answer(2);
        auto stranger = ShownNpc();
        Answer(answer);
        EXPECT_EQ(stranger->PersonalRelationship(), tie);
        EXPECT_TRUE(
            Tells("activities/night/Party", answer ? "content/Hookup/Neutral/hookup" : "content/Hookup/Neutral"));
        AnswerTheRest();
    }
    EXPECT_EQ(Visits::OfLife("ActivityParty"), 0);
}

TEST_F(NightsOut, APartnerMindsBeingLeftAtHomeAndTheWrongParty) {
    // Places in two different lists: the first three are choices of company, the last two kinds of
    // party. That is why Her and HookUp are both 2. The friend stands at Her + 1.
    constexpr int Alone = 0, Everyone = 1, Her = 2, HookUp = 2, Dance = 3;
    PartiesBringAStranger(false);
    // Even at 100 she leaves only where she is present at a hookup party, with everyone invited.
    // That row has to come last, since the others need her as a partner.
    Rules<ActivityPartySettings>().BreakupChance = 100;
    Know(Tie::Friend);
    Npc& wife = Of(Know(Tie::Partner));
    const struct {
        int Company, Kind;
        bool Minds;
        Tie Afterwards;
    } cases[] = {{Her, Dance, false, Tie::Partner},
                 {Alone, Dance, true, Tie::Partner},
                 {Her + 1, HookUp, true, Tie::Partner},
                 {Everyone, HookUp, true, Tie::Ex}};
    for (const auto& party : cases) {
        // Restored for each party, so that a drop can be blamed on this one alone.
        Feelings::Relationship(wife).Set(80);
        Tap(Nav::ActivityParty);
        Choose({party.Company});
        Answer(party.Kind);
        AnswerTheRest();
        EXPECT_EQ(Feelings::Relationship(wife).Value() < 80, party.Minds);
        EXPECT_EQ(wife.PersonalRelationship(), party.Afterwards);
    }
}

} // namespace
