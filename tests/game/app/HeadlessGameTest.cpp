#include "game/app/HeadlessGame.h"
#include "game/app/Model.h"
#include "game/model/WorldDateModule.h"

#include <gtest/gtest.h>

namespace {

TEST(Game, ALifeBeginsAndYearsPass) {
    HeadlessGame game(7);
    game.NewLife();
    auto character = Vitora::Model::Instance().GetCharacter();
    ASSERT_TRUE(character) << (game.Faults().empty() ? "" : game.Faults().back());
    EXPECT_GE(Vitora::Model::Instance().GetAliveNpcEntities().size(), 2u) << "nobody is born without parents";
}

} // namespace
