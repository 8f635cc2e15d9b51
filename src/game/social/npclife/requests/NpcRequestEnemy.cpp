/*
 * Turns people into enemies of the character and back into friends. A yearly pass and the event
 * for a changed relationship both choose between the two directions by the present tie, then draw
 * a chance; an EnemyRequestComponent makes an enemy directly. BecameEnemy and MakePeace carry out
 * the change and share Announce for diary, notice and tracking. Since the event handler runs
 * inside the code that moved the value, other systems here settle their ties before they lower a
 * relationship.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/life/people/NpcScreenController.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/requests/EnemyRequest.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/ScreenEvents.h"

using namespace Components;

namespace {

/// People become enemies, and make peace: once a year, and whenever a relationship moves.
class NpcRequestEnemy : public NpcRequestServer<EnemyRequestComponent>, public EventListener {
    ecs::Filter<ecs::Inc<SuccessionRequest>> _handovers{this};

    static constexpr float KarmaPenalty = 10, PeaceFrom = 30;

public:
    NpcRequestEnemy() : NpcRequestServer("Enemy", PrisonStops::WhenRequested) {}
    void Init() override {
        EventSystem::Subscribe<Npc_ParamValueChanged>(this, &NpcRequestEnemy::OnNpcParamValueChanged);
    }

private:
    LocalizedText Words() const override { return SettingsProvider::Get<EnemyRequestSettings>()._text; }
    static bool IsEnemy(const Npc& npc) { return npc.PersonalRelationship() == PersonalRelationshipType::Enemy; }

    /// Runs inside whatever code moved the relationship. Who is at the bottom already can still fall.
    void OnNpcParamValueChanged(const Npc_ParamValueChanged& change) {
        // Values may also move while a life is being made, loaded or handed over, and that must
        // not start a quarrel. IsSettled also makes sure that there is a character, which Me()
        // below relies on.
        if (change.ParameterType != ParameterType::Relationship || !IsSettled() || !_handovers.Empty()) return;
        const ecs::Entity npc = NpcApproach::FindLiving(change.NpcId);
        if (!npc) return;
        const bool rises = change.ValueTo > change.ValueFrom;
        // An enemy whose value does not rise is left alone, and so is anyone else whose value
        // does. Prison bars new enmity on this path, but not peace.
        if (IsEnemy(NpcOn(npc))) {
            if (rises) ChanceToBecameUnEnemy(npc);
        } else if (!rises && !Me().IsPrisoner() && !npc.Has<ForgivingComponent>()) {
            ChanceToBecameEnemy(npc);
        }
    }

    // A request skips the draw, so feelings and kindness have no say in it.
    void Serve(const EnemyRequestComponent&, NpcApproach& it) override { BecameEnemy(it); }

    void OnYear() override {
        // The tie is read once for each person, before either draw, so nobody makes peace and
        // falls out again in the same pass.
        for (ecs::Entity npc : _npcs)
            if (IsEnemy(NpcOn(npc)))
                ChanceToBecameUnEnemy(npc);
            else if (!npc.Has<ServiceNpcComponent>()) // a donor in a catalogue bears no grudge
                ChanceToBecameEnemy(npc);
    }

    // ---------------------------------------------------------------- enmity

    /// In percent; none for who would never.
    static std::optional<int> GetChance(const Npc& npc) {
        const Parameter* relationship = npc.Parameters->Get(ParameterType::Relationship);
        const Parameter* kindness = npc.Parameters->Get(ParameterType::Kindness);
        // A missing parameter counts as never, as does a relationship over 20 or a kindness
        // outside -50 to 30.
        if (!relationship || !kindness || relationship->Value() > 20) return {};
        const float kind = kindness->Value();
        if (kind > 30 || kind < -50) return {};
        // The lower relationship band carries the higher chances: at kindness -10, a relationship
        // of 8 gives 40 and one of 15 gives 30. A kindness of exactly 0 falls in the middle group,
        // exactly -30 in the last.
        if (relationship->Value() <= 10) return kind > 0 ? 20 : kind > -30 ? 40 : 60;
        return kind > 0 ? 10 : kind > -30 ? 30 : 40;
    }

    void ChanceToBecameEnemy(ecs::Entity npc) {
        // The bound is included: a chance of 20 wins on a draw of 20.
        if (auto chance = GetChance(NpcOn(npc)); chance && *chance >= Chance().Whole(100)) Approach(npc, &BecameEnemy);
    }

    static void BecameEnemy(NpcApproach& it) {
        RefreshNpcScreen();
        // The last page counts enemies by the third pair.
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                  it.Who(),
                  {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Enemy},
                  {TrackPairKey::InitiatorCommunication, Initiator::Npc}});
        BreakOff(it.World(), it.Me, it.Other); // first: the tie says what there is to end
        Couple::Part(*it.Other, PersonalRelationshipType::Enemy);
        Feelings::Of(*it.Me, ParameterType::Karma).Dec(KarmaPenalty);
        Announce(it, "enemy/", AnimationType::Aggression, "EnemyRequest");
    }

    // ---------------------------------------------------------------- peace

    void ChanceToBecameUnEnemy(ecs::Entity npc) {
        const float relationship = Feelings::Relationship(NpcOn(npc)).Value();
        if (relationship < PeaceFrom) return;
        // Starts at 30 percent and gains 5 for each full ten points above PeaceFrom. The cast and
        // the integer division drop the rest: 39 gives 30, while 75 gives 45 / 10 = 4 steps and so
        // 50.
        const int chance = static_cast<int>(relationship - PeaceFrom) / 10 * 5 + 30;
        // Begun directly, because Approach would pass this system's own name instead of the one
        // for peace.
        if (Chance().Whole(100) <= chance) NpcApproach::Begin({"Peace", Words()}, npc, &MakePeace);
    }

    static void MakePeace(NpcApproach& it) {
        RefreshNpcScreen();
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                  it.Who(),
                  {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Friend}});
        it.Other->SetPersonalRelationship(PersonalRelationshipType::Friend);
        Announce(it, "unenemy/", AnimationType::Smile, "UnEnemyRequest");
    }

    // The prefix in keys picks the set of texts, so both directions need the same four entries
    // under their own prefix; label is what tracking gets as the activity.
    static void Announce(NpcApproach& it, const std::string& keys, AnimationType face, const char* label) {
        it.Diary(keys + "diary");
        it.Notice({.Title = it.Tell(keys + "popuptitle"),
                   .Said = it.Say(keys + "bubble"),
                   .Told = it.Tell(keys + "result"),
                   .Face = face});
        it.Track({{TrackPairKey::ActivityType, label}, it.Who()});
    }

    static void RefreshNpcScreen() {
        // The cast yields null for any other screen, so an update is posted only while an NPC's
        // screen is open.
        if (dynamic_cast<NpcScreenController*>(ScreenManager::Instance().CurrentScreen()))
            NpcApproach::World().Post(UpdateCurrentScreen{});
    }
};
REGISTER_SYSTEM(NpcRequestEnemy);

} // namespace
