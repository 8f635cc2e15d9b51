#pragma once

#include "game/model/tracker/TrackTypes.h"

#include <string>

// What others can do to the character's job, on the entity of whom it happens to.

namespace Components {

/// The boss agreed to a promotion. Stays until there is a place to rise to.
struct BossPromotionComponent {};
struct StoryPromotionRequest {};

/// The boss throws the character out.
struct BossDismissalRequest {
    std::string Popup; ///< what the boss says
};
/// A story takes somebody's job.
struct StoryDismissalRequest {
    ::Initiator Initiator = ::Initiator::Character;
};
/// Something that the character did costs the job; whoever asks for this tells about it.
struct DismissalRequestFromActivities {};

} // namespace Components
