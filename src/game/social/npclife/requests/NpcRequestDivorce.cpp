/*
 * Ends the character's marriage from the spouse's side: after a change of gender or orientation,
 * on a DivorceRequest, or by a yearly draw. Each path tests WouldGo before it reaches Divorce,
 * which queues the popup, tracks the event, dissolves the marriage and cuts the feelings. The
 * order inside Divorce matters, because the tie is read before Couple::Divorce and the
 * relationship is lowered after it.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BreakRequests.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"

using namespace Components;

namespace {

/// A spouse ends the marriage. Whatever the reason, one who still cares enough stays.
class NpcRequestDivorce : public NpcRequestServer<DivorceRequest> {
    static constexpr float Strict = 30; ///< conformity

public:
    NpcRequestDivorce() : NpcRequestServer("Divorce", PrisonStops::Never) {}

private:
    static const DivorceRequestSettings& Values() { return SettingsProvider::Get<DivorceRequestSettings>(); }
    LocalizedText Words() const override { return Values()._text; }

    static bool IsSpouse(const Npc& npc) { return npc.PersonalRelationship() == PersonalRelationshipType::Partner; }
    // Both feelings must be below their thresholds. One that is high enough keeps the spouse, even
    // when a request asks for the divorce.
    static bool WouldGo(const Npc& npc) {
        return Feelings::Relationship(npc).Value() < Values()._relationshipForDivorce &&
               Feelings::Sympathy(npc).Value() < Values()._sympathyForDivorce;
    }

    void OnSexualChange() override {
        // The return leaves the loop at the first spouse who goes, so this hook starts at most one
        // divorce in a run.
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = NpcOn(entity);
                IsSpouse(npc) && WouldGo(npc) &&
                (Feelings::Value(npc, ParameterType::Conformity) >= Strict || !Me().BothConnect(npc)))
                return Approach(entity, [](NpcApproach& it) { Divorce(it, MarriageBrokeUpReason::CharacterDesire); });
    }

    void Serve(const DivorceRequest& request, NpcApproach& it) override {
        // A spouse who has become an enemy in the meantime still passes, so that marriage is wound
        // up as well.
        if (HasOrHad(*it.Other, PersonalRelationshipType::Partner) && WouldGo(*it.Other))
            Divorce(it, request.DivorceReason);
    }

    void OnYear() override {
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = NpcOn(entity); IsSpouse(npc) && Decides(npc) && WouldGo(npc))
                Approach(entity, [](NpcApproach& it) { Divorce(it, MarriageBrokeUpReason::SpouseDesire); });
    }

    /// One draw serves all rows.
    static bool Decides(const Npc& npc) {
        const float least = std::min(Feelings::Sympathy(npc).Value(), Feelings::Relationship(npc).Value());
        const float draw = Roll();
        // A row fits when its value is above the weaker feeling and its chance above the draw.
        // Take a feeling of 20 and rows of 50 at 0.2 and 30 at 0.5: a draw of 0.25 fits the second
        // row, gets 0.5 and the spouse goes; a draw of 0.6 fits none, gets 0 and they stay. In
        // effect the highest chance among the rows above the feeling counts.
        return draw <
               LastChanceWhere(
                   Values()._chanceItems, [&](float value, float chance) { return least < value && draw < chance; });
    }

    /// All in one step, so that no save holds half a divorce. Only the names wait for the answer.
    static void Divorce(NpcApproach& it, MarriageBrokeUpReason reason) {
        // Told first: the losses may make an enemy, who has a notice of their own.
        it.Ask({.Title = it.Tell("popupTitleText"),
                .Said = it.Say("description/question"),
                .Told = it.Tell("description/money"),
                .Face = AnimationType::IdleSad,
                .Closable = false,
                .HasHappened = true},
               {NpcApproach::Ok([](NpcApproach& next) {
                   // Runs when the answer comes, so it works on the approach it is handed and
                   // captures nothing of this call.
                   Couple::ChooseLastName(next.MyEntity, next.NpcEntity, Values()._npcNameChangeChance,
                                          next.HandOverQueue());
               })});
        // Has to stand before Couple::Divorce, which ends the tie that IsSpouse reads.
        if (IsSpouse(*it.Other)) RegisterDivorce(it, reason); // else it was tracked when they became an enemy
        Couple::Divorce(it.MyEntity, it.NpcEntity);
        it.Diary("diary/result");
        // Lowered once the marriage is over, as the drop can set off NpcRequestEnemy within this
        // call.
        Feelings::Relationship(*it.Other).Dec(static_cast<float>(Values()._relationPenalty));
        Parameter& sympathy = Feelings::Sympathy(*it.Other);
        // Here the modifier is the share kept, not lost: at 0.8, a sympathy of 50 becomes 40.
        sympathy.Set(sympathy.Value() * Values()._sympathyPenaltyModifier);
    }

    static void RegisterDivorce(const NpcApproach& it, MarriageBrokeUpReason reason) {
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::MarriageBrokeUp},
                  {TrackPairKey::MarriageBrokeUpReason, reason},
                  {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakMarriage},
                  it.Who(),
                  {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Partner},
                  {TrackPairKey::InitiatorCommunication, Initiator::Npc}});
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                  it.Who(),
                  {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Ex}});
    }
};
REGISTER_SYSTEM(NpcRequestDivorce);

} // namespace
