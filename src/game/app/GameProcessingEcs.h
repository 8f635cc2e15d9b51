/*
 * A WorldDriver that supplies its own set of systems.
 */
#pragma once

#include "game/app/WorldDriver.h"

/// Drives a life.
class GameProcessingEcs : public WorldDriver {
public:
    GameProcessingEcs();

private:
    Pipeline::Built BuildSystems(ecs::World& world) override;
};
