#pragma once

#include "game/life/generation/WorldGenerator.h"
#include "game/model/person/RoleComponents.h"

namespace Components {

/// A child is born to these two.
struct GenerateKidRequest {
    std::string WorldId, ParentFirstId, ParentSecondId;
    BirthCharacteristics EggOwnerBirthCharacteristics, SpermOwnerBirthCharacteristics;
};
struct GenerateOrphanRequest {
    std::string WorldId;
    ::Race Race = ::Race::European;
    std::shared_ptr<MainOccupation> Service; ///< the orphanage
};
struct GenerateNpcRequest {
    std::string WorldId;
    ::NpcGenerationData NpcGenerationData;
};
/// Keep a record of who died.
struct GenerateDeadNpcRequest {
    std::string WorldId;
    std::shared_ptr<Npc> LivedNpc;
    std::string DeathReason;
};
/// The character is young and has no parents left.
struct GenerateStepFamilyRequest {
    std::string WorldId;
};
/// On a child that was just born and has no chosen name yet.
struct Newborn {
    bool IsAsked = false; ///< since the life was loaded
};

} // namespace Components
