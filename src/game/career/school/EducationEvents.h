#pragma once

#include "engine/ui/Controls.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/tracker/TrackTypes.h"

#include <string>

// What happens at schools, on the entity of the person.

namespace Components {

/// This person wants to begin such an education.
struct EducationEnrollmentRequest {
    ::EducationType EducationType = ::EducationType::PrimarySchool;
    ui::Sprite Icon; ///< of the questions that are asked on the way
};
/// A story ends somebody's education.
struct StoryLeaveEducationRequest {
    ::Initiator Initiator = ::Initiator::Character;
};

namespace Events {

/// Somebody has a diploma, from the run in which it was earned until the next one.
struct EducationFinishedEvent {
    std::string ServiceId;
    ::EducationType EducationType = ::EducationType::PrimarySchool;
};

} // namespace Events
} // namespace Components
