#pragma once

namespace Components {

/// Grants the character the driving licence without a test.
struct GetDriveLicenseComponent {};

} // namespace Components
