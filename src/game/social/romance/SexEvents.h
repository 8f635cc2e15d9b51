#pragma once

#include "engine/Reflect.h"
#include <map>
#include <string>
#include <vector>

ENUM(TypeSex, ProtectedSex, UnProtectedSex, MakeKidSex)

namespace Components {

/// On an entity of its own; `SexAct` posts it. A `PopupQueueComponent` beside it is handed on to what comes of it.
struct SexRequest {
    std::string CharacterID;
    std::vector<std::string> NpcsID;
    std::string SexID;
    TypeSex TypeSexChoose = TypeSex::ProtectedSex;
};

/// The answer. It stands until `SexSystem` runs again, so every system sees it once.
struct SexEvent {
    std::map<std::string, float> Enjoyment; ///< from 0 to 1, by the id of everybody who took part
    std::string SexID;
};

/// A story or an evening out has told of a night with somebody. On an entity of its own, until it is noted.
struct SexStory {
    std::string NpcId;
};

/// A disease was passed on. The `PopupQueueComponent` beside it may name no queue.
struct ScandalOfInfectionRequest {
    std::string InfestorId, InfectedId;
};

/// On the character, in the run in which its orientation or gender changes.
struct CharacterSexualChanging {};

} // namespace Components
