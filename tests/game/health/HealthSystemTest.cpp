/*
 * Checks how the chance of dying is worked out and what a death leaves behind in a running game.
 * The first test needs only a runtime and its own table, while the others play a headless life,
 * kill somebody through Death::Kill and let time pass before they look at the model and the popup.
 */
#include "game/health/HealthSystem.h"
#include "game/health/DeathSystem.h"
#include "game/model/person/RoleComponents.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

namespace {

TEST(DeathChance, AddsTheYearsAndTheHealth) {
    engine::Runtime fresh;
    auto& table = ServerConfig::Instance().Data.Config.DeathChancesList;
    table = {{60, {{20, 5}, {100, 2}}, 0.5f}, {30, {}, 0.1f}}; // sorted by age when it is asked
    struct Case {
        float Age, Health, Chance;
    };
    // Each age band adds its rate for the years lived inside it, and the band of the current age
    // adds the entry for health. At 40 with health 50 that is 30 * 0.1 + 10 * 0.5 + 2 = 10, and
    // health 20 takes the 5 instead of the 2. At 61 no band is left, so 3 + 30 * 0.5 = 18 comes
    // without a health part.
    for (Case one : {Case{40, 50, 10}, Case{40, 20, 13}, Case{30, 50, 3}, Case{0, 50, 0}, Case{61, 50, 18}})
        EXPECT_FLOAT_EQ(HealthSystem::DeathChance(one.Age, one.Health), one.Chance) << "at " << one.Age;
    HealthSystem::SetRandomDeathDisableYears(1);
    EXPECT_EQ(HealthSystem::DeathChance(61, 1), 0) << "after a trip through time nobody dies by chance";
}

TEST(Death, OfATeacherBringsANewOne) {
    HeadlessGame game(4);
    game.NewLife();
    while (Vitora::Model::Instance().GetEntities<Components::TeacherComponent>().empty()) ASSERT_TRUE(game.AgeUp());
    auto teachers = Vitora::Model::Instance().GetEntities<Components::TeacherComponent>();
    ecs::Entity dead = teachers.front();
    Death::Kill(dead, DeathType::Random);
    // The kill and the replacement are carried out by systems, so the game needs a moment to run
    // before the count is compared.
    game.Pass(0.2);
    EXPECT_FALSE(dead.Alive());
    EXPECT_EQ(Vitora::Model::Instance().GetEntities<Components::TeacherComponent>().size(), teachers.size());
}

TEST(Death, IsRememberedAsItWasTold) {
    HeadlessGame game(4);
    game.NewLife();
    // Popups that come with the new life are answered first, so that the one open after the death
    // is its notice.
    game.Pass(1);
    while (HeadlessGame::AnswerPopup()) game.Pass(1);
    for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<Components::NpcComponent>())
        if (entity.At<Components::NpcComponent>().Npc->IsParent()) {
            Death::Kill(entity, DeathType::Random);
            break;
        }
    game.Pass(1);
    auto dead = Vitora::Model::Instance().GetEntities<Components::DeadNpcComponent>();
    ASSERT_EQ(dead.size(), 1u);
    std::string reason = dead[0].At<Components::DeadNpcComponent>().DeathReason, told;
    auto* notice = PopupViewManager::Instance().CurrentPopup();
    ASSERT_TRUE(notice) << game.Standing();
    notice->Each<ui::Text>([&](ui::Text& text) { told += *text.Value; });
    EXPECT_NE(told.find(reason), std::string::npos) << reason << " / " << told;
}

} // namespace
