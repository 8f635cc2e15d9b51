/*
 * Walks every kind of evening out and breaks it off at each popup, then checks the rules that hold
 * for all of them. A table describes each way as an entry, a row of button places and a
 * preparation; the parameterised test replays it from a fresh year for every depth and expects an
 * empty screen afterwards. The single tests below cover minors and relatives, strangers who
 * vanish, the yearly clearing of people, a restart in mid-visit and the check of the settings
 * files. They bend the shared settings first, since a visit reads its rules as it goes.
 */
#include "Evening.h"
#include "game/health/diseases/Diseases.h"
#include "game/life/creation/town/WorldComponents.h"

namespace {

using EveningEntry = NavigationElementType;

/// One way through a visit: the places of the buttons that are pressed, the last entry of every dropdown chosen.
struct EveningWay {
    // Becomes part of the test's name through the stream operator, so it must be unique and made
    // of letters, digits or underscores.
    const char* Name;
    EveningEntry Entry;
    std::vector<int> Presses;
    // Runs at the end of Begin and so has the last word over its resets. Being a plain function
    // pointer, it takes the templates below and lambdas without captures.
    void (*Prepare)(Evening&, Npc& companion) = [](Evening&, Npc&) {};

    friend std::ostream& operator<<(std::ostream& out, const EveningWay& way) { return out << way.Name; }
};

// The event is a template argument because a function pointer has no room to carry it.
template<NightClubEventType Event> void AtTheClub(Evening&, Npc&) { Evening::ClubBrings(Event); }
template<NightBarResult Event> void AtTheBar(Evening&, Npc&) { Evening::BarBrings(Event); }
void Penniless(Evening& life, Npc&) { life.SetMoney(life.MyEntity, 1); }
// Lowers the sympathy that Begin has just set to 100, far enough for an invitation to be turned
// down.
void Disliked(Evening&, Npc& companion) { Feelings::Sympathy(companion).Set(35); }
// Begin makes the companion a friend again in every round, so this has to be repeated each time.
void Attached(Evening&, Npc& companion) { companion.SetPersonalRelationship(Evening::Tie::SignificantOther); }

// Each row gives the test's name, the entry, the places to press and, where needed, a preparation.
// Rows that share a beginning part at one press: on a club fight, ClubFight presses 0 second and
// ClubBackingOut presses 1. Limits of 101 lie beyond the feelings of 100 that Begin grants, so
// they refuse for certain. The 725 of DanceWithoutMoneyForATip covers the 120 and 600 that the
// restart test below sees spent on the same choices, and leaves 5 when the tip is due.
std::vector<EveningWay> EveningWays() {
    using enum NavigationElementType;
    using Club = NightClubEventType;
    return {
        {"ClubStory", NightClub, {1}, AtTheClub<Club::Story>},
        {"ClubFight", NightClub, {1, 0, 0, 0}, AtTheClub<Club::Fight>},
        {"ClubBackingOut", NightClub, {1, 1, 0}, AtTheClub<Club::Fight>},
        {"ClubHookUp", NightClub, {1, 1, 0}, AtTheClub<Club::Hookup>},
        {"ClubDrugs", NightClub, {1, 1}, AtTheClub<Club::Drug>},
        {"ClubNoDrugs", NightClub, {1, 0, 0}, AtTheClub<Club::Drug>},
        {"ClubWithoutMoney", NightClub, {1, 0}, Penniless},
        {"ClubWithoutLooks",
         NightClub,
         {0},
         [](Evening&, Npc&) { Evening::Rules<NightClubSettings>().MinLooks = 101; }},
        {"ClubWithoutTables",
         NightClub,
         {1, 1, 0},
         [](Evening&, Npc&) {
             auto& club = Evening::Rules<NightClubSettings>();
             // With all three tables empty, the visit has to find its end without any event,
             // effect or result to look up.
             club.EventChances.clear(), club.EffectsForTimes.clear(), club.EventResults.clear();
         }},
        {"BarStory", NightBar, {1}, AtTheBar<NightBarResult::Story>},
        {"BarFight", NightBar, {1}, AtTheBar<NightBarResult::Fight>},
        {"BarRefusedThenDeclining",
         NightBar,
         {1, 0, 0, 0},
         [](Evening&, Npc&) {
             Evening::BarBrings(NightBarResult::Hookup);
             Evening::Rules<NightBarSettings>().MinRelationship =
                 Evening::Rules<NightBarSettings>().MinNpcAcceptChance = 101;
         }},
        {"Contest", BeerMania, {1, 0, 1, 2}},
        {"ContestWithoutMoney", BeerMania, {1, 0}, Penniless},
        {"Race",
         StreetRacing,
         {0, 0},
         [](Evening&, Npc&) { Evening::Rules<StreetRacingSettings>().RaceResultChangesList.clear(); }},
        {"RaceWithoutMoney", StreetRacing, {0, 0}, Penniless},
        {"Dance", StripClub, {1, 1, 1, 0, 0}},
        {"DancersOffer", StripClub, {1, 1, 1, 1, 1, 0, 0}, [](Evening&, Npc&) { Evening::DancersOffer(); }},
        {"DanceWithoutMoneyForATip",
         StripClub,
         {1, 1, 1, 1, 0},
         [](Evening& life, Npc&) { life.SetMoney(life.MyEntity, 725); }},
        {"Brothel", Brothel, {0}},
        {"BrothelWithoutMoney", Brothel, {0, 0}, Penniless},
        {"PartyWithAStranger", ActivityParty, {2, 1, 0}, [](Evening&, Npc&) { Evening::PartiesBringAStranger(true); }},
        {"BlindDate", BlindDate, {1}},
        {"ChosenDate", LGBTDate, {0, 0}},
        {"AppWithoutMoney", DattingApp, {0, 0}, Penniless},
        {"BlindDateWithAPartner", BlindDate, {0}, Attached},
        {"Roulette", DatingRoulette, {1}},
        {"Threesome",
         ThreesomeSexActivity,
         {1, 0, 1, 0},
         [](Evening& life, Npc& partner) { Attached(life, partner), Evening::PartnersAgree(true); }},
        {"ThreesomeRefused",
         ThreesomeSexActivity,
         {1, 0},
         [](Evening& life, Npc& partner) { Attached(life, partner), Evening::PartnersAgree(false); }},
        {"HookUp", HookUp, {0, 0, 0}},
        {"Alone", Masturbate, {0, 0}},
        {"Rooftop", RooftopDate, {1}},
        {"Horses", HorseRiding, {1}},
        {"Motorcycle", MotorcycleRide, {1}},
        {"CarRideRefused", CarRide, {1, 0}, Disliked},
        {"PicnicWithoutAStory",
         Picnic,
         {1},
         [](Evening&, Npc&) {
             // Removes the story from every choice of every outing, so that the visit must also
             // close when nothing is there to be told.
             for (auto& outing : Evening::Rules<RomanticOutingsSettings>().Outings)
                 for (auto& choice : outing.TypeSettings) choice.Story = ActionReferenceType::None;
         }},
        {"Pottery", PotteryMasterClass, {1, 0, 0, 0}},
        {"Dancing", DanceParty, {1, 1, 1, 0}},
    };
}

// The companion is created once for each test and kept through all its rounds; Begin puts the
// feelings and ties back.
struct EveningWaysOut : Evening, testing::WithParamInterface<EveningWay> {
    ecs::Entity Companion = Know(Tie::Friend);

    /// On a date of its own, so that no limit is reached.
    void Begin() {
        // Visits are counted by date, so a year's step gives each round fresh counters. The age is
        // set back right after, or a way with many rounds would grow the player old.
        WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
        SetAge(*Me, 30);
        SetMoney(MyEntity, 10000);
        SetExactly(My(ParameterType::Health), 100);
        // Strangers won in an earlier round would otherwise stay partners and turn the next visit
        // into another one. Family members keep what they are.
        for (ecs::Entity other : Model.GetAliveNpcEntities())
            if (!Of(other).IsFamilyMember())
                Of(other).SetPersonalRelationship(other == Companion ? Tie::Friend : Tie::None);
        Feelings::Relationship(Of(Companion)).Set(100);
        Feelings::Sympathy(Of(Companion)).Set(100);
        // Must follow the resets above, which would undo an empty purse or a changed tie.
        GetParam().Prepare(*this, Of(Companion));
        ASSERT_TRUE(Tap(GetParam().Entry));
        // Some entries open a popup at once, others a list of people. In the second case the
        // companion is tapped, and InviteTo sees that the outing is already open.
        if (!CurrentPopup()) InviteTo(GetParam().Entry, Companion);
    }
};
INSTANTIATE_TEST_SUITE_P(Evening, EveningWaysOut, testing::ValuesIn(EveningWays()), testing::PrintToStringParamName());

// Each depth is left once by closing and once by the dismiss key, except the full one. Four
// presses thus make nine rounds: two each for depths 0 to 3 and one for depth 4.
TEST_P(EveningWaysOut, MayBeLeftAtAnyPopup) {
    // Given once, before the rounds, since it is the player's own and is not reset by Begin.
    SampleEvening::Car();
    const std::vector<int>& presses = GetParam().Presses;
    for (std::size_t depth = 0; depth <= presses.size(); ++depth)
        for (bool byKey : {false, true}) {
            SCOPED_TRACE("after " + std::to_string(depth) + " presses");
            // An assertion that fails inside Begin ends only Begin; without this wrapper the round
            // would go on from a half-made scene.
            ASSERT_NO_FATAL_FAILURE(Begin());
            for (std::size_t press = 0; press < depth; ++press) {
                ChooseTheLast();
                ASSERT_NO_FATAL_FAILURE(Answer(presses[press]));
            }
            // After the last press the visit may already be over, with nothing left to close.
            if (CurrentPopup()) Game.Press(byKey ? "dismiss" : "close");
            Game.Settle();
            AnswerTheRest();
            // Asked before going home, so that a leftover is blamed on this depth and not on the
            // next round.
            ASSERT_TRUE(NothingWaits()) << Shown();
            GoHome();
            if (depth == presses.size()) break;
        }
    // A whole year must still pass after all the broken-off visits. The faults and missed texts
    // are gathered over every round, so they are compared only once, at the end.
    EXPECT_TRUE(Game.AgeUp()) << Game.Standing();
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

struct EveningFrame : Evening {};

TEST_F(EveningFrame, NothingBeginsForAMinorWhateverTheSettingsSay) {
    ecs::Entity partner = Know(Tie::SignificantOther);
    SampleEvening::Car();
    // With these limits at 0 the settings would admit a player of 17, so a refusal can come only
    // from the game's own rule.
    Rules<NightClubSettings>().MinAge = Rules<NightBarSettings>().MinAge = Rules<StripClubSettings>().MinAge = 0;
    Rules<BrothelSettings>().MinAge = Rules<BeerManiaSettings>().MinAge = Rules<MasturbateSettings>().AgeMin = 0;
    Rules<ActivityPartySettings>().Age = Rules<HookUpSettings>().Age = Rules<LGBTDateSettings>().AdultAge = 0;
    SetAge(*Me, 17);
    // Only the entry of each way is used here; neither its presses nor its preparation is run.
    for (const EveningWay& way : EveningWays()) {
        EXPECT_FALSE(Tap(way.Entry)) << way;
        // The same click is sent straight to the systems, which must refuse by themselves even
        // when the menu is passed by.
        EventSystem::Send(Messages::NavigationPointClick{Entry(way.Entry)}); // past the lock
        Game.Settle();
        EXPECT_FALSE(SampleEvening::TapPerson(partner)) << way;
        EXPECT_TRUE(NothingWaits() || Tells("", "need_to_expand_relationship")) << way << ": " << Shown();
        AnswerTheRest();
    }
    // One year older and under the same settings the party opens, which shows that age alone was
    // in the way.
    SetAge(*Me, 18);
    EXPECT_TRUE(Tap(Nav::ActivityParty));
}

TEST_F(EveningFrame, NoListOffersAMinorAndNoDateARelative) {
    ecs::Entity young = Know(Tie::Friend), sister = Know(Tie::Friend);
    SetAge(Of(young), 17);
    // Friends by tie but relatives by family: such a person may come along for an evening, yet is
    // not to be asked on a date.
    Of(sister).FamilyRelationship = FamilyRelationshipType::StepSibling;
    for (Nav entry : {Nav::NightClub, Nav::NightBar, Nav::BeerMania, Nav::ActivityParty}) {
        ASSERT_TRUE(Tap(entry));
        EXPECT_EQ(PlaceOf(young), -1);
        EXPECT_EQ(PlaceOf(Parents[0]), -1);
        EXPECT_NE(PlaceOf(sister), -1);
        // Each list is left before the next entry is tapped, the party by Escape and the others by
        // their first button.
        entry == Nav::ActivityParty ? Escape() : Answer(0);
    }
    // The one friend is too young and the other a relative, so nobody is left for a picnic and the
    // message about knowing more people appears.
    Tap(Nav::Picnic);
    EXPECT_TRUE(Tells("", "need_to_expand_relationship"));
    Answer();
    // Takes away the last possible opponents, the parents included, and with them the contest
    // itself.
    for (ecs::Entity other : Model.GetAliveNpcEntities()) SetAge(Of(other), 17);
    EXPECT_FALSE(Tap(Nav::BeerMania));
}

TEST_F(EveningFrame, AVisitEndsWhenItsStrangerDoesNotComeOrGoes) {
    EventSystem::Send(Messages::NavigationPointClick{Entry(Nav::HookUp)});
    // Steps in tiny frames to catch the moment when the stranger exists but the card is not yet
    // up. A longer step could run past it.
    for (int frame = 0; frame < 20 && !Model.GetFirst<HookUpNpcComponent>(); ++frame) Game.Pass(0.001);
    ASSERT_TRUE(Model.GetFirst<HookUpNpcComponent>());
    Model.GetFirst<HookUpNpcComponent>().Destroy();
    Game.Pass(1);
    EXPECT_TRUE(IsOver());
    // A stranger who was never shown does not use up a visit.
    EXPECT_EQ(Visits::Today("HookUp"), 0);

    Tap(Nav::HookUp);
    // The entity is looked up by Id while the card is still open, because the popup gives only the
    // person. It is destroyed between two answers, and the second must end the visit without a
    // fault.
    ecs::Entity stranger = Model.GetNpcEntities({ShownNpc()->Id}).at(0);
    Answer(0);
    stranger.Destroy();
    Answer(0);
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

// Three people are met: one declined after a hookup offer, one fight turned down and one fought.
// Their Ids are kept as text, which stays valid after the people themselves are gone.
TEST_F(EveningFrame, TheYearTakesDeclinedStrangersAndOpponents) {
    std::vector<std::string> met;
    Rules<NightClubSettings>().FightEnemyChance = -1;
    for (auto [event, answer] :
         {std::pair{NightClubEventType::Hookup, 0}, {NightClubEventType::Fight, 1}, {NightClubEventType::Fight, 0}}) {
        ClubBrings(event);
        Tap(Nav::NightClub);
        Choose({0, 0, 0});
        Answer();
        // A popup may show somebody who is no Npc, which ShownNpc gives as null.
        if (ShownNpc()) met.push_back(ShownNpc()->Id);
        Answer(answer);
        AnswerTheRest();
        // An opponent who has become a relationship belongs to the player's life and is rightly
        // kept over the year, so he is taken off the list.
        if (event == NightClubEventType::Fight && answer == 0 &&
            Model.GetNpcEntities({met.back()}).at(0).At<NpcComponent>().Npc->IsRelationship())
            met.pop_back(); // the fight itself has made an enemy
    }
    ASSERT_TRUE(Game.AgeUp());
    for (ecs::Entity entity : Model.GetNpcEntities()) EXPECT_EQ(std::ranges::count(met, Of(entity).Id), 0);
}

// The second game starts from the first one's disk while a dancer's request is still open. Payment
// and count must have been saved by then, or a restart would give the visit away for free; the
// dancer and her popup must not come back.
TEST_F(EveningFrame, ANewStartInTheMiddleOfADanceKeepsWhatWasPaidAndCounted) {
    Rules<CommonSettings>().DisableStories = false;
    Tap(Nav::StripClub);
    for (int popup = 0; popup < 3; ++popup) {
        ChooseTheLast();
        Answer(1);
    }
    ASSERT_TRUE(Open<NpcRequestPopup>());
    engine::Single<ui::Stage>().Quit();

    HeadlessGame next(2, Game.Disk());
    next.Settle();
    auto& model = Vitora::Model::Instance();
    EXPECT_EQ(Visits::Today("StripClub"), 1);
    // 10000 less 120 and 600 leaves 9280, the same sum as before the restart.
    EXPECT_EQ(Money(model.GetFirst<CharacterComponent>()), 10000 - 120 - 600);
    EXPECT_FALSE(model.GetFirst<StripNpcComponent>());
    EXPECT_FALSE(Open<NpcRequestPopup>());
}

// Breaks one rule after another and expects each complaint to begin with its file and field. The
// field named need not be the one changed: a MaxPerYear of 4 is expected to be reported under
// StressRanges. Only the beginning is compared and the order does not matter, so wording may
// change and further faults do no harm.
TEST_F(EveningFrame, TheContentTestNamesFileAndField) {
    Rules<NightClubSettings>().EventChances.pop_back();
    Rules<NightBarSettings>().MinHookUpNpcAge = 17;
    Rules<BeerManiaSettings>().Results.pop_back();
    Rules<BeerManiaSettings>().MaxPoints = 14;
    Rules<StripClubSettings>().DurationStep = 0;
    Rules<BrothelSettings>().MaxPerYear = 4;
    Rules<StreetRacingSettings>().NpcRacerCount = 12;
    Rules<DattingAppSettings>().ThirdPersonAgeStages.front().Min = 16;
    Rules<ActivityPartySettings>()._parametersForPartyTypes.front().ParametersChangingRanges.pop_back();
    std::erase_if(Rules<DiseasesSettings>().Configurations, [](const DiseaseSettings& kind) {
        return kind.DiseasesTypeList == DiseaseSettings::DiseasesType::STD;
    });
    const auto faults = ContentFaults::All();
    for (std::string_view place :
         {"NightClub.json: EventChances", "NightBar.json: MinHookUpNpcAge", "BeerMania.json: Results",
          "BeerMania.json: MaxPoints", "StripClub.json: DurationStep", "Brothel.json: StressRanges",
          "Brothel.json: StdChance", "StreetRacing.json: NpcRacerCount", "DattingApp.json: ThirdPersonAgeStages",
          "ActivityParty.json: ParametersChangingRanges"})
        EXPECT_TRUE(std::ranges::any_of(faults, [&](const std::string& fault) { return fault.starts_with(place); }))
            << place;
}

} // namespace
