#pragma once

#include "game/model/person/Person.h"
#include "game/social/FightCommunicationSettings.h"

#include <memory>
#include <string>

/// No adult fights a child, whoever begins. A request for such a fight is refused: it ends at once as a draw in which
/// nobody is hurt, with its `FightFinishEvent` and its queue complete.
bool MayFight(const Person& one, const Person& other);
/// Beyond that, their ages fit each other: only then does one of them pick a fight.
bool AreMatched(const Person& character, const Person& other);

namespace Components {

/// This person attacks the character. A `PopupQueueComponent` beside it says where the popups go.
struct FightRequestFromNpc {
    std::shared_ptr<::Npc> Npc;
    bool Controlled = false;         ///< the player chooses how to hit back
    bool IsConsequencesDate = false; ///< and cannot get out of it
    bool ReturnToMainScreen = false; ///< afterwards
    std::string FreeText;            ///< why; empty for the usual line
    std::string FightId;
    bool LeavesQueueOpen = false; ///< more follows in it; not for a fight that the player controls
};
/// This person wants the character dead.
struct FightToDeath {
    std::shared_ptr<::Npc> Npc;
    std::string FightId;
    int Bouts = 0; ///< so far
};

namespace Events {

/// For whoever waits for the end of their fight.
struct FightFinishEvent {
    ::FightResult FightResult{};
    float Damage = 0, NpcDamage = 0; ///< done by the character, and by the NPC
    std::string FightId;
};

} // namespace Events
} // namespace Components
