#pragma once

#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/communication/CommunicationEvents.h"

/// How many times in a row somebody puts up with a communication. What has no row has no limit.
struct OverdoseSettings {
    FIELDS(OverdoseSettings, Type, Count)
    CommunicationType Type = CommunicationType::Chat;
    std::int32_t Count = 0;
};
struct CommunicationOverdoseSettings : Settings::Base {
    FIELDS(CommunicationOverdoseSettings, OverdoseList)
    std::vector<OverdoseSettings> OverdoseList;

    const OverdoseSettings* Find(CommunicationType type) const;
};

inline TrackPair TrackedSuccess(bool success) { return {TrackPairKey::IsSuccessful, success ? "True" : "False"}; }

namespace CommunicationUtils {

/// None when there is nobody of this id any more.
ecs::Entity FindNpc(const ecs::Query<ecs::Inc<Components::NpcComponent>>& npcs, const std::string& id);
/// What the NPC is to the character, as the rows of `MainCommunicationsSettings` are called.
std::vector<std::string> GetStatuses(const Person& character, const Npc& npc);
std::vector<std::string> GetModifiers(const Npc& npc);
/// What a button of the NPC's screen does. Fails for buttons that are none of these.
CommunicationType ConvertNavigationTypeToCommunication(NavigationElementType type);
/// Only with somebody who may be courted, whatever the settings allow.
bool IsRomantic(CommunicationType type);

/// The NPC's face answers. Without a face for the reaction it stays as it is.
void PlayReactionAnim(ecs::Entity npc, const ReactionPool& reactionsPool, ReactionType reaction);

// ---- an NPC counts what is done to them in a row; the next year begins anew

/// The limit was reached this year.
bool IsOverdosed(ecs::Entity npc, CommunicationType type);
/// How many times this was the last thing done; 0 when it was something else.
int CountInRow(ecs::Entity npc, CommunicationType type);
/// The next time reaches the limit.
bool NextIsOverdose(ecs::Entity npc, CommunicationType type);
/// Counts one more. True when the limit is reached.
bool UpdateCounter(ecs::Entity npc, CommunicationType type, bool success);
void AddOverdose(ecs::Entity npc, CommunicationType type);

/// How often this was done with the NPC this year, in all; with `also`, only those times of which it is true.
int CountThisYear(const ITracker& tracker, const std::string& npcId, CommunicationType type,
                  const std::optional<TrackPair>& also = {});

/// How much somebody enjoys it, from 0 to 1: a mean of draws between a common base and each parameter.
float EnjoyValue(const FloatRange& baseValue, const std::vector<const Parameter*>& parameters);

} // namespace CommunicationUtils
