#pragma once

namespace Adventure {

/// Back to the life, past its start screen.
void LeaveIsland();
/// By death or rescue. The run is forgotten; medals and gems stay.
void EndRun();

} // namespace Adventure
