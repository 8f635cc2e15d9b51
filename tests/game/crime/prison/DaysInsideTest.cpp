/*
 * Plays the days and years of a prisoner through the screens and popups a player would use. The
 * fixture starts a sentence of 20 years with known parameters, and Do fixes the draws, opens an
 * entry and gives the answers in turn, so a test can state exact results. Later tests turn the
 * year for jobs and situations. The parameterized part runs each prison situation through each of
 * its answers.
 */
#include "game/crime/gangs/street/StreetGang.h"
#include "game/crime/prison/Inmate.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/TextEnriching.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/PopupExtensions.h"

#include <set>

using namespace Components;

namespace {

// The starting values are what later sums rest on: authority, stress and happiness at 50,
// diligence at 20, a term of 20 years.
struct PrisonDays : Inmate {
    using Value = ParameterType;
    PrisonDays() {
        Sentence(20);
        for (Value value : {Value::Authority, Value::Stress, Value::Happiness}) SetExactly(My(value), 50);
        SetExactly(My(Value::Diligence), 20);
    }
    /// Taps, and gives these answers.
    void Do(Nav entry, std::vector<int> answers, float draws) {
        // Set before the tap, because some entries decide while they open: a fifth meditation is
        // refused without an answer. A failed assertion here leaves only Do, not the test that
        // called it.
        DrawsAre(draws);
        ASSERT_TRUE(Tap(entry));
        for (int place : answers) Answer(place);
    }
    static bool TellsOf(const Npc& npc, const char* file, const char* key) {
        // A text may have several variants with places for names, so each is filled in for this
        // person and one has to match what is shown.
        return std::ranges::any_of(LocalizationProvider::GetAll({file}, key), [&](const std::string& variant) {
            return TextEnriching::EnrichText(variant, npc) == Shown();
        });
    }
    // The whole sentence, served years included, so a penalty shows as a difference from 20.
    int Term() const { return Cell().SentenceTerm().TotalYears(); }
};

TEST_F(PrisonDays, TheFourDoorsAreThoseOfACell) {
    EXPECT_EQ(Doors(), CellDoors);
    Serve(7);
    ASSERT_TRUE(Tap(Nav::Sentence));
    // 20 - 7 served.
    EXPECT_NE(HeadlessGame::WordsOf(*CurrentPopup()).find("13 years"), std::string::npos);
}

TEST_F(PrisonDays, NothingOfTheFreeLifeCanBeReachedFromACell) {
    // A gang and a friend are added first, as these could open ways to screens of the free life.
    MyEntity.Put(StreetGangMemberComponent{StreetGangType::Toxin, StreetGangMemberRank::Thug, 15});
    Of(Mates().front()).SetPersonalRelationship(PersonalRelationshipType::Friend);
    std::set<Nav> reached;
    // The lambda receives itself as an argument because it cannot name itself. Inserting into the
    // set stops the walk at points already seen, so loops between screens end.
    auto walk = [&](auto& self, Nav from) -> void {
        for (const auto& point : Model.GetChildNavPointsOf(from))
            if (point->Type != Nav::ProfileScreen && reached.insert(point->Type).second) self(self, point->Type);
    };
    walk(walk, Nav::MainScreen);
    // These two belong to a cell but lack "Prison" in their names; erase returns 1 only if the
    // walk reached them.
    for (Nav entry : {Nav::Sentence, Nav::Infirmary}) EXPECT_EQ(reached.erase(entry), 1u);
    for (Nav entry : reached)
        EXPECT_NE(reflect::NameOf(entry).find("Prison"), std::string::npos) << reflect::NameOf(entry);
    ASSERT_TRUE(Tap(Nav::PrisonRelationshipScreen));
    EXPECT_EQ(Model.GetCurrentNavBlock()->GetPointsToDisplay().size(), 8u) << "nobody from outside";
}

TEST_F(PrisonDays, ACellmateGoesByTheNicknameAndStaysInsideEvenAsAFriend) {
    Npc& mate = Of(Mates().front());
    mate.SetPersonalRelationship(PersonalRelationshipType::Friend);
    Speech speech(*Me, mate);
    // The index 1 stands for the second speaker, the mate; both the full and the first name give
    // way to the nickname.
    EXPECT_EQ(speech.Fill("%Name:1%, %FirstName:1%"), mate.Nickname + ", " + mate.Nickname);
    std::string talk = speech.Tell({"social/Talk"}, "text");
    EXPECT_TRUE(std::ranges::count(LocalizationProvider::GetAll({"social/Talk"}, "text/Cellmate"), talk)) << talk;
    PopupExtensions::PopupNpcInfo(World(), {.Person = Mates().front().At<NpcComponent>().Npc});
    Wait();
    EXPECT_EQ(Shown("name"), mate.Nickname);
}

TEST_F(PrisonDays, TheFirstGainOfDiligenceIsShown) {
    // From nothing at all, where a gain is easiest to lose from the display.
    SetExactly(My(Value::Diligence), 0);
    Do(Nav::PrisonBribe, {0}, 0);
    EXPECT_NE(HeadlessGame::WordsOf(*CurrentPopup()).find("+7"), std::string::npos);
}

TEST_F(PrisonDays, AVisitNeedsTheOfficeAndThePartnerAndCountsOnlyWhenItTakesPlace) {
    EXPECT_FALSE(Tap(Nav::PrisonVisit));
    Npc& partner = Of(Parents.at(0));
    // A parent is made into a partner: the family tie goes, and the age is set to that of an
    // adult.
    partner.FamilyRelationship = FamilyRelationshipType::None;
    SetAge(partner, 30);
    partner.SetPersonalRelationship(PersonalRelationshipType::Partner);
    SetExactly(My(Value::Dangerous), 20); // the office agrees up to a draw of 50
    for (auto [liking, draws, told] :
         {std::tuple{100.f, 0.6f, "adm_decline"}, {59.f, 0.1f, "partner_decline"}, {60.f, 0.45f, "success"}}) {
        partner.Parameters->Get(Value::Relationship)->Set(liking);
        Do(Nav::PrisonVisit, {0}, draws);
        Wait();
        EXPECT_TRUE(TellsOf(partner, "crime/PrisonVisit", told)) << told << ": " << Shown();
        ClosePopups();
    }
    // Of the three attempts only the last took place.
    EXPECT_EQ(Visits::Today("PrisonVisit"), 1);
    // Even the best draw is declined now, since a visit has already been counted today.
    Do(Nav::PrisonVisit, {}, 0);
    EXPECT_TRUE(Tells("crime/PrisonVisit", "adm_decline"));
}

TEST_F(PrisonDays, MeditationFadesAndEndsAfterFour) {
    for (int visit = 0; visit < 4; ++visit) Do(Nav::PrisonMeditation, {0}, 0.5f);
    // Each visit gives a quarter less than the first one did: 4.5 * 2.5 = 11.25, which leaves
    // 38.75.
    EXPECT_NEAR(My(Value::Stress).Value(), 50 - 4.5 * (1 + 0.75 + 0.5 + 0.25), 0.01);
    Do(Nav::PrisonMeditation, {}, 0);
    EXPECT_TRUE(Tells("crime/PrisonMeditation", "toomuch"));
}

TEST_F(PrisonDays, SilenceAfterASetUpCostsAYear) {
    // A draw of 0 brings the set-up instead of the rest. Staying silent adds a year and 15
    // authority, and the meditation is not counted.
    Do(Nav::PrisonMeditation, {1, 1}, 0);
    EXPECT_EQ(Term(), 21);
    EXPECT_EQ(My(Value::Authority).Value(), 65);
    EXPECT_EQ(Visits::Today("PrisonMeditation"), 0);
    EXPECT_TRUE(IsOver());
}

TEST_F(PrisonDays, ABribeCountsItselfAndIsPaidWhateverComesOfIt) {
    Do(Nav::PrisonBribe, {0, 0}, 0);
    EXPECT_EQ(My(Value::Diligence).Value(), 27.5f);
    Do(Nav::PrisonBribe, {0, 0}, 0.9f);
    // Both bribes are paid, the failed one too: 10000 - 2000. The term does not change.
    EXPECT_EQ(Money(), 8000);
    EXPECT_EQ(Term(), 20);
    SetMoney(MyEntity, 10);
    Do(Nav::PrisonBribe, {0}, 0);
    EXPECT_TRUE(Tells("crime/PrisonBribe", "not_enough_money"));
    // The attempt without enough money counts as well.
    EXPECT_EQ(Visits::Today("PrisonBribe"), 3);
}

TEST_F(PrisonDays, CryingMayEndInAFightOrInCompany) {
    Do(Nav::PrisonCry, {0}, 0);
    EXPECT_EQ(All<DropdownWithTitle>().size(), 2u) << Shown();
    // The fight needs a choice in both of its dropdowns before it can be answered.
    Choose({0, 0});
    Answer();
    ClosePopups();
    ASSERT_TRUE(IsOver()) << Game.Standing();
    // The same 0.07 gives a minor the plain success text in the next test.
    Do(Nav::PrisonCry, {0}, 0.07f);
    ASSERT_TRUE(Tells("crime/PrisonCry", "suggest_sex"));
    // The draws are changed between the offer and its answer, as the outcome is drawn separately.
    DrawsAre(0.9f);
    Answer(1);
    Wait();
    EXPECT_EQ(Shown("header"), "Less alone") << Shown();
}

TEST_F(PrisonDays, AMinorIsOfferedNothingAndSeesNothingOfAdults) {
    // The adult sentence has to end first, so that the new one is given to a sixteen-year-old.
    Serve(20);
    ClosePopups();
    SetAge(*Me, 16);
    Sentence(5);
    EXPECT_FALSE(Entry(Nav::PrisonMasturbate) || Entry(Nav::PrisonVisit) || Entry(Nav::FindPrisonJob));
    // 0.07 offers an adult company and 0 starts a fight; here both end in the ordinary text.
    Do(Nav::PrisonCry, {0}, 0.07f);
    EXPECT_TRUE(Tells("crime/PrisonCry", "success"));
    Answer();
    Do(Nav::PrisonMeditation, {}, 0);
    EXPECT_TRUE(Tells("crime/PrisonMeditation", "text"));
    Answer();
    Do(Nav::PrisonLibrary, {}, 0);
    EXPECT_TRUE(Tells("crime/PrisonLibrary", "success_text"));
    Answer();
    // Makes the mates adults, so the missing attack is due to the prisoner's age and not to
    // theirs.
    for (ecs::Entity mate : Mates()) SetAge(Of(mate), 18);
    Do(Nav::PrisonCry, {0}, 0);
    EXPECT_TRUE(Tells("crime/PrisonCry", "success")) << "no adult attacks";
    using enum PrisonSituationType;
    EXPECT_EQ(SettingsProvider::Get<PrisonEventsSettings>().GetPrisonEventList(*Model.GetTracker(), *Me),
              (std::vector{Package, PoliceError, EscapeHelp, Insult, CopsCooperate}));
}

TEST_F(PrisonDays, RiotsAlwaysCostYearsAndOnlyTheLastTwoTargetsStayWrecked) {
    // No random situation may come between the riots.
    SettingsProvider::Get<PrisonEventsSettings>()._eventChances = -1;
    // Collects the parameters that the active modifiers touch, in the order in which they are
    // stored.
    auto missed = [&] {
        std::vector<Value> values;
        for (const auto& modifier : MyEntity.GetOrAdd<ParameterModifierComponent>().ParameterModifiers)
            values.push_back(modifier->ParameterAndValueList.at(0).ChangeableParameter);
        return values;
    };
    auto riot = [&](int target, float draws) {
        // Each riot begins in full health, so that earlier ones cannot add up to a death.
        My(Value::Health).Set(100);
        ASSERT_TRUE(Tap(Nav::PrisonRiot));
        Choose({1, target});
        DrawsAre(draws);
        Answer(0);
        Answer();
        // A second riot in the same year is refused, which is why the date moves on by a year
        // afterwards.
        EXPECT_FALSE(Tap(Nav::PrisonRiot));
        WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
    };
    riot(0, 0.99f);
    EXPECT_TRUE(missed().empty());
    // The last two riots hit targets 2 and 4, and these are the two still listed; target 1 has
    // dropped out, and the repeated 2 appears once.
    for (int target : {1, 2, 2, 4}) riot(target, 0);
    EXPECT_EQ(missed(), (std::vector{Value::Smarts, Value::Stress}));
    // Six years for five riots, the first of which wrecked nothing.
    EXPECT_EQ(Term(), 26);
}

TEST_F(PrisonDays, TheInfirmaryTreatsOnlyTheIll) {
    // Illnesses from earlier life would let the first visit succeed.
    Diseases::RemoveAll(*Me);
    Do(Nav::Infirmary, {0}, 0);
    EXPECT_TRUE(Tells("crime/Infirmary", "unsuccess"));
    Answer();
    Diseases::Infect(MyEntity, "asthma");
    Wait();
    ClosePopups();
    SetExactly(My(Value::Diligence), 80);
    Do(Nav::Infirmary, {0}, 0.7f);
    EXPECT_TRUE(Tells("crime/Infirmary", "success"));
    EXPECT_TRUE(Me->CurrentDiseases.empty());
}

TEST_F(PrisonDays, StrengthMakesDangerousAndDiligenceLessSo) {
    SetExactly(My(SkillType::Physical), 80);
    EXPECT_EQ(Me->Parameters->GetDouble(Value::Dangerous)->ConstantValue(), 20);
    SetExactly(My(Value::Diligence), 50);
    // Thirty more diligence takes ten off the danger.
    EXPECT_EQ(Me->Parameters->GetDouble(Value::Dangerous)->ConstantValue(), 10);
}

TEST_F(PrisonDays, AJobPaysEachYearLeadsToAGapAndEndsAtTheGate) {
    SettingsProvider::Get<PrisonEventsSettings>()._eventChances = -1;
    auto& jobs = SettingsProvider::Get<PrisonJobSettings>();
    jobs.YearToFindLetout = 1;
    jobs.FindLetoutChance = jobs.EscapeChance = 1;
    ASSERT_EQ(Model.GetEntities<PrisonVacancyComponent>().size(), 4u);
    Do(Nav::PrisonJobVacancy, {0, 0}, 0.5f);
    // Drops the fixed draws, so the coming year is not ruled by 0.5.
    Chance() = {};
    EXPECT_EQ(Model.GetEntities<PrisonVacancyComponent>().size(), 3u);
    EXPECT_FALSE(Entry(Nav::FindPrisonJob));
    // Read now, because the job is gone once the escape succeeds.
    float pay = MyEntity.At<PrisonJobComponent>().DayIncome, diligence = My(Value::Diligence).Value();

    Model.NextIteration();
    Wait();
    // A lower bound of 180 paid days.
    EXPECT_GE(Money(), 10000 + pay * 180);
    EXPECT_GT(My(Value::Diligence).Value(), diligence);
    while (CurrentPopup() && !Tells("crime/PrisonJob", "content/gap")) Answer();
    Answer(0);
    Answer();
    Wait();
    EXPECT_TRUE(MyEntity.Has<EscapeeComponent>());
    EXPECT_FALSE(MyEntity.Has<PrisonJobComponent>());
}

// Runs once for each situation. Draw turns years until the wanted one is on screen, and Reply
// answers whatever popup is open.
struct PrisonSituationTest : PrisonDays, testing::WithParamInterface<PrisonSituationType> {
    /// Up to its question.
    void Draw() {
        Model.GetTracker()->Reset(); // some come once a life
        My(Value::Health).Set(100);
        for (ecs::Entity parent : Parents)
            if (parent) Of(parent).Parameters->Get(Value::Relationship)->Set(90);
        Model.NextIteration();
        Wait();
        std::string title =
            LocalizationProvider::GetRandom({"crime/PrisonEvent" + reflect::NameOf(GetParam())}, "title");
        // Other popups of the year may come first and are answered away; the limit keeps a missing
        // situation from looping forever.
        for (int others = 0; others < 10 && CurrentPopup() && Shown("header") != title; ++others) Reply(0);
        ASSERT_EQ(Shown("header"), title);
    }
    void Reply(int place) {
        // A percent sign left in the text would be a placeholder nobody filled.
        EXPECT_EQ(Shown().find('%'), std::string::npos) << Shown();
        // Takes the first option of each dropdown, and does nothing where there are none.
        Choose(std::vector(All<DropdownWithTitle>().size(), 0));
        Answer(place);
        Wait();
    }
};

TEST_P(PrisonSituationTest, EveryAnswerIsWrittenDownAndLeavesNoQueueOpen) {
    auto& situations = SettingsProvider::Get<PrisonEventsSettings>();
    situations._eventChances = 100;
    // Leaves only the situation under test in the list, which together with the chance of 100
    // brings it up in the next year.
    std::erase_if(situations._prisonEventSettings,
                  [](const auto& listed) { return listed->prisonSituationType != GetParam(); });
    // The number of answers is known only once the popup is open, so the loop starts with one and
    // corrects itself. With three buttons it draws the situation three times.
    for (int place = 0, answers = 1; place < answers; ++place) {
        // An assertion that fails inside Draw ends only Draw; this wrapper ends the test too.
        ASSERT_NO_FATAL_FAILURE(Draw());
        answers = static_cast<int>(All<ActionButtonView>().size());
        std::string diary = LastDiaryLine();
        Chance().Script(std::vector(12, 0.01f)); // whatever may follow, follows
        Reply(place);
        EXPECT_NE(LastDiaryLine(), diary) << place;
        for (int popups = 0; CurrentPopup() && popups < 8; ++popups) Reply(0);
        ASSERT_TRUE(IsOver()) << place << Game.Standing();
    }
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}
// The values are read from the enum, so a new situation is tested without a change here, but needs
// a text file under its name.
INSTANTIATE_TEST_SUITE_P(All, PrisonSituationTest, testing::ValuesIn(reflect::ValuesOf<PrisonSituationType>()));

} // namespace
