/*
 * Writes down when the character was unfaithful and settles it when the relationship ends. Run
 * turns each SexStory into the same form as a SexEvent and passes both kinds to Note, which
 * decides whether a partner was deceived and adds to CheatingHistory. Apart from that, a
 * subscription made in Init watches the tracked data for a break-up and marks older entries as
 * forgiven. Couple::OpenCheating reads the entries that are left open.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/romance/SexEvents.h"

using namespace Components;

namespace {

/// Keeps the record of the character's infidelities. Nobody knows of them until somebody finds out.
class CheatingSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SexEvent>> _acts{this};
    ecs::Filter<ecs::Inc<SexStory>> _stories{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Service<ITracker> _tracker{this};
    engine::Subscription _tracked;

public:
    void Init() override {
        _tracked = _tracker->OnDataTracked.Subscribe([this](const TrackedData& data) { CheckBreakRelationship(data); });
    }

    void Run() override {
        for (ecs::Entity story : _stories) {
            for (ecs::Entity entity : _characters) {
                Character& character = *entity.At<CharacterComponent>().Character;
                // A story names only the NPC, so the character is added here. Note looks only at
                // who is listed, not at the amount of enjoyment.
                Note({.Enjoyment = {{character.Id, 1.f}, {story.At<SexStory>().NpcId, 1.f}}}, character);
            }
            story.Destroy();
        }
        for (ecs::Entity act : _acts)
            for (ecs::Entity character : _characters)
                Note(act.At<SexEvent>(), *character.At<CharacterComponent>().Character);
    }

private:
    // With partner A, an act of the character with B is recorded against A; one with A and B
    // together is not, since A took part. The other person must be among the NPCs of the filter to
    // count.
    void Note(const SexEvent& act, Character& character) {
        const Npc* partner = nullptr; // of several the last
        bool isWithAnother = false;
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsClosePartner())
                partner = &npc;
            else
                isWithAnother |= act.Enjoyment.contains(npc.Id);
        if (partner && isWithAnother && act.Enjoyment.contains(character.Id) && !act.Enjoyment.contains(partner->Id))
            character.CheatingHistory[std::make_shared<Cheating>(partner->Id)] = WorldDateModule::CurrentDate();
    }

    /// The end of a relationship settles what was done before that day.
    void CheckBreakRelationship(const TrackedData& data) {
        // Other kinds of tracked data give null and are ignored.
        const auto* pairs = data.As<std::vector<TrackPair>>();
        if (!pairs) return;
        static const TrackPair Breaks[] = {{TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakLove},
                                           {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakWedding},
                                           {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakMarriage}};
        auto npc = std::ranges::find(*pairs, TrackPairKey::NpcId, &TrackPair::Key);
        if (npc == pairs->end() || std::ranges::find_first_of(*pairs, Breaks) == pairs->end()) return;
        // Strictly before today: an entry dated on the day of the break-up itself stays open.
        for (ecs::Entity character : _characters)
            for (const auto& [cheating, date] : character.At<CharacterComponent>().Character->CheatingHistory)
                if (cheating->PartnerId == npc->Value && date < WorldDateModule::CurrentDate())
                    cheating->Forgiven = true;
    }
};
REGISTER_SYSTEM(CheatingSystem);

} // namespace
