#pragma once

#include "engine/ecs/World.h"
#include "game/model/person/Person.h"

class PartTimeVacancy;
class Service;
class Vacancy;
enum class CommunicationType : std::int32_t;
enum class DogCommunicationType : std::int32_t;
enum class NavigationElementType : std::int32_t;

// How an activity or a talk ended. The class is the message: rules of triggered stories ask for it.

struct ActivityResult {
    virtual ~ActivityResult() = default;
};
struct WorkHarderActivityResult : ActivityResult {};
struct StudyHarder : ActivityResult {};
struct SchoolLibrary : ActivityResult {};
struct SchoolNurse : ActivityResult {};
struct OccupationSkip : ActivityResult {};
struct HookUpActivityResult : ActivityResult {};
struct GenderReassignmentActivityResult : ActivityResult {};
struct DrawingActivityResult : ActivityResult {
    float DrawingValue = 0;
};

struct AACommunicationResult {
    virtual ~AACommunicationResult() = default;
};
struct CommunicationResultTrigger : AACommunicationResult {};
struct SexCommunicationResult : AACommunicationResult {};

struct DogCommunicationResultTrigger {};

namespace Components::Events {

struct ActivityFinished {
    ::NavigationElementType NavigationElementType = {};
    std::vector<ecs::Entity> NpcParticipants;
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
