/*
 * Counts the visits of the current life by reading and writing ActivityVisit tracks in its
 * tracker, and turns today's count into a share of reward. No count is held here, so a visit
 * weighs on the shares only once it has been tracked.
 */
#include "game/activities/common/Visits.h"

#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"

namespace {

Tracker& TrackerOfLife() { return *Vitora::Model::Instance().GetTracker(); }

int CountOfVisits(const TrackView<Track<ActivityVisit>>& tracks, const std::string& id) {
    int count = 0;
    // Adds up Count instead of counting tracks, since one track can stand for several visits.
    for (const auto& track : tracks)
        if (track.Data.Id == id) count += track.Data.Count;
    return count;
}

} // namespace

namespace Visits {

int Today(const std::string& id) {
    return CountOfVisits(TrackerOfLife().GetTracks<ActivityVisit>(WorldDateModule::CurrentDate()), id);
}

int OfLife(const std::string& id) { return OfLife(id, TrackerOfLife()); }

int OfLife(const std::string& id, const Tracker& tracker) {
    return CountOfVisits(tracker.GetTracks<ActivityVisit>(), id);
}

void Track(const std::string& id) { TrackerOfLife().Track(ActivityVisit{id, 1}); }

void TrackEvent(const std::string& id, const std::vector<TrackPair>& more) {
    std::vector<TrackPair> pairs{{TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
                                 {TrackPairKey::ActivityType, id}};
    pairs.insert(pairs.end(), more.begin(), more.end());
    TrackerOfLife().TrackMany(pairs);
}

void TrackWithEvent(const std::string& id, const std::vector<TrackPair>& more) {
    Track(id);
    TrackEvent(id, more);
}

float Fading(const std::string& id, int limit) {
    // The max keeps a limit of 0 from dividing by zero. With a limit of 4 and one visit tracked
    // today this is 1 - 1/4 = 3/4, so read it before tracking the visit it is for.
    return 1 - static_cast<float>(Today(id)) / static_cast<float>(std::max(limit, 1));
}

float Diminishing(const std::string& id) { return 1 / static_cast<float>(Today(id) + 1); }

} // namespace Visits
