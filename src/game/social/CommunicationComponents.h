#pragma once

#include <cstdint>
#include <string>

enum class CommunicationType : std::int32_t;
enum class DogCommunicationType : std::int32_t;

namespace Components {

/// A step of a talk with an NPC; the last one is final.
struct NpcCommunication {
    std::string NpcId;
    CommunicationType Type{};
    bool Final = false;
};

struct DogCommunication {
    std::string DogId;
    std::string Icon;
    DogCommunicationType Type{};
    bool Final = false;
};

} // namespace Components
