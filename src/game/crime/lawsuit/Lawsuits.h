#pragma once

#include "engine/ecs/World.h"
#include "game/crime/CivilProcedure.h"

ENUM(CivilProcedureWinner, Tie, Plaintiff, Defendant)

namespace Components {

/// A lawsuit, known by `Info.Id`. One of the stages below stands beside it.
struct CivilProcedureComponents {
    std::string Id; ///< of its world
    CivilProcedureInfo Info;
    WorldDate Date;
};

/// It waits until the player files it.
struct CivilProcedureInit {};
struct CivilProcedureStart {
    LawyersType LawyerType{};
    std::int32_t LawyerCost = 0;
};
struct CivilProcedureProcess {
    std::int32_t FinalChance = 0, LawyerCost = 0;
};
/// For one run, in which the menu tells it.
struct CivilProcedureVerdict {
    ::CivilProcedureWinner CivilProcedureWinner{};
    std::int32_t LawyerCost = 0;
};

} // namespace Components

namespace Lawsuits {

/// Many bouts of one fight are one matter: there is one waiting lawsuit for each opponent and date.
void Open(ecs::World& world, const std::string& worldId, const Components::CivilProcedureRequest& request);
/// Who is party to a lawsuit stays in the world.
void HoldParties(ecs::World& world, const Components::CivilProcedureInfo& info);
/// Lets go of those who are party to no other.
void End(ecs::World& world, ecs::Entity lawsuit);

} // namespace Lawsuits
