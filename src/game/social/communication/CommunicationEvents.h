#pragma once

#include "engine/Sound.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/social/CommunicationComponents.h"
#include "game/social/RelationComponents.h"
#include "game/social/communication/ReactionPools.h"

// A communication is one thing that the player does with one NPC: an entity with `NpcCommunication`, from the tap on
// its button until the player is back at the list of things to do. A tap, its first step and the outcome share one run.

namespace Components {

/// What the player chose last; both stay until the communication ends.
struct SliderValueChanged {
    float Value = 0;
};
struct DropDownValueChanged {
    std::int32_t DropDownIndex = 0;
};

} // namespace Components

namespace Components::Events {

/// The communication has just begun.
struct New {};
/// The player has answered.
struct ButtonPressed {
    std::int32_t ButtonIndex = 0;
};

/// What came of a step. Everything that follows from it is done in one place, after all communications have run.
struct CommunicationResult {
    std::string DiaryEntry; ///< empty for none
    std::string Bubble;     ///< what the NPC says; empty for nothing
    ReactionType Reaction = ReactionType::Negative;
    ::ReactionPool ReactionPool;
    std::vector<TrackPair> AdditionalTracks;
    bool Destroy = false; ///< the communication is over
    std::optional<HapticPattern> HapticType;
    bool Success = false;      ///< remembered until the next one with this NPC
    bool StayOnScreen = false; ///< what is over leaves the player where they are
    bool UpdateScreen = false;
};

/// Something was done with this NPC; seen by every system once.
struct FinishNpcCommunicationEvent {
    std::string NpcId;
};

} // namespace Components::Events
