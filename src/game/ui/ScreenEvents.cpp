/*
 * Registers the screen events declared in the header as one-frame components of the ECS.
 */
#include "game/ui/ScreenEvents.h"

#include "engine/ecs/Catalog.h"

using namespace Components::Events;

REGISTER_ONE_FRAME(UpdateCurrentScreen);
REGISTER_ONE_FRAME(RefreshActionScreenButtons);
REGISTER_ONE_FRAME(UpdateParameterAnimation);
REGISTER_ONE_FRAME(PersonEmotionEventComponent);
REGISTER_ONE_FRAME(UIViewActivities);
