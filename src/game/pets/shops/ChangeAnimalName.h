#pragma once

#include <string>

namespace Components {

/// An animal has come home: offers to rename it, then writes `Log` into the diary under the name that it keeps.
struct ChangeAnimalNameComponent {
    std::string AnimalId;
    std::string Log;
};

} // namespace Components
