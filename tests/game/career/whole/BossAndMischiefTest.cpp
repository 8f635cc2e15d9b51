/*
 * Plays out what bosses and colleagues do to a working life: requests to the boss, flattery,
 * bullying, pranks and rumours. A test first takes a job or a school place, then meets somebody
 * there, which fills the shared entity that the other helpers read. Then it taps a tile with the
 * random draws fixed, so that one chosen outcome follows, and reads the result from the job, the
 * parameters or the open popup.
 */
#include "game/career/jobs/Salary.h"
#include "game/career/whole/WorkingLife.h"
#include "game/life/people/NpcScreenController.h"
#include "game/social/RelationComponents.h"

using namespace Components;

namespace {

// MeetBoss or MeetPeer must run before Their, because both set the entity it looks into.
struct AtWork : WorkingLife {
    ecs::Entity Other;

    Parameter& Their(ParameterType type) const { return *Other.At<NpcComponent>().Npc->Parameters->Get(type); }
    void MeetBoss(float liking) {
        Other = OpenScreenOf([](const Npc& npc) { return npc.IsBoss(); });
        // Liking, smarts, looks and skills all get fixed values, so that a generated character
        // does not sway the boss's answer.
        SetExactly(Their(ParameterType::Relationship), liking);
        SetExactly(Their(ParameterType::Sympathy), liking);
        SetExactly(My(ParameterType::Smarts), 60);
        SetExactly(My(ParameterType::Looks), 60);
        for (SkillType skill : reflect::ValuesOf<SkillType>()) My(skill).Set(35);
    }
    void MeetPeer() {
        Other = OpenScreenOf([&](const Npc& npc) {
            return !npc.IsBoss() && !npc.IsRelationship() && (npc.IsClassmate(*Me) || npc.IsCoWorker(*Me));
        });
        SetAge(*Other.At<NpcComponent>().Npc, Me->AgeInYears());
    }
    bool IsOpen(Nav tile) const { return Entry(tile)->Element->IsEnable(tile); }
    void Knock(Nav wish, float draw) {
        ASSERT_TRUE(IsOpen(wish) && Tap(wish));
        // The draw is fixed only after the tile is tapped, so it decides the boss's answer.
        // Afterwards the generator is renewed with a fresh seed, so the fixed value does not leak
        // into the next round. A failed ASSERT leaves this helper only, not the test that called
        // it.
        DrawsAre(draw);
        ASSERT_TRUE(Game.Press(CommonText("activity_boss_knock")));
        Game.Settle();
        Chance() = {};
        Chance().Seed(++Seed);
    }
    void Do(Nav mischief, float draw) {
        ASSERT_TRUE(Tap(mischief));
        // Unlike Knock, this leaves the draws fixed; a test that goes on to something else has to
        // set or renew them itself.
        DrawsAre(draw);
        Answer();
    }
    std::uint64_t Seed = 100;
};

TEST_F(AtWork, WithNoRungAboveTheBossHoldsMyOwnPosition) {
    // The cast gives write access to the shared configuration, so that Waiter can lose its next
    // rung before anybody is hired.
    const auto waiter = std::const_pointer_cast<PositionConfiguration>(PositionRef{"Waiter"}.Get());
    waiter->_type = "Big";
    waiter->_promotionPosition = {};
    Employ("Waiter");
    MeetBoss(50);
    const auto* job = dynamic_cast<const SimpleWorkService*>(Other.At<NpcComponent>().Npc->CurrentOccupation.get());
    ASSERT_TRUE(job);
    // Compares pointers: the boss must hold the very same configuration, not one that looks alike.
    EXPECT_EQ(job->PositionConfiguration, waiter);
}

TEST_F(AtWork, TheBossSaysYesNoOrGoodbye) {
    enum Outcome { Granted, Refused, Dismissed };
    struct Case {
        Nav Wish;
        const char* Position;
        float Productivity, Wealth, Draw;
        Outcome Expected;
    };
    // Neighbouring cases differ in few values to show what tips the answer. A waiter at
    // productivity 80 is promoted on a draw of 0.5, one at 70 is refused on 0.9, and one at 29 is
    // dismissed on 0.3.
    const Case cases[] = {
        {Nav::AskPromotion, "Waiter", 80, 90, 0.5f, Granted}, {Nav::AskPromotion, "Waiter", 70, 90, 0.9f, Refused},
        {Nav::AskPromotion, "Cook", 80, 90, 0.9f, Refused},   {Nav::AskPromotion, "Waiter", 29, 90, 0.3f, Dismissed},
        {Nav::AskRise, "Waiter", 80, 90, 0.1f, Granted},      {Nav::AskRise, "Waiter", 80, 55, 0.9f, Refused},
        {Nav::AskRise, "Waiter", 20, 55, 0.5f, Dismissed}};
    for (const Case& one : cases) {
        SCOPED_TRACE(&one - cases);
        auto job = Employ(one.Position, one.Wealth);
        job->Productivity->Set(one.Productivity);
        MeetBoss(80);
        Knock(one.Wish, one.Draw);
        ClosePopups();
        // The empty occupation is tested first. After that another job object means a promotion,
        // and more than the 3000 that Employ agrees on means a rise; with neither, the boss
        // refused.
        EXPECT_EQ(!Me->CurrentOccupation                               ? Dismissed
                  : Me->CurrentOccupation != job || job->Salary > 3000 ? Granted
                                                                       : Refused,
                  one.Expected);
        if (one.Expected == Refused) {
            // Has to be read before going home, because IsOpen needs the tile to be listed on the
            // current screen.
            EXPECT_FALSE(IsOpen(one.Wish)) << "once a year";
        }
        GoHome();
    }
}

TEST_F(AtWork, ARiseThatNobodyCanPayIsRefused) {
    auto job = Employ("Waiter", 45);
    job->Productivity->Set(80);
    for (ParameterType type : {ParameterType::Smarts, ParameterType::Looks}) Me->Parameters->Get(type)->SetValue(100);
    MeetBoss(80);
    Knock(Nav::AskRise, 0.95f);
    // Looks at both places where a rise could show: the component on my entity and the salary of
    // the job.
    EXPECT_FALSE(MyEntity.Has<BossPayRiseComponent>());
    EXPECT_EQ(job->Salary, 3000);
}

TEST_F(AtWork, APromiseEndsWithTheJobAndFlatteryOpensTheDoor) {
    Employ("Waiter", 20);
    MyEntity.Put(BossPayRiseComponent{});
    EXPECT_EQ(Employ("Cleaner")->Salary, 3000);
    EXPECT_FALSE(MyEntity.Has<BossPayRiseComponent>());

    MeetBoss(50);
    EXPECT_FALSE(IsOpen(Nav::AskRise));
    DrawsAre(0.5f);
    EXPECT_TRUE(Tap(Nav::SuckUp)); // 54 points
    EXPECT_NEAR(Their(ParameterType::Relationship).Value(), 54, 0.01f);
    // The second flattery goes on from 54 and lifts the liking far enough for the rise to be asked
    // for. It is also the last one allowed, so the tile closes.
    EXPECT_TRUE(Tap(Nav::SuckUp));
    EXPECT_FALSE(IsOpen(Nav::SuckUp));
    EXPECT_TRUE(IsOpen(Nav::AskRise));
}

TEST_F(AtWork, AReportEndsAJobOrAStudyButNoSchool) {
    for (std::string authority : {"Hr", "Decan", "Director"})
        for (bool insult : {false, true}) {
            SCOPED_TRACE(authority);
            // The round before left the draws fixed at 0.7, and a new job or school place should
            // not be generated from them.
            Chance() = {};
            Chance().Seed(++Seed);
            GoHome();
            if (authority == "Hr")
                Employ("Waiter");
            else
                Become(PlaceAt(authority == "Decan" ? EducationType::University : EducationType::HighSchool));
            MeetPeer();
            Do(Nav::Bully, 0.7f);
            Answer();
            EXPECT_TRUE(Tells("social/work/Bully", authority + "/report"));
            Answer();
            DrawsAre(0.7f);
            // Answer 0 is the insult and 1 the milder reply. Of the six rounds only two end the
            // occupation: the insult at work and the insult at university.
            Answer(insult ? 0 : 1);
            Answer();
            EXPECT_EQ(!Me->CurrentOccupation, insult && authority != "Director");
        }
}

// The empty body makes the fixture a concrete class, so that a plain TEST can create and destroy a
// whole life within a block.
struct Reported : AtWork {
    void TestBody() override {}
};
TEST(AReport, IsHeardAfterARestartToo) {
    for (int read : {1, 2}) {
        // Declared outside the block so that the saved state outlives the game that wrote it.
        std::shared_ptr<engine::MemoryDisk> disk;
        {
            Reported life;
            life.Employ("Waiter");
            life.MeetPeer();
            life.Do(Reported::Nav::Bully, 0.7f);
            for (int popup = 0; popup < read; ++popup) life.Answer();
            disk = life.Game.Disk();
            engine::Single<ui::Stage>().Quit();
        }
        // The first restart must show the report again and answers it to the end; the second must
        // find it settled.
        for (bool isOpen : {true, false}) {
            HeadlessGame next(2, disk);
            SettingsProvider::Get<CommonSettings>().DisableStories = true;
            next.Pass(3);
            next.AnswerPopup();
            next.Settle();
            EXPECT_EQ(bool(Reported::Tells("social/work/Bully", "Hr/report")), isOpen) << next.Standing();
            for (int tries = 0; tries < 9 && Reported::CurrentPopup() && next.AnswerPopup(); ++tries) next.Settle();
            engine::Single<ui::Stage>().Quit();
        }
    }
}

TEST_F(AtWork, OnePrankTooManyHurtsButNoAdultStrikesAChild) {
    Employ("Waiter");
    MeetPeer();
    for (int prank = 0; prank < 3; ++prank) {
        Do(Nav::Prank, 0.5f);
        Answer();
    }
    Parameter& health = My(ParameterType::Health);
    SetExactly(health, 50);
    // Only my age changes, so the fourth prank is played on an adult by a child and costs nothing.
    // At 30 the same tap takes at least 4 of the 50 health points, without a popup and without
    // raising the count of 3.
    SetAge(*Me, 12);
    Tap(Nav::Prank);
    EXPECT_EQ(health.Value(), 50);
    SetAge(*Me, 30);
    Tap(Nav::Prank);
    EXPECT_LE(health.Value(), 46);
    EXPECT_FALSE(CurrentPopup());
    EXPECT_EQ(Other.At<CommunicationCounter>().Count, 3);
}

TEST_F(AtWork, ARumourGoesRoundComesBackOrCostsTheJob) {
    Employ("Waiter");
    MeetPeer();
    SetExactly(My(ParameterType::Happiness), 50);
    SetExactly(Their(ParameterType::Relationship), 50);
    // Rising draws lead to worse outcomes: 0.25 adds 1.5 happiness, 0.7 costs more than 9 points
    // of the peer's liking, 0.9 costs the job. That one comes last, since the peer was met through
    // the job.
    Do(Nav::SpreadRumors, 0.25f);
    Answer();
    EXPECT_NEAR(My(ParameterType::Happiness).Value(), 51.5f, 0.01f);
    Do(Nav::SpreadRumors, 0.7f);
    Answer();
    EXPECT_LT(Their(ParameterType::Relationship).Value(), 41);
    Do(Nav::SpreadRumors, 0.9f);
    Answer();
    EXPECT_FALSE(Me->CurrentOccupation);
    EXPECT_TRUE(IsOver());
}

} // namespace
