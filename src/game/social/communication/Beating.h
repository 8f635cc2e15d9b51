#pragma once

#include "game/core/Range.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/kit/Effects.h"

/// Blood on the glass after a blow. It is wiped off as soon as the player leaves the NPC's screen.
class BloodOnScreen {
public:
    static void Show(ScreenDropsAmount amount);
    static void WipeOff();

private:
    bool _shown = false;
};

/// What happens to who does not know when to stop: the NPC hits back, and there are grounds to sue. Nobody dies of it:
/// who would have no health left keeps `minHealth`. No adult hits a child: then it is false, and nothing has happened.
bool BeatUp(ecs::World& world, const Character& character, const Npc& npc, const FloatRange& healthChange,
            float minHealth);
