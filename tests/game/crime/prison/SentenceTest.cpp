/*
 * Takes a prison term from the sentence to its end and checks the block, the cellmates, the
 * history and the log on the way. A test sentences the player through the Inmate fixture, changes
 * the term or puts a request on the player's entity, and lets the game settle with Wait or pass
 * years with Serve before it looks. Further tests cover what prison does to the rest of a life:
 * gang rank, friends left inside, the wording of news, school, and travel back in time. One test
 * needs no player and damages loaded settings to see the fault named.
 */
#include "game/core/ContentCheck.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/crime/prison/Inmate.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/death/TimeMachine.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/social/communication/Speech.h"

#include <set>

using namespace Components;

namespace {

struct PrisonSentence : Inmate {
    // The set drops repeats, so a size of 8 also proves that no two mates share a nickname.
    std::set<std::string> Nicknames() const {
        std::set<std::string> names;
        for (ecs::Entity mate : Mates()) names.insert(Of(mate).Nickname);
        return names;
    }
    void Add(int years) {
        Extensions::AddSentence(MyEntity, WorldDate::FromYears(years));
        Wait();
    }
};

TEST_F(PrisonSentence, TheSameCellmatesAreThereNextYearAndGoneAfterTheRelease) {
    Sentence(2);
    EXPECT_EQ(Me->SubLocationType, SubLocationType::Prison);
    auto mates = Mates();
    ASSERT_EQ(Nicknames().size(), 8u);
    ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
    ClosePopups();
    // A mate's handle turns false once its entity is gone. Up to two of the eight may leave within
    // the year.
    EXPECT_GE(std::ranges::count_if(mates, [](ecs::Entity mate) { return bool(mate); }), 6);
    ASSERT_TRUE(Me->IsPrisoner());

    Mates().front().Put(StoryNpc{}); // one of them is waited for by a story
    Serve(1);
    // Tells is asked before AnswerPopup, so the popup looked for stays open for the check below.
    // The loop also ends when there is nothing to answer, or after nine popups.
    for (int scene = 0; scene < 9 && !Tells("crime/Prison", "final_content") && Game.AnswerPopup(); ++scene) Wait();
    EXPECT_TRUE(Tells("crime/Prison", "final_content"));
    EXPECT_EQ(Me->SubLocationType, SubLocationType::World);
    EXPECT_EQ(Me->PrisonHistory.Records().size(), 1u);
    EXPECT_TRUE(std::ranges::none_of(mates, [](ecs::Entity mate) { return bool(mate); }));
    EXPECT_FALSE(MyEntity.Has<EscapeeComponent>());
}

TEST_F(PrisonSentence, AChangedTermMovesMeThereAndBackIntoAFullBlock) {
    Sentence(3);
    Serve(1);
    WorldDate began = Cell().SentenceDate;
    auto first = Nicknames();
    // Two years are left here. One more makes three and moves the player to medium security;
    // taking it off again must bring back the first block with the same people. Neither move
    // counts as a release, so the sentence date stays and the history remains empty.
    Add(1);
    EXPECT_EQ(Cell().Configuration.SecurityLevel, SecurityLevel::Medium);
    EXPECT_TRUE(Tells("crime/Prison", "transfer_content"));
    EXPECT_EQ(Mates().size(), 8u);
    Add(-1);
    EXPECT_EQ(Nicknames(), first);
    EXPECT_EQ(Cell().Organization->Services().size(), 9u);
    EXPECT_EQ(Cell().SentenceDate, began);
    EXPECT_TRUE(Me->PrisonHistory.Records().empty());
}

TEST_F(PrisonSentence, LifeEndsOnlyByAnEscapeAndAnEarlyRequestIsDropped) {
    // Both requests are made while the player is still free. If they were kept, they could end the
    // sentence that follows.
    MyEntity.Put(PrisonEscapeRequest{});
    MyEntity.Put(PrisonAppealRequest{});
    Wait();
    Sentence(Life);
    // Neither 200 years taken off nor 100 years served may wear a life sentence down, which is why
    // more than 1000 years must still be left at the escape.
    Add(-200);
    Serve(100);
    ASSERT_TRUE(Me->IsPrisoner());
    MyEntity.Put(PrisonEscapeRequest{});
    Wait();
    EXPECT_FALSE(Me->IsPrisoner());
    EXPECT_TRUE(MyEntity.At<EscapeeComponent>().LifeSentence);
    EXPECT_GT(MyEntity.At<EscapeeComponent>().YearsLeft, 1000);
    EXPECT_FALSE(CurrentPopup());
}

TEST_F(PrisonSentence, ATeenagerMovesAtEighteenAndOnlyThen) {
    SetAge(*Me, 17);
    Sentence(5);
    ASSERT_FALSE(Cell().Configuration.IsForAdults());
    ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
    Wait();
    EXPECT_EQ(Cell().Configuration.SecurityLevel, SecurityLevel::Medium);
    // One of the five years was served among teenagers, and the move carries the other four over.
    EXPECT_EQ(Cell().TimeLeft(), WorldDate::FromYears(4));
    for (ecs::Entity mate : Mates()) EXPECT_TRUE(IsAdult(Of(mate)));
}

TEST_F(PrisonSentence, TheTimeMachineLeadsIntoACellAndOutOfIt) {
    // Without this a random death could end the life during the years lived below.
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    auto live = [&](int years) {
        // A failed ASSERT_TRUE leaves this lambda only; the test itself goes on.
        for (; years > 0; --years) ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
        ClosePopups();
    };
    auto goBack = [&](int years) {
        EventSystem::Send(Messages::TimeMachineUse(years));
        Game.Pass(6);
        ClosePopups();
    };
    // Counted from the start, the term runs from year 2 to year 4. Going back one year lands in
    // year 3, inside the cell, and two more in year 1, before the sentence.
    live(2);
    Sentence(2);
    live(2);
    ASSERT_FALSE(Me->IsPrisoner());
    goBack(1);
    EXPECT_EQ(Doors(), CellDoors);
    EXPECT_EQ(Cellmates(*Model.World(), *Model.GetCharacter()).size(), 8u);
    goBack(2);
    EXPECT_FALSE(Model.GetCharacter()->IsPrisoner());
    EXPECT_TRUE(Doors().contains(Nav::ActivitiesScreen) && Doors().contains(Nav::RelationshipsScreen));
    for (ecs::Entity npc : Model.GetNpcEntities()) EXPECT_FALSE(Of(npc).IsPrisoner());
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

TEST_F(PrisonSentence, OnlyAnEscapeCountsAsOne) {
    int escapes = 0, fromMedium = 0;
    auto any = ecs::Query<ecs::Inc<EscapeEvent>>(World()).Listen([&](ecs::Entity) { ++escapes; });
    auto medium = ecs::Query<ecs::Inc<EscapeMediumPrisonEvent>>(World()).Listen([&](ecs::Entity) { ++fromMedium; });
    // One term is served and one is ended by an appeal: two entries in the history, but no escape
    // event.
    Sentence(8);
    Serve(8);
    Sentence(8);
    MyEntity.Put(PrisonAppealRequest{});
    Wait();
    EXPECT_EQ(Me->PrisonHistory.Records().size(), 2u);
    EXPECT_EQ(escapes + fromMedium, 0);
    // The escape from the short term raises the general event only, the one from the eight-year
    // term raises both, hence 2 and 1.
    for (int years : {2, 8}) {
        Sentence(years);
        MyEntity.Put(PrisonEscapeRequest{});
        Wait();
    }
    EXPECT_EQ(std::pair(escapes, fromMedium), std::pair(2, 1));
}

TEST_F(PrisonSentence, TheStreetPromotesWhoComesOut) {
    SetAge(*Me, 16);
    for (auto [escapes, news] : {std::pair{true, "after_escape_content"}, {false, "after_prison_content"}}) {
        // Put anew in each round, so the second way out has to earn the promotion from Rookie
        // again.
        MyEntity.Put(StreetGangMemberComponent{StreetGangType::Toxin, StreetGangMemberRank::Rookie, 15});
        Sentence(1);
        if (escapes) MyEntity.Put(PrisonEscapeRequest{});
        escapes ? Wait() : Serve(1);
        bool isTold = false;
        for (int i = 0; i < 20 && CurrentPopup(); ++i) {
            // Checked before the answer closes the popup, and collected over all of them because
            // the gang's news may stand behind others.
            isTold |= Tells("crime/gangs/StreetGangs", news);
            Answer();
            Game.Settle();
        }
        EXPECT_TRUE(isTold) << news;
        ASSERT_FALSE(Me->IsPrisoner());
        EXPECT_EQ(MyEntity.At<StreetGangMemberComponent>().Rank, StreetGangMemberRank::Thug);
        // The first round leaves an escapee behind; the second must start without that mark.
        MyEntity.Remove<EscapeeComponent>();
    }
}

TEST_F(PrisonSentence, FriendsWhoStayInsideGetALine) {
    auto tells = [&] {
        for (const std::string& line : LocalizationProvider::GetAll({"crime/Prison"}, "friends_stay_log"))
            if (Me->AgeLog.AsString(*Me).find(line) != std::string::npos) return true;
        return false;
    };
    // The round without friends has to come first, because a line once written would still be
    // found in the log afterwards.
    for (bool friends : {false, true}) {
        Sentence(1);
        if (friends) Of(Mates().front()).SetPersonalRelationship(PersonalRelationshipType::Friend);
        Serve(1);
        ClosePopups();
        EXPECT_EQ(tells(), friends);
    }
}

TEST_F(PrisonSentence, NewsFromOutsideComesByLetter) {
    for (bool inside : {false, true}) {
        if (inside) Sentence(1);
        for (auto [file, key] : {std::pair{"career/NpcPromotion", "agelog"},
                                 {"crime/gangs/StreetGangs", "too_old_for_this_content"},
                                 {"model/ParameterBoost", "text/Stress"},
                                 {"pets/DeadAnimal", "result"},
                                 {"social/npclife/BreakRequest", "description/request"},
                                 {"social/npclife/DivorceRequest", "diary/result"}})
            EXPECT_EQ(AsToldTo(*Me, {file}, key), inside ? std::string(key) + "/Prisoner" : key);
    }
}

TEST_F(PrisonSentence, ANewFamilyComesOnVisitingDay) {
    for (bool inside : {false, true}) {
        if (inside) Sentence(1);
        Model.Send(StepFamilyCreated{});
        Wait();
        // Both keys are checked in both rounds, so exactly one of the two texts may appear.
        EXPECT_EQ(Tells("", "adoption_text"), !inside);
        EXPECT_EQ(Tells("", "adoption_text/Prisoner"), inside);
        ClosePopups();
    }
}

TEST(PrisonContent, AnAgeWithoutAPrisonAndAJobWithoutARowAreNamed) {
    engine::Runtime fresh;
    auto& prisons = SettingsProvider::Get<PrisonSettings>();
    // The settings are changed in place. Ending the last range at 99 leaves age 100 without a
    // prison, and the fault has to name the file, the level and that age.
    prisons.Prisons.back().AgeRange.Max = 99;
    EXPECT_EQ(ContentFaults::Of(prisons, "PrisonSettings"),
              std::vector<std::string>{"Prison.json: Prisons: none of level Maximum takes age 100"});
    auto& jobs = SettingsProvider::Get<PrisonJobSettings>();
    jobs.Configurations.pop_back();
    EXPECT_EQ(ContentFaults::Of(jobs, "PrisonJobSettings"),
              std::vector<std::string>{"PrisonJob.json: Configurations: Loader has no row"});
}

TEST_F(PrisonSentence, SchoolWentOnWithoutMe) {
    SetAge(*Me, 4);
    ASSERT_TRUE(Game.AgeUp() && Game.AgeUp()) << Game.Standing();
    auto primary = std::dynamic_pointer_cast<EducationService>(Me->CurrentOccupation);
    ASSERT_TRUE(primary);
    SetAge(*Me, 10);
    Sentence(1);
    const auto lines = [&] { return Me->AgeLog.Log().Last().second.Records.size(); };
    const std::size_t before = lines();
    Serve(1);
    // Compares pointers: the very same service must be taken up again, not a new one of the same
    // kind.
    EXPECT_EQ(Me->CurrentOccupation, primary);
    EXPECT_EQ(lines(), before + 2) << "free again, and back at school";

    Sentence(2);
    Period& period = Me->OccupationHistory[primary];
    // Backdates primary school to a start seven years ago and an end two years ago. After the two
    // years inside, the player is expected to be one year into middle school, with primary
    // finished.
    period.StartDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(7);
    period.EndDate = period.StartDate + WorldDate::FromYears(5);
    Serve(2);
    auto* next = dynamic_cast<EducationService*>(Me->CurrentOccupation.get());
    ASSERT_TRUE(next);
    EXPECT_EQ(next->Type, EducationType::MiddleSchool);
    EXPECT_TRUE(primary->EducationFinished);
    EXPECT_FALSE(Me->GetServiceGroupId().empty()) << "or a load would lose the place";
    EXPECT_EQ(Me->OccupationHistory.At(Me->CurrentOccupation).Duration(), WorldDate::FromYears(1));
}

} // namespace
