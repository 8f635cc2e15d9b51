#pragma once

#include "game/career/OrganizationComponents.h"

// What the state of an employer means for those who work there.

namespace Employers {

/// One that shrank does without the ladder of its former level.
bool HasClosed(const PositionConfiguration& position, const Components::OrganizationStatusComponent& status);
/// It stands in the upper half of its level, and can pay more.
bool CanRaiseSalaries(const Components::OrganizationStatusComponent& status);

} // namespace Employers
