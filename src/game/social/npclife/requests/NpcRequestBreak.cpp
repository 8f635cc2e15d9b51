/*
 * Lets a girlfriend, boyfriend or lover end things with the character. Three ways lead to
 * Announce: a change of the character's gender or orientation, a BreakRequest, and a yearly draw.
 * The first and last go through Leave, which opens an approach, while a request already brings
 * one. Announce tells the player and then applies the losses. The three share _leaving, so OnFrame
 * has to empty it before they run.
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

/// A girlfriend, boyfriend or lover leaves.
class NpcRequestBreak : public NpcRequestServer<BreakRequest> {
    /// Of this run. Who has two reasons still leaves once.
    std::vector<std::string> _leaving;

public:
    NpcRequestBreak() : NpcRequestServer("Break", PrisonStops::WhenSexualityChanges) {}

private:
    static const BreakRequestSettings& Values() { return SettingsProvider::Get<BreakRequestSettings>(); }
    LocalizedText Words() const override { return Values()._text; }

    static bool GoesOutWithMe(const Npc& npc) {
        return npc.PersonalRelationship() == PersonalRelationshipType::SignificantOther ||
               npc.PersonalRelationship() == PersonalRelationshipType::Lover;
    }

    void OnFrame() override { _leaving.clear(); }

    void OnSexualChange() override {
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = NpcOn(entity);
            if (!GoesOutWithMe(npc) || Feelings::Relationship(npc).Value() >= Values()._relationThreshold) continue;
            // A conformist goes even if the two would still connect, unless homosexual themselves;
            // the others go when BothConnect fails. Whoever's relationship is at the threshold or
            // above was passed over already.
            const bool conformist = Feelings::Value(npc, ParameterType::Conformity) >= Values()._conformityThreshold &&
                                    npc.Sexuality != Sexuality::Homosexual;
            if (conformist || !Me().BothConnect(npc)) Leave(entity);
        }
    }

    void Serve(const BreakRequest&, NpcApproach& it) override { Announce(it); }

    void OnYear() override {
        for (ecs::Entity npc : _npcs)
            if (GoesOutWithMe(NpcOn(npc)) && CheckNpcChoiceBreakOff(NpcOn(npc))) Leave(npc);
    }

    // The weaker feeling counts: sympathy 70 and relationship 20 give 20. With rows for 50, 30 and
    // 10 in that order, the first two fit and the 30 row sets the chance, so rows have to run from
    // high to low for the closest one to win.
    static bool CheckNpcChoiceBreakOff(const Npc& npc) {
        const float least = std::min(Feelings::Sympathy(npc).Value(), Feelings::Relationship(npc).Value());
        return LastChanceWhere(Values()._chanceToTry, [least](float value, float) { return least <= value; }) >= Roll();
    }

    void Leave(ecs::Entity npc) {
        Approach(npc, [this](NpcApproach& it) { Announce(it); });
    }

    void Announce(NpcApproach& it) {
        if (!it.Courts() || std::ranges::count(_leaving, it.Other->Id)) return;
        _leaving.push_back(it.Other->Id);
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                  {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakLove},
                  {TrackPairKey::InitiatorCommunication, Initiator::Npc},
                  it.Who()});
        const std::string told = it.Tell("description/request");
        it.Ask({.Title = it.Tell("popuptitle/request"),
                .Said = it.Say("bubble"),
                .Told = told,
                .Face = AnimationType::IdleAngry,
                .Closable = false,
                .HasHappened = true},
               {NpcApproach::Ok()});
        ParameterReaction(it, told); // last: its losses may make an enemy, who has a notice of their own
    }

    static void ParameterReaction(NpcApproach& it, const std::string& told) {
        it.Me->AgeLog.AddRecord(told);
        Parameter& sympathy = Feelings::Sympathy(*it.Other);
        // The modifier is the share lost: at 0.25, a sympathy of 40 falls by 10.
        sympathy.Dec(sympathy.Value() * Values()._npcSympathyModifier);
        // Parted before the relationship drops, because that drop can make NpcRequestEnemy act
        // within the same call, and it would find the old tie still standing.
        if (it.Other->IsClosePartner()) Couple::Part(*it.Other);
        Feelings::Relationship(*it.Other).Dec(Values()._npcRelationDec);
        Feelings::Happiness(*it.Me).Dec(Values()._characterHappinessDec.GetRandom());
    }
};
REGISTER_SYSTEM(NpcRequestBreak);

} // namespace
