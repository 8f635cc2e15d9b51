#include "game/crime/prison/Inmate.h"
#include "game/model/occupation/EducationService.h"

#include <set>

using namespace Components;

namespace {

struct PrisonSentence : Inmate {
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
    EXPECT_GE(std::ranges::count_if(mates, [](ecs::Entity mate) { return bool(mate); }), 6);
    ASSERT_TRUE(Me->IsPrisoner());

    Serve(1);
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
    MyEntity.Put(PrisonEscapeRequest{});
    MyEntity.Put(PrisonAppealRequest{});
    Wait();
    Sentence(Life);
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
    EXPECT_EQ(Cell().TimeLeft(), WorldDate::FromYears(4));
    for (ecs::Entity mate : Mates()) EXPECT_TRUE(IsAdult(Of(mate)));
}

TEST_F(PrisonSentence, SchoolWentOnWithoutMe) {
    SetAge(*Me, 4);
    ASSERT_TRUE(Game.AgeUp() && Game.AgeUp()) << Game.Standing();
    auto primary = std::dynamic_pointer_cast<EducationService>(Me->CurrentOccupation);
    ASSERT_TRUE(primary);
    SetAge(*Me, 10);
    Sentence(1);
    Serve(1);
    EXPECT_EQ(Me->CurrentOccupation, primary);

    Sentence(2);
    Period& period = Me->OccupationHistory[primary];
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
