/*
 * On each run, hands the tracker to every waiting TrackRequest, whose function records its
 * payload, and then removes the request so that it is recorded only once.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

namespace {

/// Records what was asked for by request.
class TrackSystem : public ecs::System {
    ecs::Filter<ecs::Inc<TrackRequest>> _requests{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            entity.At<TrackRequest>().Data(*_tracker);
            entity.Remove<TrackRequest>();
        }
    }
};
REGISTER_SYSTEM(TrackSystem);

} // namespace
