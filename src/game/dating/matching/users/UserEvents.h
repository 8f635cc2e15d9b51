#pragma once
#include <string>
#include <vector>

namespace DatingSim {

struct DatingSim_LevelUpEvent {
    int NewLevel = 0;
};

// ---- the player's tags; `DatingSim_TagsSetEvent` replaces them all

struct DatingSim_TagAddEvent {
    std::string Value;
};
struct DatingSim_TagRemoveEvent {
    std::string Value;
};
struct DatingSim_TagRangeAddEvent {
    std::vector<std::string> Values;
};
struct DatingSim_TagRangeRemoveEvent {
    std::vector<std::string> Values;
};

} // namespace DatingSim
