#pragma once

#include "engine/ecs/World.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/TrackTypes.h"

/// Romantic ties begin and end here, whoever of the two wants it. Losses, words and what else is tracked come from the
/// caller, after the tie is set: a relationship that falls while the old tie stands may end it a second time.
///
/// What brings two people closer asks `MayCourt`; else it is reported, changes nothing and answers false.
namespace Couple {

/// Girlfriend or boyfriend.
bool Start(const Character& character, Npc& npc);
/// Tracks what somebody became to me: the last page counts everybody who ever was a lover or an enemy.
void Remember(const Npc& npc, PersonalRelationshipType as);
bool MakeLover(const Character& character, Npc& npc);
/// From today on the years until the wedding are counted.
bool Engage(Character& character, Npc& npc);
/// With the joy of the day and the new names: the spouse takes `lastName` too, or one of the other choices.
bool Marry(ecs::Entity character, ecs::Entity npc, const std::string& lastName);

/// Any end. That of a marriage is tracked; money and names are for `Divorce`.
void Part(Npc& npc, PersonalRelationshipType as = PersonalRelationshipType::Ex,
          MarriageBrokeUpReason reason = MarriageBrokeUpReason::SpouseDesire);
/// For who tells of the divorce, and tracks it: the spouse becomes an ex or stays an enemy, and gets half of the money;
/// a debt is halved and stays. `ChooseLastName` follows.
void Divorce(ecs::Entity character, ecs::Entity npc);
/// Asks the player, if there is anything to ask, and completes the queue. The ex keeps the name with this chance.
void ChooseLastName(ecs::Entity character, ecs::Entity npc, float npcKeepsName, const std::string& popupQueueId = {});

/// A time of which this partner does not know yet; none when all is settled.
std::shared_ptr<Cheating> OpenCheating(const Character& character, const std::string& partnerId);

/// A lover or a close partner.
bool IsRomantic(PersonalRelationshipType tie);

} // namespace Couple
