#pragma once

#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {

/// About my job, so there is none without one.
class WorkScene : public MiniEvent {
protected:
    using MiniEvent::MiniEvent;
    bool StillFits(const Scene& s) const override { return s.Job() != nullptr; }
};

} // namespace MiniEvents
