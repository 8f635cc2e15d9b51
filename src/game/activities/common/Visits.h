#pragma once

#include "game/model/tracker/TrackTypes.h"

#include <vector>

class Tracker;

/// What the life remembers of its visits. An id is the name of an entry of the menus: `visit.Id()`.
namespace Visits {

/// Of this date: a year, or half of one.
int Today(const std::string& id);
int OfLife(const std::string& id);
int OfLife(const std::string& id, const Tracker& tracker);

/// Counts one.
void Track(const std::string& id);
/// The event of the life that medals ask for, with whatever else is to be said about it. It counts against no limit.
void TrackEvent(const std::string& id, const std::vector<TrackPair>& more = {});
/// Both.
void TrackWithEvent(const std::string& id, const std::vector<TrackPair>& more = {});

/// The share of its reward that a visit gives after those tracked so far: 1, 3/4, 1/2, 1/4 with a limit of four.
float Fading(const std::string& id, int limit);
/// The same as 1, 1/2, 1/3 and so on.
float Diminishing(const std::string& id);

} // namespace Visits
