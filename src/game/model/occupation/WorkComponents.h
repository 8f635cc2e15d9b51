#pragma once

#include <cstdint>

namespace Components {

/// How often this person worked harder than asked, or did not come at all, this year.
struct WorkHarderComponent {
    std::int32_t Count = 0;
};
struct SkipWorkComponent {
    std::int32_t Count = 0;
};

/// On a person: so many times more.
struct WorkHarderRequestComponent {
    std::int32_t Count = 0;
};
struct SkipWorkRequestComponent {
    std::int32_t Count = 0;
};

} // namespace Components
