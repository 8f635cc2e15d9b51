/*
 * Defines the events that report a finished activity or talk, a change of occupation or an
 * application for work, and the result objects that the first group carries. Whoever handles such
 * an event can call CreatePayload on its result to get a trigger payload whose type is tied to the
 * result's class. Activities and talks with people have separate abstract bases because their
 * payloads are built from different enums, while dogs share one concrete result.
 */
#pragma once

#include "engine/ecs/World.h"
#include "game/model/TriggerPayload.h"
#include "game/model/person/Person.h"

class PartTimeVacancy;
class Service;
class Vacancy;

// How an activity or a talk ended. The class is the message: rules of triggered stories ask for it.

struct ActivityResult {
    FIELDS(ActivityResult)
    virtual ~ActivityResult() = default;
    virtual std::shared_ptr<TriggerPayload> CreatePayload(NavigationElementType type) const = 0;
};
struct AACommunicationResult {
    FIELDS(AACommunicationResult)
    virtual ~AACommunicationResult() = default;
    virtual std::shared_ptr<TriggerPayload> CreatePayload(CommunicationType type) const = 0;
};

// Self must be the deriving struct itself: StudyHarder yields
// TriggerActivityFinished<StudyHarder>. Naming another result here would still compile, but rules
// would then see that other class.
template<class Self> struct ActivityResultOf : ActivityResult {
    using Payload = TriggerActivityFinished<Self>;
    std::shared_ptr<TriggerPayload> CreatePayload(NavigationElementType type) const override {
        return std::make_shared<Payload>(type);
    }
};
template<class Self> struct CommunicationResultOf : AACommunicationResult {
    using Payload = TriggerCommunicationFinished<Self>;
    std::shared_ptr<TriggerPayload> CreatePayload(CommunicationType type) const override {
        return std::make_shared<Payload>(type);
    }
};

struct WorkHarderActivityResult : ActivityResultOf<WorkHarderActivityResult> {};
struct StudyHarder : ActivityResultOf<StudyHarder> {};
struct SchoolLibrary : ActivityResultOf<SchoolLibrary> {};
struct SchoolNurse : ActivityResultOf<SchoolNurse> {};
struct OccupationSkip : ActivityResultOf<OccupationSkip> {};
struct HookUpActivityResult : ActivityResultOf<HookUpActivityResult> {};
struct GenderReassignmentActivityResult : ActivityResultOf<GenderReassignmentActivityResult> {};
// CreatePayload passes on only the activity type, so DrawingValue has to be read from the result
// itself.
struct DrawingActivityResult : ActivityResultOf<DrawingActivityResult> {
    float DrawingValue = 0;
};

struct CommunicationResultTrigger : CommunicationResultOf<CommunicationResultTrigger> {};
struct SexCommunicationResult : CommunicationResultOf<SexCommunicationResult> {};

// Has no base and no virtual call, so the payload type is the same for every talk with a dog.
struct DogCommunicationResultTrigger {
    FIELDS(DogCommunicationResultTrigger)
    using Payload = TriggerDogCommunicationFinished<DogCommunicationResultTrigger>;
    std::shared_ptr<TriggerPayload> CreatePayload(DogCommunicationType type) const {
        return std::make_shared<Payload>(type);
    }
};

namespace Components::Events {

struct ActivityFinished {
    ::NavigationElementType NavigationElementType = {};
    std::vector<ecs::Entity> NpcParticipants;
    // Held through the abstract base; CreatePayload is virtual, so the concrete class still
    // decides the payload.
    std::shared_ptr<ActivityResult> Result;
};
struct CommunicationFinished {
    ::CommunicationType CommunicationType = {};
    std::vector<ecs::Entity> NpcParticipants;
    std::shared_ptr<AACommunicationResult> Result;
};
struct DogCommunicationFinished {
    ::DogCommunicationType DogCommunicationType = {};
    std::vector<ecs::Entity> DogParticipants;
    std::shared_ptr<DogCommunicationResultTrigger> Result;
};

/// On the entity of the person whose occupation changed.
struct OccupationChanged {
    std::shared_ptr<Person> Sender;
    std::string ServiceId; ///< empty for who left without a new one
    // Shared ownership keeps the former service readable while the event exists, even if the
    // person no longer refers to it.
    std::shared_ptr<Service> PreviousService;
};
/// On the character's entity.
struct MainOccupationChanged {};

/// The player applies for a job.
struct ApplyJobButton {
    std::shared_ptr<::Vacancy> Vacancy;
};
struct ApplyPartTimeButton {
    std::shared_ptr<::PartTimeVacancy> PartTimeVacancy;
};

} // namespace Components::Events

namespace Components {

struct ApplyPartTimeComponent {
    std::shared_ptr<::PartTimeVacancy> PartTimeVacancy;
};

} // namespace Components
