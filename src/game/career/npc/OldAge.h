#pragma once

/// From this age on nobody but the character takes a new job, or rises in the one they have.
inline constexpr int OldForNewWork = 70;
