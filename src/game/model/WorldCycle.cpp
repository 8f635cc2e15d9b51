/*
 * Turns a `NextWorldDateIteration` into one step of the world's clock and then tracks a lived
 * year.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"

using namespace Components::Events;

REGISTER_ONE_FRAME(NextWorldDateIteration);

namespace {

/// The step from one year to the next.
class WorldCycle : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<WorldDateModule> _date{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        // Only asks whether there is an event, so several in one run still make one step.
        if (_years.Empty()) return;
        _date->NextIteration();
        // Tracked at each step, even when the mode makes it half a year.
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::YearLived}});
    }
};
REGISTER_SYSTEM(WorldCycle);

} // namespace
