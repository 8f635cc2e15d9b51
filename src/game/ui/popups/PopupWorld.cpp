/*
 * Looks for HideCurrentPopup in the current world; without a world nothing is hiding.
 */
#include "game/ui/popups/PopupWorld.h"

#include "engine/ecs/System.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupWorld::IsPopupHiding() {
    ecs::World* world = Current();
    return world && !ecs::Query<ecs::Inc<HideCurrentPopup>>(*world).Empty();
}
