/*
 * Brings NPCs into the world in a fixed order of steps within one Run. A character marked for
 * conversion becomes an NPC, worlds are created, and the OccupationCircle posts requests for the
 * people around the character. Servers looked up by request name then answer what has been posted,
 * one group before DestroyWorlds and one after it. All of them work through the one NpcCreation
 * built in Init, so Init has to come before Run.
 */
#include "game/life/creation/CreationSystem.h"
#include "game/life/creation/npcs/OccupationCircle.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/PartTime.h"

using namespace Components;

namespace {

// In this order they are served: the first before a world that has ended is cleared, the second after.
constexpr const char* FirstRequests[] = {
    "GenerateColleagueRequest",
    "GenerateTeacherRequest",
    "GenerateNpcForBlindDate",
    "GeneratePoliceNpc",
    "GenerateStripNpc",
    "GenerateBarNpc",
    "GenerateClubNpc",
    "GenerateNpcForThreesomeSexRequest",
    "GeneratedNpcForDattingAppComponent",
    "GenerateNpcForLGBTDateRequest",
    "GenerateNpcForHookUp",
    "GenerateNpcForDatingRoulette",
    "GenerateHitmanNpc",
    "GenerateNpcForFight",
    "GenerateNpcForParty",
    "GenerateGangMemberRequest",
    "GenerateGangSquadCandidateRequest",
    "GeneratePlasticSurgeonRequest",
};
constexpr const char* SecondRequests[] = {
    "GenerateKidRequest",        "GenerateOrphanRequest",  "GenerateProfessorRequest",
    "GenerateSurrogatesRequest", "GenerateBossRequest",    "GenerateSpermDonorRequest",
    "GenerateNpcRequest",        "GenerateDeadNpcRequest", "GenerateStepFamilyRequest",
};

/// Brings everybody into the world but the character: the family of a new one, and whoever is asked for.
class NpcCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<CharacterComponent, ConvertToNpcRequest>> _formerCharacters{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<DeadNpcComponent>> _dead{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<ITracker> _tracker{this};
    std::unique_ptr<NpcCreation> _town;
    std::unique_ptr<OccupationCircle> _circle;
    std::vector<std::unique_ptr<NpcRequestServer>> _first, _second;

    // The keys are the type names that SERVE_NPC_REQUEST turns into strings. at() throws
    // std::out_of_range for a name nobody registered, so a misspelt entry stops Init instead of
    // leaving its requests unserved.
    std::vector<std::unique_ptr<NpcRequestServer>> Servers(std::span<const char* const> names) {
        std::vector<std::unique_ptr<NpcRequestServer>> servers;
        for (const char* name : names) servers.push_back(NpcRequestServer::Known().at(name)(Home()));
        return servers;
    }

public:
    void Init() override {
        _town = std::make_unique<NpcCreation>(Home(), _tracker.Get());
        _circle = std::make_unique<OccupationCircle>(Home());
        _first = Servers(FirstRequests);
        _second = Servers(SecondRequests);
    }

    void Run() override {
        for (ecs::Entity entity : _formerCharacters) BecomeNpc(entity);
        CreateWorlds();
        // Comes before both groups of servers, so what it posts is answered in this same pass.
        _circle->Follow(*_town);
        for (const auto& server : _first) server->Serve(*_town);
        DestroyWorlds();
        for (const auto& server : _second) server->Serve(*_town);
        // These requests are posted after the servers have run and wait for the next pass.
        if (!_years.Empty()) _circle->FillUp(*_town);
    }

private:
    /// The entity keeps all else that it carries.
    void BecomeNpc(ecs::Entity entity) {
        auto& request = entity.At<ConvertToNpcRequest>();
        if (std::exchange(request.Finished, true)) return;
        auto npc = request.Npc;
        std::string worldId = entity.At<CharacterComponent>().WorldId;
        // Has to happen while CharacterComponent is still there, since the old Character is
        // reached through it.
        SetPartTimeOccupation(*entity.At<CharacterComponent>().Character, nullptr);
        _town->SetFiltersForNpc(*npc);
        // From here on the parameters and the person of this entity lead to the same Npc.
        entity.GetOrAdd<ParametersComponent>().ParametersOwner = npc;
        entity.GetOrAdd<PersonComponent>().Person = npc;
        entity.Put(SimulatableNpcComponent{});
        entity.Put(NpcComponent{worldId, npc});
        entity.Remove<DrugAddictionComponent>();
        entity.Remove<CharacterComponent>();
    }

    void Generate(const std::string& worldId) override { Family::GenerateRelatives(*_town, worldId); }
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        Family::RestorePeople(*_town, worldId, saved);
    }
    void Clear(const std::string& worldId) override {
        // The dead are restored on entities of their own without NpcComponent, so one sweep would
        // miss them.
        DestroyOf<NpcComponent>(_npcs, worldId);
        DestroyOf<DeadNpcComponent>(_dead, worldId);
    }
};
REGISTER_SYSTEM(NpcCreationSystem);

} // namespace
