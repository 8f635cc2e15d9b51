#pragma once

#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveEvents.h"

#include <functional>
#include <map>

/// What everybody needs who brings people into a world: the steps that all of them have in common.
class NpcCreation {
public:
    NpcCreation(ecs::World& world, std::shared_ptr<::Tracker> tracker);

    ecs::World& World;
    const std::shared_ptr<::Tracker> Tracker;
    ecs::Query<ecs::Inc<Components::CharacterComponent>> Characters;
    ecs::Query<ecs::Inc<Components::PersonComponent>> People;
    /// Without those who are here for one job.
    ecs::Query<ecs::Inc<Components::NpcComponent>, ecs::Exc<Components::ServiceNpcComponent>> Npcs;
    ecs::Query<ecs::Inc<Components::OrganizationComponent>> Organizations;

    /// Lets the NPC know the world it asks about its role. Before anybody else sees it.
    void SetFiltersForNpc(Npc& npc) const { npc.Filters = _filters; }
    /// The entity of a new NPC, who is alive and has this money.
    ecs::Entity Add(const std::string& worldId, const std::shared_ptr<Npc>& npc, float money) const;

    /// Of the character; none without one.
    std::shared_ptr<Location> GetCurrentLocation() const;
    std::shared_ptr<Person> GetPersonFromId(const std::string& id) const;
    /// Who is not drawn to the character's gender likes them half as much.
    void SetupSympathy(Person& person) const;

    /// Gives the school places of a person's past to the schools of the world, and the person the skills of it all.
    void ApplyDataOnPerson(Person& person) const;
    /// The same for a past that is not the person's yet. The current occupation stays with the caller; false without
    /// data.
    bool TryApplyOccupationDataOnPerson(Person& person, const OccupationDataForGeneration& past) const;
    /// For an adult without occupation. `error` is logged when there was no school before it.
    void GiveFirstJob(ecs::Entity entity, const std::string& error) const;
    /// For an adult whom nobody has asked about it yet: schooling, a first job, and years that bring more.
    void GivePast(ecs::Entity entity) const;

private:
    std::map<EducationType, std::shared_ptr<Organization>>
    GetEducationOrganizations(const std::vector<EducationType>& types) const;

    std::shared_ptr<const NpcFilters> _filters;
};

/// Who wants an NPC posts a request on an entity of its own. The feature that can make such an NPC serves it:
///
///     SERVE_NPC_REQUEST(GenerateOrphanRequest, [](const NpcCreation& town, const GenerateOrphanRequest& request)
///     {...});
///
/// NpcCreationSystem.cpp says in which order.
class NpcRequestServer {
public:
    virtual ~NpcRequestServer() = default;
    /// Serves and destroys every request that is there.
    virtual void Serve(const NpcCreation& town) = 0;

    using Factory = std::function<std::unique_ptr<NpcRequestServer>(ecs::World&)>;
    static std::map<std::string, Factory>& Known();
    template<class Request>
    static bool Add(std::string name, std::function<void(const NpcCreation&, const Request&)> serve) {
        struct Server : NpcRequestServer {
            Server(ecs::World& world, std::function<void(const NpcCreation&, const Request&)> serve)
                : Requests(world), One(std::move(serve)) {}
            void Serve(const NpcCreation& town) override {
                for (ecs::Entity entity : Requests) {
                    Request request = entity.At<Request>();
                    entity.Destroy();
                    One(town, request);
                }
            }
            ecs::Query<ecs::Inc<Request>> Requests;
            std::function<void(const NpcCreation&, const Request&)> One;
        };
        return Known()
            .emplace(std::move(name),
                     [serve = std::move(serve)](ecs::World& world) { return std::make_unique<Server>(world, serve); })
            .second;
    }
};

#define SERVE_NPC_REQUEST(Request, ...)                                                                                \
    [[maybe_unused]] static const bool ECS_JOIN(servedRequest_, __COUNTER__) =                                         \
        ::NpcRequestServer::Add<Request>(#Request, __VA_ARGS__)

namespace Family {

/// Parents and older siblings of a newborn character.
void GenerateRelatives(const NpcCreation& town, const std::string& worldId);
/// Everybody but the character, as they were saved.
void RestorePeople(const NpcCreation& town, const std::string& worldId, const Components::SaveDataLoaded& saved);

} // namespace Family
