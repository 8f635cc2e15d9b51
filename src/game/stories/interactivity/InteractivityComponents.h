#pragma once

#include "game/core/NavigationElementType.h"
#include "game/model/Participants.h"
#include "game/model/TriggerPayload.h"

#include <optional>

// What happens becomes a point, every point a trigger. Triggers are offered to the configurations, which make
// instances; one instance runs at a time, step by step.

namespace TriggeredInteractivity {

class Instance;

/// What happened, and to whom.
struct TriggerData {
    ecs::Entity Character;
    std::vector<ecs::Entity> NpcParticipants;
    /// None after an activity or a talk; such a trigger is not saved.
    std::optional<ParticipantEntities> Participants;
    std::shared_ptr<TriggerPayload> Payload;

    std::vector<std::string> NpcIds() const;
    std::optional<::ParticipantsIds> ParticipantsIds() const;
};

struct NavigationPointVisitDelay {
    FIELDS(NavigationPointVisitDelay, NavigationElementType, Value)
    ::NavigationElementType NavigationElementType{};
    std::int32_t Value = 0; ///< arrivals still to wait for
};

} // namespace TriggeredInteractivity

namespace TriggerPoint::Event {
struct PointReached : TriggeredInteractivity::TriggerData {};
} // namespace TriggerPoint::Event

namespace Trigger::Entity {
struct Trigger : TriggeredInteractivity::TriggerData {};
/// This trigger is being served; the others wait for the next batch.
struct Active {};
} // namespace Trigger::Entity

namespace Trigger::Event {
/// No trigger is left.
struct TriggerQueueFinished {};
} // namespace Trigger::Event

namespace Interactivity::Entity {

struct Interactivity {
    std::shared_ptr<TriggeredInteractivity::Instance> Instance;
};
/// What an instance waits for. Stays after the start.
struct Delayed {
    FIELDS(Delayed, IterationDelay, NavigationPointVisitDelay)
    std::int32_t IterationDelay = 0; ///< years
    std::vector<TriggeredInteractivity::NavigationPointVisitDelay> NavigationPointVisitDelay;

    bool StartPointReached() const;
};
/// The one that runs.
struct Active {};
/// Its last step is over.
struct Finish {
    bool Success = false;
};

} // namespace Interactivity::Entity

namespace Interactivity::Event {

struct Activated {
    std::string Id; ///< of the configuration
    std::string UniqInstanceId;
    bool IsDelayed = false;
};
struct Finished {
    std::string Id; ///< of the configuration
    std::string UniqInstanceId;
    bool IsDelayed = false;
    bool Success = false;
    std::shared_ptr<TriggeredInteractivity::Instance> Instance;
};

} // namespace Interactivity::Event

namespace InteractivityStep::Request {

/// The current step of this instance is over.
struct FinishStep {
    bool Success = false;
    std::string UniqInteractivityId;
};
/// Starts a step that shows nothing.
struct StartEmpty {
    std::string UniqInteractivityId;
};

} // namespace InteractivityStep::Request
