/*
 * Keeps the organisations of all worlds as entities and decides when they come and go. Requests
 * drive it: Run works them off in a fixed order, first dropping what is no longer needed, then
 * following the creation and removal of worlds, and last letting in new employers and prisons.
 * Removal goes through Drop, which withdraws vacancies and closes the organisation before its
 * entity disappears. Employers also carry an OrganizationStatusComponent; schools, the orphanage
 * and prisons are created without one.
 */
#include "game/app/Model.h"
#include "game/career/EducationService.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/PositionConfiguration.h"
#include "game/career/StatusLevels.h"
#include "game/career/Vacancy.h"
#include "game/crime/Prison.h"
#include "game/model/PersonEvents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/creation/CreationSystem.h"
#include "game/model/creation/WorldGenerator.h"

using namespace Components;

// Run destroys the other two kinds of request itself but leaves this one alone, so its end depends
// on this registration.
REGISTER_ONE_FRAME(CreateOrganizationRequest);
HOLDS_UP_THE_YEAR(CreateOrganizationRequest);

namespace {

/// Founds the schools and the orphanage of a new world, lets employers and prisons in when somebody goes there, and
/// drops those that nobody needs.
class OrganizationCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};
    ecs::Filter<ecs::Inc<WorldComponent>> _worlds{this};
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _changedCharacters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _employers{this};
    ecs::Filter<ecs::Inc<GeneratePartTimeVacanciesRequest>> _partTimeRequests{this};
    ecs::Filter<ecs::Inc<RemoveUnusedOrganizationsRequest>> _removeRequests{this};
    ecs::Filter<ecs::Inc<CreateOrganizationRequest>> _createRequests{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        DestroyUnused();
        CreateWorlds();
        for (ecs::Entity request : _removeRequests) {
            DestroyUnusedJobOrganizations(request.At<RemoveUnusedOrganizationsRequest>().WorldId);
            request.Destroy();
        }
        // The loop over removal requests has already run, so the removal posted here waits for a
        // later Run, while the part-time loop still follows below.
        if (!_years.Empty())
            for (ecs::Entity world : _worlds) {
                std::string id = world.At<WorldComponent>().Id;
                Home().Post(GeneratePartTimeVacanciesRequest{id});
                Home().Post(RemoveUnusedOrganizationsRequest{id});
            }
        for (ecs::Entity request : _partTimeRequests) {
            DestroyUnusedPartTimeOrganizations(request.At<GeneratePartTimeVacanciesRequest>().WorldId);
            request.Destroy();
        }
        DestroyWorlds();
        // Comes last, so that an organisation let in now is not examined by the drops above before
        // the next Run.
        for (ecs::Entity request : _createRequests) LetIn(request.At<CreateOrganizationRequest>());
    }

    /// Services and organisations hold each other.
    void Destroy() override {
        for (ecs::Entity entity : _organizations) OrganizationOf(entity).Close();
    }

private:
    static Organization& OrganizationOf(ecs::Entity entity) { return *entity.At<OrganizationComponent>().Organization; }
    void Found(const std::string& worldId, std::shared_ptr<Organization> organization) {
        Home().Post(OrganizationComponent{worldId, std::move(organization)});
    }
    static void WithdrawVacancies(Organization& organization) {
        // A copy, so that the loop stays valid even if destroying a vacancy changes the
        // organisation's own list.
        auto offered = organization.SimpleVacancies;
        for (const auto& vacancy : offered) vacancy->Destroy();
    }
    // The entity has to go last, because OrganizationOf reaches the organisation through its
    // component.
    static void Drop(ecs::Entity entity) {
        WithdrawVacancies(OrganizationOf(entity));
        OrganizationOf(entity).Close();
        entity.Destroy();
    }
    template<class Condition> void DropWhere(Condition&& condition) {
        for (ecs::Entity entity : _organizations)
            if (condition(entity.At<OrganizationComponent>().WorldId, OrganizationOf(entity))) Drop(entity);
    }
    static bool IsPrison(const Organization& organization) {
        return organization.Any([](const Service& service) { return dynamic_cast<const Prison*>(&service); });
    }

    void DestroyUnused() {
        // Once a character whose occupation changed is no prisoner, prisons are dropped whatever
        // world they belong to.
        for (ecs::Entity entity : _changedCharacters)
            if (!entity.At<CharacterComponent>().Character->IsPrisoner())
                DropWhere([](const std::string&, const Organization& organization) { return IsPrison(organization); });
        for (ecs::Entity employer : _employers)
            if (employer.At<OrganizationStatusComponent>().IsBankrupt()) {
                // A bankrupt employer only loses its offers and its status here, and with the
                // status its place in _employers. The organisation itself stays until a later
                // removal request finds it without services.
                WithdrawVacancies(OrganizationOf(employer));
                employer.Remove<OrganizationStatusComponent>();
            }
    }

    void Generate(const std::string& worldId) override {
        std::shared_ptr<Location> home;
        for (ecs::Entity entity : _locations) {
            const auto& place = entity.At<LocationComponent>();
            if (place.WorldId != worldId) continue;
            home = place.Location;
            // One school for each education type at each location of the world: two locations and
            // three types would give six schools.
            for (EducationType type : reflect::ValuesOf<EducationType>()) {
                auto school = std::make_shared<Organization>(BaseObject::NewId(), home);
                school->ScopeType = ScopeType::Education;
                school->AddService(WorldGenerator::GenerateEducationService(type));
                Found(worldId, school);
            }
        }
        // The orphanage is founded once, at the last location found; a world without a location
        // gets neither schools nor orphanage.
        if (!home) return;
        auto orphanage = WorldGenerator::GenerateOrphanageOrganization(home);
        orphanage->AddService(WorldGenerator::GenerateOrphanageService());
        Found(worldId, orphanage);
    }

    void Clear(const std::string& worldId) override {
        DropWhere([&](const std::string& world, const Organization&) { return world == worldId; });
    }

    /// Employers who offer or offered work and have nobody left.
    void DestroyUnusedJobOrganizations(const std::string& worldId) {
        // Schools are exempt even when empty. Without services, an employer with 0 simple and 2
        // part-time vacancies stays, since it is left to the part-time removal; one with 1 simple
        // and 2 part-time vacancies goes, and so does one with no vacancies at all.
        DropWhere([&](const std::string& world, const Organization& organization) {
            return world == worldId && !organization.HasServices() && organization.ScopeType != ScopeType::Education &&
                   (!organization.SimpleVacancies.empty() || organization.PartTimeVacancies.empty());
        });
    }
    void DestroyUnusedPartTimeOrganizations(const std::string& worldId) {
        // Simple vacancies do not count here, so an employer with part-time offers and no services
        // goes even if it still has simple ones.
        DropWhere([&](const std::string& world, const Organization& organization) {
            return world == worldId && !organization.PartTimeVacancies.empty() && !organization.HasServices();
        });
    }

    // The request must carry a service that has an organisation, as both are used unchecked. An
    // organisation whose id is already present is left as it is, with its wealth and status.
    // Services that are neither simple work nor prison create nothing.
    void LetIn(const CreateOrganizationRequest& request) {
        const auto& organization = request.Service->Organization;
        for (ecs::Entity entity : _organizations)
            if (OrganizationOf(entity).Id == organization->Id) return;
        if (auto* job = dynamic_cast<const SimpleWorkService*>(request.Service.get())) {
            float wealth =
                job->PositionConfiguration->GenerateWealth(SettingsProvider::Get<StatusLevelsSettings>().StatusLevels);
            Home()
                .Post(OrganizationComponent{request.WorldId, organization})
                .Put(OrganizationStatusComponent{wealth, 0});
        } else if (dynamic_cast<const Prison*>(request.Service.get())) {
            Found(request.WorldId, organization);
        }
    }
};
REGISTER_SYSTEM(OrganizationCreationSystem);

} // namespace
