/*
 * Checks what moves a person between school, prison and freedom, and what must not. Attend and
 * IsWanted prepare a last school year and a search, PassYear turns the year and counts the
 * questions about what comes next, and the prison helpers lock up and release. Several tests run a
 * loop of rounds on the same person, so each round has to clear away the occupation, sentence or
 * gang it leaves behind.
 */
#include "game/career/OccupationEvents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Vacancy.h"
#include "game/career/school/EducationEvents.h"
#include "game/crime/court/CourtComponents.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/crime/justice/Culprit.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/economy/Payments.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/PersonEvents.h"
#include "game/save/OpenQuestion.h"

using namespace Components;

namespace {

/// A cell opens when the court says so, and by nothing else.
struct CellDoor : Culprit {
    EscapeeSearchSettings& Search = SettingsProvider::Get<EscapeeSearchSettings>();

    /// In their last year there.
    void Attend(EducationType type, int age) {
        // One year younger than asked for, because the coming turn of the year adds it:
        // Attend(HighSchool, 18) starts at 17.
        SetAge(*Me, age - 1);
        auto place = WorldGenerator::GenerateEducationService(type);
        // The new place is added to the organizations that teach this type, so that it belongs to
        // a school before the pupil is sent there.
        for (ecs::Entity entity : Model.GetEntities<OrganizationComponent>())
            if (const auto& school = entity.At<OrganizationComponent>().Organization; school->Teaches(type))
                school->AddService(place);
        MyEntity.Put(ChangeOccupationRequest{place, std::nullopt});
        Wait();
        // Moves the start back until twelve months remain; a school of 48 months would have begun
        // 36 months ago.
        Me->OccupationHistory[place].StartDate -= WorldDate::FromMonths(place->DurationMonths() - 12);
    }
    void IsWanted(int years = 3) {
        Search.AdditionalSentenceYears = {2, 2};
        auto crime = Crimes::Commit(*Me, CrimeType::Burglary);
        // The crime is settled before the search starts, and the escapee component refers to it by
        // its id.
        crime->Resolve();
        MyEntity.Put(EscapeeComponent{WorldDateModule::CurrentDate(), crime->Id, years});
    }
    /// How often I was asked what comes next.
    int PassYear(int answer = 0) {
        int asked = 0;
        // Full health keeps the year's turn from being disturbed by a weak body.
        My(ParameterType::Health).Set(100);
        Model.NextIteration();
        Wait();
        // The limit ends the loop if popups keep coming; IsOver below then reports it.
        for (int popups = 0; popups < 30 && CurrentPopup(); ++popups) {
            asked += Tells("", "next_occupation_content");
            // A negative answer is given to each popup as it is; otherwise the game chooses, and
            // the number itself is not used. The cast makes both branches void.
            answer < 0 ? Answer(answer) : void(Game.AnswerPopup());
            Wait();
        }
        EXPECT_TRUE(IsOver()) << Game.Standing();
        return asked;
    }
};

TEST_F(CellDoor, NobodyWhoIsFoundGoesToSchoolOrIsAskedWhatComesNext) {
    for (auto [age, school] : {std::pair{11, EducationType::PrimarySchool},
                               {14, EducationType::MiddleSchool},
                               {18, EducationType::HighSchool}})
        for (bool found : {true, false}) {
            SCOPED_TRACE(testing::Message() << age << (found ? ", found" : ", free"));
            Attend(school, age);
            Search._baseChance = 2;
            if (found) IsWanted();
            // Only the free eighteen-year-old is asked, and once; the younger go on to the next
            // school and the found sit in a cell.
            EXPECT_EQ(PassYear(), !found && age == 18);
            EXPECT_EQ(Me->IsPrisoner(), found);
            // Longer than the sentence, so the door opens and the check below sees what waits
            // outside.
            if (found) Serve(99);
            ClosePopups();
            EXPECT_EQ(!Me->CurrentOccupation, age == 18) << "the next school waits";
            MyEntity.Put(ChangeOccupationRequest{});
            Wait();
        }
}

/// An old crime comes up in the year in which school ends and the search would have found me.
TEST_F(CellDoor, TheYearOfAnArrestBringsNoSecondOneAndWhoGetsAwayIsAskedWhatComesNext) {
    // Each row is rebuilt with a chance of 100, so the arson added below is sure to come up.
    for (TheCrimeSettings& row : Set<CrimeListSettings>().CrimeList) row = {row.CrimeType, 100};
    Search._baseChance = 2;
    for (Reply reply : {Help, Flee}) {
        Attend(EducationType::HighSchool, 18);
        IsWanted();
        Me->CrimeHistoryList.Add(std::make_shared<Crime>(CrimeType::Arson, WorldDateModule::CurrentDate()));
        Model.NextIteration();
        Wait();
        int arrests = 0, asked = 0;
        for (int popups = 0; popups < 30 && CurrentPopup(); ++popups) {
            // The arrest for the arson has to replace the search, not follow it.
            EXPECT_NE(Shown("header"), "Found");
            asked += Tells("", "next_occupation_content");
            if (IsCharges()) {
                Hire(Free);
            } else if (IsArrest()) {
                ++arrests;
                My(SkillType::Physical).Set(100);
                // The draw is scripted right before the reply that uses it, so that no earlier
                // popup can take it.
                if (reply == Flee) Chance().Script({0});
                Say(reply);
            } else {
                Game.AnswerPopup();
                Wait();
            }
        }
        EXPECT_EQ(arrests, 1);
        // Whoever helps the police goes to prison and is not asked; whoever flees stays free and
        // is asked once.
        EXPECT_EQ(asked, reply == Flee);
        EXPECT_EQ(Me->IsPrisoner(), reply == Help);
        EXPECT_EQ(Count<OpenQuestion>(), 0u) << "whom I love is asked also in a cell";
        if (Me->IsPrisoner()) Serve(99);
        ClosePopups();
    }
}

TEST_F(CellDoor, StaysShutWhateverElseIsOffered) {
    Sentence(5);
    const float money = Money();
    auto job = JobPositionFactory::TryCreate(*Me, {PositionRef{"Waiter"}.Get()});
    auto vacancy = Vacancy::Create(job);
    // The offers are sent straight to the model or the person, past the screens, so the refusal
    // has to come from the systems behind them.
    for (const std::function<void()>& offer : std::vector<std::function<void()>>{
             [&] { Model.Send(Resign{"I am off."}); }, [&] { Model.Send(ApplyJobButton{vacancy}); },
             [&] {
                 MyEntity.Put(EducationEnrollmentRequest{EducationType::CommunityCollege, {}});
             },
             [&] {
                 Model.Send(StartJoinTheGangActivityRequest{Me->Id, Gang::All().front().Id()});
             }}) {
        offer();
        Wait();
        ClosePopups();
        EXPECT_TRUE(Me->IsPrisoner());
        EXPECT_EQ(Money(), money);
        EXPECT_FALSE(MyEntity.Has<GangMemberComponent>());
    }
    // A refused resignation must leave no line in the diary either.
    EXPECT_EQ(Me->AgeLog.AsString(*Me).find("I am off."), std::string::npos);
}

TEST_F(CellDoor, WhoSitsPaysForNoUniversity) {
    SetAge(*Me, 20);
    Attend(EducationType::HighSchool, 18);
    // School has to end before the enrollment below.
    PassYear();
    MyEntity.Put(EducationEnrollmentRequest{EducationType::CommunityCollege, {}});
    Wait();
    ClosePopups();
    // Asserted first, since an empty list after the sentence proves nothing unless a payment was
    // there.
    ASSERT_EQ(MyEntity.At<PaymentPayer>().PaymentsId.size(), 1u);
    Sentence(5);
    EXPECT_TRUE(MyEntity.At<PaymentPayer>().PaymentsId.empty());
}

TEST_F(CellDoor, ALiferStaysOneWhateverTheyAreCaughtWith) {
    // The new theft is worth one year, so a life sentence at the end can only come from the old
    // one.
    TermIs(1);
    Sentence(Life);
    MyEntity.Put(PrisonEscapeRequest{});
    Wait();
    ASSERT_FALSE(Me->IsPrisoner());
    Arrest(CrimeType::Shoplifting);
    Say(Help);
    Hire(Free);
    ClosePopups();
    ASSERT_TRUE(Me->IsPrisoner());
    EXPECT_TRUE(Cell().LifeSentence());
}

TEST_F(CellDoor, WhoLeftSchoolForAGangDoesNotGoBack) {
    for (bool joins : {false, true}) {
        Attend(EducationType::HighSchool, 19);
        if (joins) {
            Gangs::Join(MyEntity, Gang::All().front(), 50, 50, "StreetGang");
            // Joining alone does not end school; the resignation does, and it is what the release
            // must respect.
            Model.Send(Resign{});
            Wait();
        }
        ASSERT_EQ(!Me->CurrentOccupation, joins);
        Sentence(3);
        ClosePopups();
        MyEntity.Put(PrisonAppealRequest{});
        Wait();
        ClosePopups();
        ASSERT_FALSE(Me->IsPrisoner());
        // Out on appeal, the pupil is back at school, while the gang member still has no
        // occupation.
        EXPECT_EQ(!Me->CurrentOccupation, joins);
    }
}

TEST_F(CellDoor, AGangIsAnAnswerToWhatComesNext) {
    for (bool joins : {true, false}) {
        Attend(EducationType::HighSchool, 18);
        MyEntity.Put(StreetGangMemberComponent{StreetGangType::Toxin, StreetGangMemberRank::Thug, 16});
        // Accepting the gang's offer takes the place of the question; turning it down with -1
        // brings it.
        EXPECT_EQ(PassYear(joins ? 0 : -1), !joins);
        EXPECT_EQ(MyEntity.Has<GangMemberComponent>(), joins);
        // The first round joins, and the second has to begin without a gang.
        MyEntity.Remove<GangMemberComponent>();
    }
}

} // namespace
