/*
 * Moves an NPC's relationship and sympathy by random amounts and shows outcomes with a picture,
 * for the events that share these endings.
 */
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/romance/Feelings.h"

REGISTER_SETTINGS(NpcEventsSettings);

namespace NpcEvents {

void Cool(const Npc& npc, const Range& relationship, const Range& sympathy) {
    // Each feeling has its own draw, so one call may cost 6 of relationship and 9 of sympathy.
    Feelings::Relationship(npc).Dec(static_cast<float>(relationship.GetRandom()));
    Feelings::Sympathy(npc).Dec(static_cast<float>(sympathy.GetRandom()));
}

void Warm(const Npc& npc, const Range& relationship, const Range& sympathy) {
    Feelings::Relationship(npc).Inc(static_cast<float>(relationship.GetRandom()));
    Feelings::Sympathy(npc).Inc(static_cast<float>(sympathy.GetRandom()));
}

// The icon is a copy, so moving it leaves the caller's settings untouched.
void ShowResult(NpcApproach& it, const std::string& headerKey, const std::string& key, ui::Sprite icon) {
    it.Outcome({.HeaderText = it.Tell(headerKey),
                .ContentText = it.Tell(key),
                .Icon = std::move(icon),
                .HapticType = HapticPattern::Selection});
}

} // namespace NpcEvents
