#pragma once

#include "game/core/Range.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/kit/sound/Sounds.h"

/// Blood on the glass after a blow. It is wiped off as soon as the player leaves the NPC's screen.
class BloodOnScreen {
public:
    static void Show(ScreenDropsAmount amount);
    static void WipeOff();

private:
    bool _shown = false;
};

struct Blow {
    PopupSoundType Sound = PopupSoundType::Slap;
    bool GroundsToSue = true;
};

/// What happens to who does not know when to stop: the NPC hits back. Nobody dies of it:
/// who would have no health left keeps `minHealth`. No adult hits a child: then it is false, and nothing has happened.
bool BeatUp(ecs::World& world, const Character& character, const Npc& npc, const FloatRange& healthChange,
            float minHealth, Blow blow = {});
