#pragma once

#include "engine/Reflect.h"

ENUM(NpcTookInitiativeAction, Hugs, CheekKiss, LipsKiss, ToOfferSex, ToOfferOralSex, Sex)
ENUM(NpcNegativeAction, SayToFace, Attack)

// The story of a date puts one of these on the partner, who then reacts. What they do is drawn at that moment.
namespace Components {

struct NpcTookInitiativeComponent {
    NpcTookInitiativeAction TookInitiativeAction = NpcTookInitiativeAction::Hugs;
};

struct NpcWaitInitiativeComponent {};

struct NpcNegativeReactionComponent {
    NpcNegativeAction NegativeAction = NpcNegativeAction::SayToFace;
};

/// On somebody who has invited the character on a date, until it is over.
struct ProcessingAutoRomanticActionComponent {};

} // namespace Components
