#pragma once

#include "engine/Reflect.h"
#include "engine/ecs/World.h"

#include <map>
#include <string>
#include <vector>

/// Who can take part in a story or a scene, besides the character.
ENUM(ParticipantsType, Npcs, Dogs)

using ParticipantEntities = std::map<ParticipantsType, std::vector<ecs::Entity>>;
using ParticipantsIds = std::map<ParticipantsType, std::vector<std::string>>;

namespace Save {

struct Participants {
    FIELDS(Participants, Type, Id)
    ParticipantsType Type = ParticipantsType::Npcs;
    std::vector<std::string> Id;
};

} // namespace Save
