#pragma once

#include "game/model/CommonSettings.h"
#include "game/ui/facade/Model.h"
#include "support/HeadlessGame.h"
#include "support/QuietTown.h"

#include <gtest/gtest.h>

#include <stdexcept>

/// A new life in the whole game. It has no stories, unless a test turns `DisableStories` off again.
struct PlayedLife : testing::Test {
    HeadlessGame Game;
    Vitora::Model& Model = Vitora::Model::Instance();
    std::shared_ptr<Character> Me;
    ecs::Entity MyEntity;

    explicit PlayedLife(std::uint64_t seed) : Game(seed) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        QuietTown();
        Game.NewLife();
        Me = Model.GetCharacter();
        if (!Me) throw std::runtime_error("nobody was born: " + Game.Standing());
        MyEntity = Model.GetFirst<Components::CharacterComponent>();
    }
};
