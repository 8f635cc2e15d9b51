/*
 * Quits the game and starts it again in the middle of an illness, an addiction or a pregnancy, and
 * checks that the life goes on from the same point. The game sits in an optional, so that one test
 * can end it and build the next. Pointers and entities from before the restart belong to the old
 * game and are fetched again, as are the changes to settings that the second half relies on. Going
 * back in time is tested too, and so is the job that burnout can cost.
 */
#include "game/career/whole/WorkingLife.h"
#include "game/health/HealthComponents.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/medicine/Doctor.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "support/QuietTown.h"
#include "support/Restart.h"
#include "support/samples/Romance.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

TEST(BodySaved, GoesOnWhereItWas) {
    std::optional<HeadlessGame> game(std::in_place, 5);
    // A function and not a reference, because the instance behind it changes with the restart.
    auto model = []() -> Vitora::Model& { return Vitora::Model::Instance(); };
    auto calm = [] {
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        QuietTown();
    };
    auto& kinds = SettingsProvider::Get<DiseasesSettings>().Configurations;
    // No illness may heal by itself, or the positions checked below would shift.
    for (DiseaseSettings& kind : kinds) kind.ChanceToGetWell = 0;
    // Added to the first game alone. After the restart no settings answer to this id, so the saved
    // illness has to be left out without harm to its neighbours.
    kinds.push_back({.Id = "of an older game", .NameDefault = "disease_flu"});
    calm();
    game->NewLife();
    ecs::Entity entity = model().GetFirst<CharacterComponent>();
    auto me = model().GetCharacter();
    me->BirthDate -= WorldDate::FromYears(30);
    // The order fixes the positions: cancer 0, the unknown one 1, bad_back 2, flu 3. With the
    // unknown one dropped and the flu cured, bad_back moves from 2 to 1 after the load.
    for (const char* id : {"cancer", "of an older game", "bad_back", "flu"}) {
        Diseases::Infect(entity, id);
        game->Pass(0.1);
    }
    ASSERT_TRUE(game->AgeUp() && game->AgeUp());
    const int yearsLeft = me->CurrentDiseases.at(0)->YearsToDeathSkipped;
    entity.Put(AlcoholAddictionComponent{7, true});
    model().GetFirst<PlasticSurgeonComponent>().At<PlasticSurgeonComponent>().OperationsCount = 3;
    Diseases::Cure(entity, {me->CurrentDiseases.at(3)}); // and the game is quit before the next frame

    // Lets go of the character before the game that it belongs to is ended.
    me.reset();
    QuitAndStart(game, 6);
    calm();
    game->Pass(1);
    me = model().GetCharacter();
    ASSERT_TRUE(me);
    ASSERT_GE(me->CurrentDiseases.size(), 2u);
    EXPECT_EQ(std::ranges::count(me->CurrentDiseases, "flu", &Disease::SettingsId), 0);
    EXPECT_EQ(me->CurrentDiseases[0]->YearsToDeathSkipped, yearsLeft);
    EXPECT_EQ(me->CurrentDiseases[0]->DeathChanceGrowth, 2);
    EXPECT_EQ(me->CurrentDiseases[1]->SettingsId, "bad_back");
    EXPECT_TRUE(me->CurrentDiseases[1]->LostEffects.at(0).used) << "what strikes once has struck";
    EXPECT_EQ(model().GetFirst<CharacterComponent>().At<AlcoholAddictionComponent>().AddictionLevel, 7);
    ecs::Entity surgeon = model().GetFirst<PlasticSurgeonComponent>();
    EXPECT_EQ(surgeon.At<PlasticSurgeonComponent>().OperationsCount, 3);
    EXPECT_FALSE(surgeon.Has<PersonComponent>());
    EXPECT_EQ(model().GetEntities<ServiceNpcComponent>().size(), 22u) << "twenty surgeons and two donors";
    EXPECT_TRUE(game->AgeUp());

    // A new life in the same running game must take over neither illness nor addiction, and the
    // surgeons go as well: 22 service people become 2.
    game->NewLife();
    game->Pass(1);
    EXPECT_TRUE(model().GetCharacter()->CurrentDiseases.empty());
    EXPECT_FALSE(model().GetFirst<CharacterComponent>().At<AlcoholAddictionComponent>().HasAddiction);
    EXPECT_EQ(model().GetEntities<ServiceNpcComponent>().size(), 2u);
    EXPECT_EQ(game->Faults(), std::vector<std::string>{});
}

TEST(BodySaved, TheTimeMachineLeadsBackToWhereADoctorCanHelp) {
    Romance game;
    for (DiseaseSettings& kind : SettingsProvider::Get<DiseasesSettings>().Configurations)
        if (kind.Id == "cancer") kind.YearsToDeath = {3, 3};
    for (DoctorsParams& doctor : SettingsProvider::Get<DoctorSettings>().Doctors) doctor.Reputation = 100;
    Diseases::Infect(game.MyEntity(), "cancer");
    game.Settle();
    ASSERT_TRUE(game.AgeUp() && game.AgeUp() && game.AgeUp());
    game.Settle();
    ASSERT_EQ(game.MyEntity().At<HealthComponent>().DeathType, DeathType::Disease);
    // The button is tried before each reply, so no popup is answered once it is there. Nine rounds
    // at most keep a missing button from hanging the test.
    for (int popups = 0; popups < 9 && !game.Press("Time machine"); ++popups) game.Reply({0});
    game.Settle();
    ASSERT_TRUE(game.Press("Go back")) << game.Standing();
    game.Pass(6);
    game.ClosePopups();

    // One of the three years is left, so the player stands just before the fatal birthday.
    ASSERT_EQ(game.Me().CurrentDiseases.at(0)->YearsToDeathSkipped, 1);
    Romance::SetMoney(game.MyEntity(), 2000);
    ASSERT_TRUE(game.Visit(Romance::Nav::Doctor));
    game.Reply({0, 0, 0});
    EXPECT_EQ(std::ranges::count(game.Me().CurrentDiseases, "cancer", &Disease::SettingsId), 0);
    // Uncured, the illness would kill in the first of these two years.
    EXPECT_TRUE(game.AgeUp() && game.AgeUp());
}

TEST(BodySaved, ASurrogateCarriesOn) {
    std::optional<Romance> game(std::in_place);
    game->Her->SetPersonalRelationship(Romance::Tie::Partner);
    Romance::SetMoney(game->MyEntity(), 500000);
    ASSERT_TRUE(game->Visit(Romance::Nav::Surrogate));
    ASSERT_TRUE(game->TapRow(game->Model.GetFirst<SurrogateComponent>()));
    game->Reply({0, 1, 0});
    // Kept as a plain number, since the pregnancy itself is gone with the old game and the
    // children are born in the new one.
    const auto kids = game->Model.GetFirst<PregnancyComponent>().At<PregnancyComponent>().CountKid;

    QuitAndStart(game);
    ASSERT_TRUE(game->AgeUp() && game->AgeUp());
    EXPECT_EQ(std::ssize(game->Relatives(FamilyRelationshipType::Kid)), kids);
    EXPECT_EQ(game->Faults(), std::vector<std::string>{});
}

using Burnout = WorkingLife;

TEST_F(Burnout, CanCostTheJob) {
    for (DiseaseSettings& kind : SettingsProvider::Get<DiseasesSettings>().Configurations) {
        kind.ChanceToGetWell = 0;
        kind.ChanceBeFired = 100;
    }
    Employ("Waiter");
    Diseases::Infect(MyEntity, "burnout");
    ClosePopups();
    NextYear();
    // The cast gives null both for no occupation and for one of another kind, so either outcome
    // passes.
    EXPECT_FALSE(dynamic_cast<SimpleWorkService*>(Me->CurrentOccupation.get()));
}

} // namespace
