#pragma once

#include "game/social/npclife/NpcApproach.h"
#include "game/social/romance/SexAct.h"

ENUM(NpcEventType, FightEvent, HarmEvent, ExEvent, CheatingEvent, CooperativeEvent, RomanticEvent)

namespace Components {

/// On the person whose event was chosen this year, until the screen is free for it.
struct NpcEventRequest {
    NpcEventType EventType = NpcEventType::FightEvent;
};
/// On the character, who was forgiven once. Whoever finds out the next time becomes an enemy.
struct PromiseComponent {
    std::string PartnerId;
};
/// On who forgives, while it costs the character something: that loss makes no enemy.
struct ForgivingComponent {};

} // namespace Components

/// What people begin on their own. Each event says who would begin it, and how it goes.
namespace NpcEvents {

bool WouldAttack(const Character& character, const Npc& npc);
void EnemyFightEvent(NpcApproach& it);
bool WouldHarm(const Character& character, const Npc& npc);
void HarmPopup(NpcApproach& it);

/// How many things this person would like to do together.
int CountOutings(const Character& character, const Npc& npc);
void CooperativeEvent(NpcApproach& it);
bool WouldAskForDate(const Character& character, const Npc& npc);
/// One draw, by what they are to me.
bool DaresToAskForDate(const Character& character, const Npc& npc);
void RomanticDatePopup(NpcApproach& it);

bool WouldComeBack(const Character& character, const Npc& npc);
/// A night that comes of it begins in `act`, and is told by `EnjoyPopup`.
void ExAskSex(NpcApproach& it, SexAct& act);
void EnjoyPopup(NpcApproach& it, const SexAct::Outcome& night);

bool WouldFindOut(const Character& character, const Npc& npc);
void CatchForCheatingPopup(NpcApproach& it);
void ScandalOfInfection(NpcApproach& it);

/// Relationship and sympathy fall, or rise, by a draw each.
void Cool(const Npc& npc, const Range& relationship, const Range& sympathy);
void Warm(const Npc& npc, const Range& relationship, const Range& sympathy);
/// An outcome with a picture, by the keys of its words.
void ShowResult(NpcApproach& it, const std::string& headerKey, const std::string& key, ui::Sprite icon);

} // namespace NpcEvents
