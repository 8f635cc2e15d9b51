/*
 * Registers as one-frame components the events for finished activities and talks, changes of
 * occupation, applications for work and deaths.
 */
#include "game/model/person/PersonEvents.h"

#include "engine/ecs/Catalog.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;
using namespace Components::Events;

REGISTER_ONE_FRAME(ActivityFinished);
REGISTER_ONE_FRAME(CommunicationFinished);
REGISTER_ONE_FRAME(DogCommunicationFinished);
REGISTER_ONE_FRAME(OccupationChanged);
REGISTER_ONE_FRAME(ApplyJobButton);
REGISTER_ONE_FRAME(ApplyPartTimeButton);
REGISTER_ONE_FRAME(DeathEvent);
