/*
 * Ends friendships from the NPC's side. OnFrame looks through the friends for a relationship that
 * has fallen too low or too many years apart, and hands each case to Approach with its own
 * handler; a posted UnfriendRequest goes to the harsher handler without these tests. Both handlers
 * end the tie first and show the same popup last, but only ProcessUnfriend can turn the former
 * friend into an enemy.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/UnfriendRequest.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"

using namespace Components;

namespace {

/// A friend has had enough, or has heard nothing for too long.
class NpcRequestUnfriend : public NpcRequestServer<UnfriendRequest> {
public:
    NpcRequestUnfriend() : NpcRequestServer("Unfriend", PrisonStops::Always) {}

private:
    static const UnfriendRequestSettings& Values() { return SettingsProvider::Get<UnfriendRequestSettings>(); }
    LocalizedText Words() const override { return Values()._localizedText; }

    void OnFrame() override {
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = NpcOn(entity);
            if (!npc.IsFriend()) continue;
            const Parameter* relationship = npc.Parameters->Get(ParameterType::Relationship);
            // A missing parameter is reported and also skips the years test, since the branches
            // exclude each other. A friend who meets both conditions, say relationship 20 after 4
            // years with the default settings, gets ProcessUnfriend and its roll for enmity.
            if (!relationship)
                CommonUtils::SendHandledError("[NpcRequestUnfriend] Can't get parameter with key Relationship");
            else if (relationship->Value() < static_cast<float>(Values()._unfriendRelationThreshold))
                Approach(entity, &ProcessUnfriend);
            else if (npc.UnFriendYearsCount >= Values()._unfriendYears)
                Approach(entity, &DriftAway);
        }
    }

    void Serve(const UnfriendRequest&, NpcApproach& it) override { ProcessUnfriend(it); }

    static void DriftAway(NpcApproach& it) {
        Couple::Part(*it.Other);
        ShowUnfriendPopup(it);
    }

    static void ProcessUnfriend(NpcApproach& it) {
        // The tie becomes Ex, the default of Couple::Part, before the roll, and stays so when no
        // enmity follows.
        Couple::Part(*it.Other);
        if (EnemyChance(*it.Other) >= static_cast<float>(Chance().Whole(100))) {
            it.Track({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                      it.Who(),
                      {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Enemy},
                      {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Unfriend},
                      {TrackPairKey::InitiatorCommunication, Initiator::Npc}});
            Couple::Part(*it.Other, PersonalRelationshipType::Enemy);
            Feelings::Of(*it.Me, ParameterType::Karma).Dec(static_cast<float>(Values()._karmaPenalty));
        }
        ShowUnfriendPopup(it);
    }

    // In percent. With the default settings, relationship 20 and kindness 40 give 55 - 40 / 2 =
    // 35; relationship 10 with the same kindness gives 100 - 40 / 3, about 87.
    static float EnemyChance(const Npc& npc) {
        const bool low = Feelings::Relationship(npc).Value() < static_cast<float>(Values()._lowRelationship);
        const int chance = low ? Values()._lowRelationEnemyChance : Values()._defaultEnemyChance;
        const int divisor = low ? Values()._lowRelationEnemyKindnessModifier : Values()._defaultEnemyKindnessModifier;
        // A divisor of 0 means no mercy here instead of a division by zero.
        const float mercy = divisor ? Feelings::Value(npc, ParameterType::Kindness) / static_cast<float>(divisor) : 0;
        return static_cast<float>(chance) - mercy;
    }

    static void ShowUnfriendPopup(NpcApproach& it) {
        it.Diary("request/diary");
        it.Notice({.Title = it.Tell("request/popuptitle"),
                   .Told = it.Tell("request/result"),
                   .Face = AnimationType::IdleNeutralSad});
        it.Track({{TrackPairKey::ActivityType, "UnFriendRequest"}, it.Who()});
    }
};
REGISTER_SYSTEM(NpcRequestUnfriend);

} // namespace
