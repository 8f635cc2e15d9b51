/*
 * Carries lawsuits from opening to removal. Open creates an entity in the Init stage; once it has
 * been filed, CivilProcedure replaces Start with Process and Process with Verdict, then removes
 * the suit. People named in a suit carry ParticipantCivilProcedure, and every removal here goes
 * through Lawsuits::End so that this mark goes when their last suit does.
 */
#include "game/crime/lawsuit/Lawsuits.h"

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;

namespace {

bool IsParty(const CivilProcedureInfo& info, const std::string& personId) {
    return personId == info.PlaintiffId || personId == info.DefendantId;
}

/// Surgeons are NPCs without being persons of the town, so both kinds are asked.
void EachParty(ecs::World& world, const CivilProcedureInfo& info,
               const std::function<void(ecs::Entity, const std::string&)>& visit) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<CharacterComponent>>(world))
        if (std::string id = entity.At<CharacterComponent>().Character->Id; IsParty(info, id)) visit(entity, id);
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent>>(world))
        if (std::string id = entity.At<NpcComponent>().Npc->Id; IsParty(info, id)) visit(entity, id);
}

// Two fights count as the same if defendant and date match. Only suits still waiting to be filed
// are compared, so one already filed doesn't block a new request.
bool IsKnownFight(ecs::World& world, const CivilProcedureRequest& request) {
    if (request.Info.Type != CivilProcedureType::Fight) return false;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<CivilProcedureComponents, CivilProcedureInit>>(world))
        if (const auto& known = entity.At<CivilProcedureComponents>();
            known.Info.Type == CivilProcedureType::Fight && known.Info.DefendantId == request.Info.DefendantId &&
            known.Date == request.Date)
            return true;
    return false;
}

/// Decides what was filed, and drops what is over.
class CivilProcedure : public ecs::System {
    // With no stage given, the filter matches suits at every stage.
    template<class... Stage> using Suits = ecs::Filter<ecs::Inc<CivilProcedureComponents, Stage...>>;
    Suits<> _all{this};
    Suits<CivilProcedureStart> _filed{this};
    Suits<CivilProcedureProcess> _heard{this};
    Suits<CivilProcedureVerdict> _told{this};
    ecs::Filter<ecs::Inc<NpcComponent, IsDeathEvent>> _dying{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        for (ecs::Entity dying : _dying)
            EndThose([id = dying.At<NpcComponent>().Npc->Id](const auto& suit) { return IsParty(suit.Info, id); });
        // Told suits are ended before Decide runs, so a verdict reached below outlives this run
        // and LawsuitSystem can still find it.
        for (ecs::Entity suit : _told) Lawsuits::End(Home(), suit);
        for (ecs::Entity suit : _filed) Hear(suit);
        for (ecs::Entity suit : _heard) Decide(suit);
        if (!_years.Empty()) EndThose(&IsStale);
    }

private:
    static const LawsuitSettings& S() { return SettingsProvider::Get<LawsuitSettings>(); }

    void EndThose(const std::function<bool(const CivilProcedureComponents&)>& isOver) {
        for (ecs::Entity suit : _all)
            if (isOver(suit.At<CivilProcedureComponents>())) Lawsuits::End(Home(), suit);
    }

    // Applies at whatever stage the suit is. The shelf life is exclusive: if it were 3 years, a
    // suit would lapse on reaching 3 full years.
    static bool IsStale(const CivilProcedureComponents& suit) {
        return suit.Date.TotalYears() < S().AgeAccess ||
               (WorldDateModule::CurrentDate() - suit.Date).TotalYears() >= S().ShelfLifeCase;
    }

    static void Hear(ecs::Entity suit) {
        auto [lawyer, cost] = suit.At<CivilProcedureStart>();
        // The modifier shifts the lawyer's own chance: 60 with a modifier of -15 gives 45. The sum
        // isn't clamped, so it may leave the range 0 to 100.
        int chance = S().GetChanceFromType(lawyer) + suit.At<CivilProcedureComponents>().Info.Modifier;
        suit.Remove<CivilProcedureStart>();
        suit.Put(CivilProcedureProcess{chance, cost});
    }

    static void Decide(ecs::Entity suit) {
        auto [chance, cost] = suit.At<CivilProcedureProcess>();
        // The chance is a percentage and the boundary wins: at 45, a draw of 45 wins and 45.1
        // loses. A negative chance can't win.
        bool won = Chance().Real(0, 100) <= static_cast<float>(chance);
        suit.Remove<CivilProcedureProcess>();
        suit.Put(CivilProcedureVerdict{won ? CivilProcedureWinner::Plaintiff : CivilProcedureWinner::Defendant, cost});
    }
};
REGISTER_SYSTEM(CivilProcedure);

} // namespace

void Lawsuits::Open(ecs::World& world, const std::string& worldId, const CivilProcedureRequest& request) {
    if (IsKnownFight(world, request)) return;
    CivilProcedureComponents suit{worldId, request.Info, request.Date};
    // Replaces whatever Id the request carried; filing later finds the suit by this one.
    suit.Info.Id = Chance().Guid();
    // Must come before the suit is moved from below.
    HoldParties(world, suit.Info);
    world.Post(std::move(suit)).Put(CivilProcedureInit{});
}

void Lawsuits::HoldParties(ecs::World& world, const CivilProcedureInfo& info) {
    EachParty(world, info, [](ecs::Entity party, const std::string&) { party.Put(ParticipantCivilProcedure{}); });
}

void Lawsuits::End(ecs::World& world, ecs::Entity lawsuit) {
    // Copied because the entity is destroyed next, while its parties are still needed. Destroying
    // it first keeps the search below from counting this very suit.
    CivilProcedureInfo info = lawsuit.At<CivilProcedureComponents>().Info;
    lawsuit.Destroy();
    EachParty(world, info, [&](ecs::Entity party, const std::string& id) {
        // Someone named in another suit keeps the mark. If the plaintiff has a second case and the
        // defendant has none, only the defendant loses it now. The return leaves this party alone
        // and goes on to the next.
        for (ecs::Entity other : ecs::Query<ecs::Inc<CivilProcedureComponents>>(world))
            if (IsParty(other.At<CivilProcedureComponents>().Info, id)) return;
        party.Remove<ParticipantCivilProcedure>();
    });
}
