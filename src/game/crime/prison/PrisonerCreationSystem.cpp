/*
 * Keeps the prison around the character populated. In each run it first removes places whose
 * holder left or is dying, then counts what remains and posts one request for each missing inmate,
 * and finally turns requests into a place, a person and an order to move in. A loaded game goes
 * through Restore, which clears places nobody holds so that the count can fill them again.
 */
#include "game/core/Chance.h"
#include "game/crime/prison/Sentence.h"
#include "game/life/creation/CreationSystem.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/person/PersonEvents.h"

using namespace Components;

namespace Components {
/// One more inmate beside this place.
struct GeneratePrisonerRequest {
    std::string WorldId;
    // Not owned. The place must live until the request is served; it lends its configuration and
    // its surroundings to the new one.
    const Prison* Model = nullptr;
};
} // namespace Components
REGISTER_ONE_FRAME(GeneratePrisonerRequest);

namespace {

/// Keeps the character's block full. It counts places, not people, so that a frame in prison costs next to nothing.
class PrisonerCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};
    ecs::Filter<ecs::Inc<NpcComponent, OccupationChanged>> _movedNpcs{this};
    ecs::Filter<ecs::Inc<NpcComponent, IsDeathEvent>> _dying{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<GeneratePrisonerRequest>> _requests{this};
    ecs::Service<Tracker> _tracker{this};

public:
    void Run() override {
        FollowWorlds();
        // Done before the count, so that a vacated place does not pass for an inmate. People who
        // left some other occupation fail the cast and are skipped.
        for (ecs::Entity npc : _movedNpcs)
            if (auto* left = dynamic_cast<const Prison*>(npc.At<OccupationChanged>().PreviousService.get()))
                WithdrawPlace(*left);
        // The dying still hold their place, so it is found through the person and not through a
        // previous service.
        for (ecs::Entity npc : _dying)
            if (const Prison* place = PrisonOf(*npc.At<NpcComponent>().Npc)) WithdrawPlace(*place);
        // Characters at liberty, and prisons without an organization, need no inmates.
        for (ecs::Entity entity : _characters) {
            const auto& character = entity.At<CharacterComponent>();
            const Prison* mine = PrisonOf(*character.Character);
            if (!mine || !mine->Organization) continue;
            // The bound is inclusive to leave room for the character's own place. With a
            // PrisonersCount of 10 and 8 places, requests go out for 8, 9 and 10, which makes 11
            // places in all.
            auto places = static_cast<int>(mine->Organization->DefaultGroupServices().size());
            for (; places <= PrisonSettings::Get().PrisonersCount; ++places)
                Home().Post(GeneratePrisonerRequest{character.WorldId, mine});
        }
        for (ecs::Entity entity : _requests) {
            // Copied, because Admit adds entities and components while this loop is running.
            const auto request = entity.At<GeneratePrisonerRequest>();
            Admit(request.WorldId, *request.Model);
        }
    }

private:
    /// Who was on the way to a place when the game was saved never arrives.
    void Restore(const std::string&, const SaveDataLoaded&) override {
        // The move into a place is only requested on admission, so a save can hold a place whose
        // inmate has not taken it up. Left standing, it would be counted as filled for good.
        for (ecs::Entity organization : _organizations)
            for (const auto& service : organization.At<OrganizationComponent>().Organization->Services())
                if (auto* place = dynamic_cast<const Prison*>(service.get()); place && !IsTaken(*place))
                    WithdrawPlace(*place);
    }
    // Compares addresses, since two places can have the same content.
    bool IsTaken(const Prison& place) const {
        for (ecs::Entity entity : _people)
            if (PrisonOf(*entity.At<PersonComponent>().Person) == &place) return true;
        return false;
    }

    // The place comes first because the person is generated to match its gender. Both are built
    // from the configuration of the model's prison.
    void Admit(const std::string& worldId, const Prison& model) {
        const PrisonConfiguration& prison = model.Configuration;
        auto term = WorldDate::FromYears(prison.NpcTermRange.GetRandom());
        // The second test is needed because a draw of exactly 0 would pass the first even at a
        // chance of 0.
        bool forLife = Chance().Real(0, 100) <= prison.NpcLifeSentenceChance && prison.NpcLifeSentenceChance > 0;
        auto place = PlaceBeside(model, term, forLife);

        NpcCreation town(Home(), _tracker.Get());
        // The age is handed over as a date of birth: a draw of 35 becomes the date 35 years before
        // today. The nicknames already in use go along with it.
        auto npc = WorldGenerator::GeneratePrisonerData(YearsAgo(prison.NpcAgeRange), place->Gender, UsedNicknames(),
                                                        town.GetCurrentLocation());
        // Added on top of what the generator gave, as is the authority below.
        npc->Parameters->Get(ParameterType::Dangerous)->Inc(static_cast<float>(prison.NpcDangerousRange.GetRandom()));
        npc->Parameters->Get(ParameterType::Authority)->Inc(static_cast<float>(prison.NpcAuthorityRange.GetRandom()));
        npc->CrimeHistoryList.Add(RandomCrime());
        town.SetFiltersForNpc(*npc);
        // The inmate does not hold the place yet; the request has to be carried out first. Until
        // then IsTaken answers false for it.
        town.Add(worldId, npc, 0).Put(ChangeOccupationRequest{place, std::nullopt});
    }

    static WorldDate YearsAgo(const Range& years) {
        return WorldDateModule::CurrentDate() - WorldDate::FromYears(years.GetRandom());
    }
    static std::shared_ptr<Crime> RandomCrime() {
        auto types = reflect::ValuesOf<CrimeType>();
        // The size itself is never drawn, so the index stays inside the list.
        CrimeType type = types[static_cast<std::size_t>(Chance().Whole(static_cast<int>(types.size())))];
        return std::make_shared<Crime>(type, YearsAgo(PrisonSettings::Get().NpcCrimeYearsOffset));
    }
    // Walks through all people, which is affordable because it happens only on an admission. Empty
    // nicknames are left out, as they mean having none.
    std::vector<std::string> UsedNicknames() const {
        std::vector<std::string> used;
        for (ecs::Entity entity : _people)
            if (const std::string& name = entity.At<PersonComponent>().Person->Nickname; !name.empty())
                used.push_back(name);
        return used;
    }
};
REGISTER_SYSTEM(PrisonerCreationSystem);

} // namespace
