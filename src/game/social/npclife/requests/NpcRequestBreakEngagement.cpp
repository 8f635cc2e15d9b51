/*
 * Has a fiancé call the wedding off, over a change of the character's gender or orientation or by
 * a yearly draw. Both hooks just post a BreakEngagementRequest, and Serve does the rest: it
 * prepares the texts, shows the notice, then lets ProcessBreak change the tie and the feelings.
 * Run serves requests after OnSexualChange but before OnYear, so a break decided in the yearly
 * hook waits for a later run. Conformity weighs both in who leaves and in how much is lost.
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

/// A fiancé calls the wedding off. Most stay; who cares much for what is usual may go altogether.
class NpcRequestBreakEngagement : public NpcRequestServer<BreakEngagementRequest> {
    static constexpr float Strict = 30, Conventional = 10; ///< conformity

public:
    NpcRequestBreakEngagement() : NpcRequestServer("BreakEngagement", PrisonStops::Never) {}

private:
    static const BreakEngagementRequestSettings& Values() {
        return SettingsProvider::Get<BreakEngagementRequestSettings>();
    }
    LocalizedText Words() const override { return Values()._text; }
    static float Conformity(const Npc& npc) { return Feelings::Value(npc, ParameterType::Conformity); }

    template<class Decides> void BreakWhere(Decides decides) {
        for (ecs::Entity entity : _npcs)
            if (const auto& npc = entity.At<NpcComponent>().Npc;
                npc->PersonalRelationship() == PersonalRelationshipType::Engaged && decides(*npc))
                Home().Post(BreakEngagementRequest{npc, MyComponent().Character});
    }

    void OnSexualChange() override {
        BreakWhere([this](const Npc& npc) {
            return (Conformity(npc) >= Strict && npc.Sexuality != Sexuality::Homosexual) || !Me().BothConnect(npc);
        });
    }

    void OnYear() override {
        BreakWhere([](const Npc& npc) {
            // Rows above the NPC's conformity fit, and the last of them counts. With rows 30 and
            // then 10, a conformity of 20 takes the 30 row and one of 5 takes the 10 row; with no
            // fit the chance is 0.
            return Roll() < LastChanceWhere(
                                Values()._chanceItems, [&](float value, float) { return value > Conformity(npc); });
        });
    }

    void Serve(const BreakEngagementRequest& request, NpcApproach& it) override {
        // An enemy who was engaged before the quarrel still passes, which is why ProcessBreak has
        // a branch for enemies.
        if (!HasOrHad(*it.Other, PersonalRelationshipType::Engaged) || !it.Courts()) return;
        // Told first: the losses may make an enemy, who has a notice of their own.
        const std::string why = request.IsRefused ? "refused/" : "";
        const std::string told = it.Tell(why + (Conformity(*it.Other) > Strict ? "diary/break" : "diary/continue"));
        Me().AgeLog.AddRecord(told);
        it.Notice({.Title = it.Tell("title"),
                   .Said = it.Say(why + "bubble"),
                   .Told = told,
                   .Face = AnimationType::IdleSad,
                   .Closable = false});
        ProcessBreak(*it.Other);
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                  {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakWedding},
                  {TrackPairKey::InitiatorCommunication, Initiator::Npc},
                  it.Who()});
    }

    void ProcessBreak(Npc& npc) const {
        // Read before the tie changes, as the parting further down depends on it too.
        const bool enemy = npc.PersonalRelationship() == PersonalRelationshipType::Enemy;
        if (enemy)
            Couple::Part(npc, PersonalRelationshipType::Enemy); // and no longer one who was just engaged
        else
            Couple::Start(Me(), npc);
        Parameter &relationship = Feelings::Relationship(npc), &happiness = Feelings::Happiness(npc);
        if (Conformity(npc) > Strict) {
            // The relationship is redrawn between 0 and its present value, so 60 may end at 24.
            // Only if both this and sympathy are under their thresholds does the couple part
            // altogether.
            const float left = Chance().Real(0, relationship.Value());
            if (!enemy && left < Values()._relationshipForBreakEngagement &&
                Feelings::Sympathy(npc).Value() < Values()._sympathyForBreakEngagement)
                Couple::Part(npc);
            // Set after any parting, since a falling relationship can make NpcRequestEnemy act at
            // once on the tie it finds.
            relationship.Set(left);
            happiness.Dec(40);
        } else if (Conformity(npc) > Conventional) {
            // A relationship of 50 drops to 40 here.
            relationship.Dec(relationship.Value() * 0.2f);
            happiness.Dec(static_cast<float>(Chance().Whole(5, 15)));
        }
        // Comes on top of the branches above: a strict NPC loses 50 in all, an unconventional one
        // just these 10.
        happiness.Dec(10);
        Feelings::Happiness(Me()).Dec(20);
    }
};
REGISTER_SYSTEM(NpcRequestBreakEngagement);

} // namespace
