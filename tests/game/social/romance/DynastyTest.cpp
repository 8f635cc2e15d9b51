/*
 * Checks what lasts when a life ends, passes to a child, is wound back a year or is interrupted by
 * quitting. Tests that quit keep the game in an optional and hand it to QuitAndStart, then run
 * their checks on the game that has started again. Entities found before a restart belong to the
 * old game, so people are looked up afterwards by id, tie or kinship. What must survive is copied
 * beforehand as a plain value or held through a person's own pointer.
 */
#include "support/Love.h"

#include "engine/time/Loop.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/health/diseases/Diseases.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/death/TimeMachine.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/life/start/NewLife.h"
#include "game/save/SaveDataManager.h"
#include "game/social/RelationComponents.h"
#include "game/social/romance/Couple.h"
#include "game/ui/popups/notices/BornPopup.h"
#include "support/Restart.h"

using namespace Components;

namespace {

using Dynasty = Love;
using Kin = FamilyRelationshipType;

bool IsOnLastPage() { return Romance::Popup() && Romance::Popup()->Shows<DeathPopup>(); }

void GoBackAYear(Romance& game) {
    EventSystem::Send(Messages::TimeMachineUse(1));
    game.Pass(6);
    game.ClosePopups();
}

// One death serves three ways of backing out: refusing at once, choosing the child and then going
// back, and going home. Each pass needs the last page that the pass before brought back, because
// its button starts the next attempt.
TEST_F(Dynasty, EveryWayOutBringsTheLastPageBackOnce) {
    auto kid = HaveKids(1).at(0);
    Die();
    const std::function<void()> ways[] = {[&] { Reply({0}); },
                                          [&] {
                                              Reply({1});
                                              TapRow(kid);
                                              Reply({0});
                                              Model.Send(NavigationBack{});
                                          },
                                          [&] {
                                              Reply({1});
                                              Model.Send(NavigationHome{});
                                          }};
    for (const auto& leave : ways) {
        ASSERT_TRUE(Press("Go on as my child"));
        Settle();
        // Without this check the test could pass with the last page never having closed.
        ASSERT_FALSE(IsOnLastPage());
        leave();
        Settle();
        ASSERT_TRUE(IsOnLastPage()) << Standing();
    }
}

TEST(LastPage, ComesBackFromTheScreenOfANewLife) {
    Romance game;
    ASSERT_TRUE(game.AgeUp()) << game.Standing();
    game.ClosePopups();
    game.Die();
    ASSERT_TRUE(IsOnLastPage());
    game.Model.Send(NewLifeClick{});
    game.Pass(2);
    ASSERT_TRUE(ScreenManager::Instance().CurrentScreen()->Find("pages")->Find<ui::Button>("left")->Press());
    game.Pass(6);
    if (!IsOnLastPage()) game.AnswerPopup(); // how it ended
    game.Settle();
    EXPECT_TRUE(IsOnLastPage()) << "nobody lives on: " << game.Standing();
}

// The three routes to an heir are paired with an adult of 40, a child of 10 and a newborn. The
// heir is given things that must carry over (licence, orientation, money) and a disease that must
// not; my own millions and tracked visit must stay behind as well.
TEST(Succession, KeepsTheHeirAndRearrangesTheFamily) {
    enum class From { LastPage, Menu, HerScreen };
    for (auto [from, age] : {std::pair{From::LastPage, 40}, {From::Menu, 10}, {From::HerScreen, 0}}) {
        SCOPED_TRACE(age);
        std::optional<Romance> game(std::in_place);
        auto kids = game->HaveKids(2);
        const auto kid = Romance::NpcOf(kids[0]);
        const WorldDate handedOver = WorldDateModule::CurrentDate();
        ecs::Entity lover = game->Meet(Romance::Tie::Lover);
        Romance::SetAge(*kid, age);
        Romance::SetMoney(kids[0], 777);
        Romance::SetMoney(game->MyEntity(), 5e6f);
        kid->HaveDrivingLicense = true;
        kid->Sexuality = Sexuality::Bisexual;
        kid->CurrentDiseases.push_back(Diseases::CaseOf(*DiseasesSettings::Get().Find("asthma")));
        game->Model.GetTracker()->Track(ActivityVisit{"Sterility"});

        if (from == From::LastPage) game->Die();
        if (from == From::Menu) game->Press("menu");
        if (from == From::HerScreen) game->Open(kids[0]);
        game->Settle();
        ASSERT_TRUE(from == From::HerScreen ? game->Do(Romance::Nav::StartDynastyInteraction)
                    : from == From::Menu    ? game->Do(Romance::Nav::StartDynasty)
                                            : game->Press("Go on as my child"));
        game->Settle();
        game->Reply({1});
        // From her own screen the heir is chosen already, so there is no row to tap.
        if (from != From::HerScreen) game->TapRow(kids[0]);
        Romance::Answers().at(1)->Press();
        Romance::Answers().at(1)->Press();
        game->Settle();
        EXPECT_EQ(Romance::Popup() != nullptr, from == From::LastPage) << "he is mourned";
        game->ClosePopups();

        EXPECT_FALSE(lover);
        EXPECT_EQ(game->Her->FamilyRelationship, Kin::Parent);
        EXPECT_EQ(game->Her->PersonalRelationship(), Romance::Tie::None);
        EXPECT_FALSE(game->Model.GetFirst<DeathProcess>());
        EXPECT_TRUE(game->Model.GetTracker()->GetTracks<ActivityVisit>().empty());
        EXPECT_TRUE(game->Model.AllClearOnMainScreen());
        // The same checks run before and after a restart, so a change made only in memory and not
        // saved fails in the second round.
        for (int start = 0; start < 2; ++start) {
            EXPECT_EQ(game->Faults(), std::vector<std::string>());
            const Character& heir = game->Me();
            EXPECT_EQ(heir.Id, kid->Id);
            EXPECT_TRUE(heir.HaveDrivingLicense && heir.Sexuality == Sexuality::Bisexual);
            EXPECT_TRUE(heir.CurrentDiseases.empty());
            EXPECT_GE(Romance::Money(game->MyEntity()), 777);
            const std::string diary = game->Me().AgeLog.AsString(heir);
            EXPECT_TRUE(std::ranges::any_of(LocalizationProvider::GetAll("born_poor_family"),
                                            [&](const auto& poor) { return diary.find(poor) != diary.npos; }))
                << "the other side of the family is told, not my millions: " << diary;
            EXPECT_EQ(game->Relatives(Kin::Parent).size(), from == From::LastPage ? 1u : 2u);
            EXPECT_EQ(game->Relatives(Kin::Sibling).size(), 1u);
            if (start == 0) QuitAndStart(game);
        }
        EXPECT_TRUE(game->AgeUp()) << game->Standing();
        game->ClosePopups();
        // The earliest year the game can return to is the one of the handover; anything older
        // would lead back into the parent's life.
        EXPECT_EQ(std::ranges::min(engine::Single<SaveDataManager>().GetAvailableIterations()), handedOver)
            << "no way back into the parent's years";
    }
}

// The quit comes zero, one or two frames after the iteration, to catch a birth that is half done.
// Twins are expected, so a lost birth would give 0 children and a repeated one 4. The reaction put
// on her must come through the restart too.
TEST(Birth, IsNeitherLostNorRepeatedByAQuitInAnyFrame) {
    for (int frames = 0; frames < 3; ++frames) {
        std::optional<Romance> game(std::in_place);
        game->Expect(2);
        game->HerEntity.Put(SexualityReaction{Sexuality::Bisexual, -4, 1});
        game->Model.NextIteration();
        for (int frame = 0; frame < frames; ++frame) engine::Single<engine::Loop>().Advance(0.02);
        QuitAndStart(game);
        EXPECT_TRUE(game->Model.GetFirst<SexualityReaction>());
        EXPECT_TRUE(game->AgeUp() && game->AgeUp());
        EXPECT_EQ(game->Relatives(Kin::Kid).size(), 2u) << frames;
    }
}

TEST(Names, AreAskedForAgainAfterAQuitUnderTheQuestion) {
    std::optional<Romance> game(std::in_place);
    game->Me().BirthLastName = "Frost";
    // Quits twice under the open question, which must be back after each start, then answers it
    // and quits once more to see that it stays answered. The ASSERT leaves only this lambda, not
    // the test.
    auto quitUnder = [&](const char* button) {
        for (int start = 0; start < 2; ++start) {
            ASSERT_TRUE(Romance::FindButton(button)) << "start " << start << ", " << game->Standing();
            QuitAndStart(game);
        }
        EXPECT_TRUE(Romance::Press(button));
        game->Settle();
        EXPECT_FALSE(Romance::Popup()) << game->Standing();
        QuitAndStart(game);
        EXPECT_FALSE(Romance::Popup()) << game->Standing();
    };
    game->Expect(1);
    game->PassYear();
    ASSERT_TRUE(Romance::Popup() && Romance::Popup()->Shows<BornPopup>()) << game->Standing();
    quitUnder("OK");
    const std::string name = Romance::NpcOf(game->Relatives(Kin::Kid).at(0))->FirstName;
    EXPECT_NE(game->Me().AgeLog.AsString(game->Me()).find(name), std::string::npos) << "the diary tells of the birth";

    // The game has been restarted several times by now, so the wife is found anew by her tie.
    ecs::Entity wife;
    for (ecs::Entity npc : game->Model.GetNpcEntities())
        if (Romance::NpcOf(npc)->PersonalRelationship() == Romance::Tie::Partner) wife = npc;
    Couple::Divorce(game->MyEntity(), wife);
    Couple::ChooseLastName(game->MyEntity(), wife, 1);
    game->Settle();
    quitUnder("Frost");
    EXPECT_EQ(game->Me().LastName, "Frost");
}

TEST(Expecting, OutlastsAQuitAndTheTimeMachine) {
    std::optional<Romance> game(std::in_place);
    game->BuyRing();
    game->Feels(95, 85);
    game->Her->SetPersonalRelationship(Romance::Tie::SignificantOther);
    game->Open();
    game->Do(Romance::Nav::EngagementInteraction);
    game->DrawsAre(0.5f);
    game->Reply({0, 0});
    game->DrawsAre(0.05f); // twins
    game->Do(Romance::Nav::MakeKidsInteraction);
    game->Reply({1, 0});
    // Scripted draws are dropped here, or they would also steer the years that follow.
    Chance() = {};
    game->Model.Send(NavigationHome{});
    game->Settle();
    const std::string herId = game->Her->Id;
    const WorldDate engaged = WorldDateModule::CurrentDate();
    // Either the pregnancy is still there or the children are, never both: 0 kids asks for the
    // component, 2 asks for its absence. Tie and wedding date must hold in both states.
    auto expect = [&](std::size_t kids) {
        ecs::Entity her;
        for (ecs::Entity npc : game->Model.GetNpcEntities())
            if (Romance::NpcOf(npc)->Id == herId) her = npc;
        ASSERT_TRUE(her);
        EXPECT_EQ(Romance::NpcOf(her)->PersonalRelationship(), Romance::Tie::Engaged);
        EXPECT_EQ(game->Me().WeddingWorldDate, engaged);
        EXPECT_EQ(her.Has<PregnancyComponent>(), kids == 0);
        EXPECT_EQ(game->Relatives(Kin::Kid).size(), kids);
    };
    QuitAndStart(game);
    expect(0);
    // Going back must undo the birth and restore the pregnancy, so that the second round ends with
    // 2 children again and not with 4 or none.
    for (int time = 0; time < 2; ++time) {
        SCOPED_TRACE(time);
        game->PassYear();
        game->ClosePopups();
        expect(2);
        GoBackAYear(*game);
        expect(0);
    }
}

TEST(Heir, KeepsHerFaceAndHerJob) {
    std::optional<Romance> game(std::in_place);
    ecs::Entity daughter = game->HaveKids(1).at(0);
    const auto kid = Romance::NpcOf(daughter);
    Romance::SetAge(*kid, 30);
    auto employer = JobPositionFactory::CreateJobOrganization(game->Me().CurrentLocation());
    auto work = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), 3000);
    // The id is copied now because the work itself is moved into the request below.
    const std::string job = work->Id;
    daughter.Put(ChangeOccupationRequest{std::move(work), std::nullopt});
    game->Settle();
    // The face is kept as text, so it can be compared with that of the character loaded after the
    // restart.
    const std::string face = kid->AppearanceState()->Serialize();
    daughter.Put(SuccessionRequest{});
    game->Settle();
    QuitAndStart(game);
    ASSERT_TRUE(game->Me().CurrentOccupation);
    EXPECT_EQ(game->Me().CurrentOccupation->Id, job);
    EXPECT_EQ(game->Me().AppearanceState()->Serialize(), face);
}

} // namespace
