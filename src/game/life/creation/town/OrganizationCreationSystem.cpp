/*
 * Keeps the organisations of every world, each as an entity with an OrganizationComponent, from
 * founding or loading until they are dropped. Schools and the orphanage come with the world, while
 * employers and prisons enter through CreateOrganizationRequest. Run clears away first and lets
 * newcomers in last, and a new year acts only by posting requests that the loops in Run pick up.
 * Removal goes through Drop, which withdraws vacancies and closes the organisation before its
 * entity disappears.
 */
#include "game/career/OrganizationComponents.h"
#include "game/career/OrganizationSaveData.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/ScheduleSettings.h"
#include "game/career/jobs/Vacancy.h"
#include "game/career/side/PartTimeVacancy.h"
#include "game/core/CommonUtils.h"
#include "game/life/creation/CreationSystem.h"
#include "game/life/creation/town/SavedPlaces.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/StatusLevels.h"
#include "game/model/occupation/underworld/PrisonSettings.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/facade/Model.h"

using namespace Components;

// Run destroys the two other kinds of request by hand but not this one, which is registered to
// live for one frame.
REGISTER_ONE_FRAME(CreateOrganizationRequest);
HOLDS_UP_THE_YEAR(CreateOrganizationRequest);

namespace {

/// Founds the schools and the orphanage of a new world, lets employers and prisons in when somebody goes there, and
/// drops those that nobody needs.
class OrganizationCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};
    ecs::Filter<ecs::Inc<WorldComponent>> _worlds{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _changedCharacters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    // Only employers let in for a job, or saved with a status, match this filter. Schools, the
    // orphanage and prisons are founded without a status, so the bankruptcy check passes them by.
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
            // The request goes after the call, not before, because its WorldId is passed on by
            // reference.
            request.Destroy();
        }
        // The loop over removal requests has already run at this point, so a removal posted here
        // waits for a later Run. The loop over part-time requests still follows.
        if (!_years.Empty())
            for (ecs::Entity world : _worlds) {
                // The id is copied, so it does not depend on the world's component staying in
                // place while Post adds entities.
                std::string id = world.At<WorldComponent>().Id;
                Home().Post(GeneratePartTimeVacanciesRequest{id});
                Home().Post(RemoveUnusedOrganizationsRequest{id});
            }
        for (ecs::Entity request : _partTimeRequests) {
            RenewPartTimeOffers(request.At<GeneratePartTimeVacanciesRequest>().WorldId);
            request.Destroy();
        }
        DestroyWorlds();
        // Newcomers come last so that none of the clearing steps above can drop an employer or
        // prison in the same Run that admits it.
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
    void WithdrawVacancies(Organization& organization) {
        PartTimeVacancy::Withdraw(Home(), organization);
        // The loop walks a copy, so a vacancy that takes itself off the organisation's list while
        // being destroyed cannot upset the iteration.
        auto offered = organization.SimpleVacancies;
        for (const auto& vacancy : offered) vacancy->Destroy();
    }
    void Drop(ecs::Entity entity) {
        WithdrawVacancies(OrganizationOf(entity));
        // Close has to come before the entity is destroyed: the entity is the way to reach the
        // organisation here, and the references between it and its services would otherwise keep
        // both alive.
        OrganizationOf(entity).Close();
        entity.Destroy();
    }
    // The condition receives the world id and the organisation. Matching entities are destroyed
    // while the filter is being walked, here as in RenewPartTimeOffers, so the filter must allow
    // the current entity to vanish.
    template<class Condition> void DropWhere(Condition&& condition) {
        for (ecs::Entity entity : _organizations)
            if (condition(entity.At<OrganizationComponent>().WorldId, OrganizationOf(entity))) Drop(entity);
    }
    static bool IsPrison(const Organization& organization) {
        // The cast yields null for other kinds of service, which counts as false, so a prison is
        // recognised by its service and not by a field of the organisation.
        return organization.Any([](const Service& service) { return dynamic_cast<const Prison*>(&service); });
    }

    void DestroyUnused() {
        // A change of occupation that leaves the character outside prison makes prisons useless.
        // The condition ignores the world id, so it covers prisons in all worlds.
        for (ecs::Entity entity : _changedCharacters)
            if (!entity.At<CharacterComponent>().Character->IsPrisoner())
                DropWhere([](const std::string&, const Organization& organization) { return IsPrison(organization); });
        for (ecs::Entity employer : _employers)
            if (employer.At<OrganizationStatusComponent>().IsBankrupt()) {
                WithdrawVacancies(OrganizationOf(employer));
                // A bankrupt employer keeps its entity and services and loses only its offers.
                // Taking the status away removes it from _employers, so this happens once; the
                // yearly removal can drop it when it has no services left.
                employer.Remove<OrganizationStatusComponent>();
            }
    }

    void Generate(const std::string& worldId) override {
        JobPositionFactory::CloseEarlierEmployers();
        std::shared_ptr<Location> home;
        for (ecs::Entity entity : _locations) {
            const auto& place = entity.At<LocationComponent>();
            if (place.WorldId != worldId) continue;
            home = place.Location;
            // Every location of this world gets one school for each education type: with two
            // locations and N types, that makes 2N schools.
            for (EducationType type : reflect::ValuesOf<EducationType>()) {
                auto school = std::make_shared<Organization>(BaseObject::NewId(), home);
                // This scope also shields the school from DestroyUnusedJobOrganizations, even if
                // it has no services.
                school->ScopeType = ScopeType::Education;
                school->AddService(WorldGenerator::GenerateEducationService(type));
                Found(worldId, school);
            }
        }
        // Home is the last matching location, so there is one orphanage per world however many
        // locations there are. Without a location there are neither schools nor an orphanage.
        if (!home) return;
        auto orphanage = WorldGenerator::GenerateOrphanageOrganization(home);
        orphanage->AddService(WorldGenerator::GenerateOrphanageService());
        Found(worldId, orphanage);
    }

    /// A broken service costs only itself.
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        JobPositionFactory::CloseEarlierEmployers();
        auto* record = saved.Get<Save::OrganizationsSaveData>();
        // Without saved organisations the services are not restored either, since they would have
        // nowhere to go.
        if (!record) return;
        SavedPlaces places(Home(), saved);
        std::map<std::string, std::shared_ptr<Organization>> known;
        for (const Save::Organization& save : record->Organizations) {
            auto organization =
                std::make_shared<Organization>(save.Id, places.FindLocation(save.LocationId), save.DefaultGroupId);
            organization->Type = save.Type;
            organization->ScopeType = save.ScopeType;
            // Groups are added before any service, because services are later placed in a group by
            // its id.
            for (const std::string& group : save.GroupIds) organization->AddGroup(group);
            // RestoreServices looks organisations up here by id. If an id occurs twice, the later
            // organisation receives the services.
            known[save.Id] = organization;
            ecs::Entity entity = Home().Post(OrganizationComponent{worldId, organization});
            // The first status with this id is taken. An organisation without one stays outside
            // _employers.
            for (const Save::OrganizationStatus& status : record->OrganizationStatuses)
                if (status.OrganizationId == save.Id) {
                    entity.Put(status.Component);
                    break;
                }
        }
        // This waits until all organisations are known, and comes before the names: a saved name
        // is used only where Name() is still empty once the services are in.
        if (auto* services = saved.Get<Save::ServicesSaveData>()) RestoreServices(*services, known);
        // A school says what it is in the language of today.
        for (const Save::Organization& save : record->Organizations)
            if (Organization& place = *known.at(save.Id); place.Name().empty()) place.SetName(save.Name);
    }

    static void RestoreServices(const Save::ServicesSaveData& services,
                                const std::map<std::string, std::shared_ptr<Organization>>& known) {
        // The lambda is generic because each list has its own save type, and that type selects the
        // Restored overload. A service whose organisation is unknown is passed over before
        // anything is built, and a null result is left out while the rest of the list goes on.
        auto restore = [&](const auto& list) {
            for (const auto& save : list)
                if (auto found = known.find(save.OrganizationId); found != known.end())
                    if (auto service = Restored(save)) found->second->AddServiceInGroup(service, save.GroupId);
        };
        restore(services.EducationServices);
        restore(services.SimpleWorkServices);
        restore(services.PartTimeService);
        restore(services.OrphanageServices);
        restore(services.TeenPrisonServices);
        restore(services.AdultPrisonServices);
    }

    // Covers what study, jobs and the orphanage have in common. Part-time jobs and prisons do not
    // go through it.
    template<class Place> static void FillPlace(Place& place, const Save::MainOccupation& save) {
        place.SetHoursPerWeek(save.HoursPerWeek);
        place.BefriendProbability = save.BefriendProbability;
        place.BasePopularity = save.BasePopularity;
    }
    static std::shared_ptr<Service> Restored(const Save::EducationService& save) {
        // The check comes before the object is built, so a type without settings is reported and
        // yields null instead of a half-working place.
        if (!SettingsProvider::Get<EducationSettings>().GetServiceSettings(save.Type)) {
            CommonUtils::SendHandledError("Education " + save.Id + " is of an unknown type");
            return nullptr;
        }
        auto place = std::make_shared<EducationService>(save.Id, save.Type, save.CostPerMonth);
        FillPlace(*place, save);
        place->Productivity = std::make_shared<Productivity>(save.Productivity);
        place->EducationPaymentId = save.EducationPaymentId;
        place->StudyDirection = save.StudyDirection;
        place->EducationFinished = save.EducationFinished;
        return place;
    }
    static std::shared_ptr<Service> Restored(const Save::PartTimeService& save) {
        const auto& positions = SettingsProvider::Get<PartTimePositionSettings>().Configurations;
        // A negative index becomes a huge unsigned number, so this single comparison covers both
        // ends of the range. Unlike a main job, a part-time job with an unknown position is
        // reported and left out, not given the first position.
        if (auto index = static_cast<std::size_t>(save.PartTimePositionConfiguration); index < positions.size())
            return std::make_shared<PartTimeServices>(save.Id, positions[index], save.BaseSalary);
        CommonUtils::SendHandledError("Part-time job " + save.Id + " is of an unknown position");
        return nullptr;
    }
    static std::shared_ptr<Service> Restored(const Save::SimpleWorkService& save) {
        const auto& positions = SettingsProvider::Get<PositionsSettings>().Configurations;
        auto job = std::make_shared<SimpleWorkService>(save.Id);
        FillPlace(*job, save);
        // This must follow FillPlace, which has just copied the saved hours: a saved 0 would
        // otherwise overwrite the replacement.
        if (save.HoursPerWeek <= 0) job->SetHoursPerWeek(SettingsProvider::Get<ScheduleSettings>().HoursOfNewJob());
        job->Salary = save.Salary;
        job->Productivity = std::make_shared<Productivity>(save.Productivity);
        // A position that no version knows stands for the first one.
        auto index = static_cast<std::size_t>(std::max(save.PositionConfigurationIndex, 0));
        // With five configurations, a saved 4 stays 4, a saved 7 becomes 0, and a saved -3 has
        // already been raised to 0 above. The list must hold at least one configuration, or at()
        // throws.
        job->PositionConfiguration = positions.at(index < positions.size() ? index : 0);
        return job;
    }
    static std::shared_ptr<Service> Restored(const Save::OrphanageService& save) {
        auto place = std::make_shared<OrphanageService>(save.Id);
        FillPlace(*place, save);
        return place;
    }
    // These two overloads only turn the save type into the class to build, so that the shared
    // lambda can treat both kinds of prison alike.
    static std::shared_ptr<Service> Restored(const Save::TeenPrison& save) { return RestoredAs<TeenPrison>(save); }
    static std::shared_ptr<Service> Restored(const Save::AdultPrison& save) { return RestoredAs<AdultPrison>(save); }
    /// A prison that this version does not know stands for the first one of its kind.
    template<class Kind> static std::shared_ptr<Service> RestoredAs(const Save::Prison& save) {
        const auto& settings = PrisonSettings::Get();
        const PrisonConfiguration* configuration = settings.FindById(save._configurationId);
        // The loop has an effect only when the id was not found, and stops choosing after its
        // first match. For TeenPrison the right side is false, so a configuration that is not for
        // adults is taken; for AdultPrison it is the reverse.
        for (const PrisonConfiguration& other : settings.Prisons)
            if (!configuration && other.IsForAdults() == std::same_as<Kind, AdultPrison>) configuration = &other;
        // Reached when the settings hold no prison of this kind at all; the service is then left
        // out.
        if (!configuration) return nullptr;
        auto place = std::make_shared<Kind>(save.Id, save._gender, *configuration, save._crimeId);
        place->SentenceDate = save._sentenceDate;
        place->SetSentenceTerm(save._sentenceTerm);
        place->PoliceProfessionalism = save._policeProfessionalism;
        return place;
    }

    void Clear(const std::string& worldId) override {
        DropWhere([&](const std::string& world, const Organization&) { return world == worldId; });
    }

    /// Employers who offer or offered work and have nobody left.
    void DestroyUnusedJobOrganizations(const std::string& worldId) {
        // With no services and no education scope, an employer goes if it has ordinary vacancies,
        // or if it has no part-time ones. With 0 ordinary and 1 part-time vacancy it stays,
        // because RenewPartTimeOffers deals with those.
        DropWhere([&](const std::string& world, const Organization& organization) {
            return world == worldId && !organization.HasServices() && organization.ScopeType != ScopeType::Education &&
                   (!organization.SimpleVacancies.empty() || organization.PartTimeVacancies.empty());
        });
    }
    /// All old offers go, and with them their employers, unless the character works there.
    void RenewPartTimeOffers(const std::string& worldId) {
        for (ecs::Entity entity : _organizations) {
            Organization& employer = OrganizationOf(entity);
            if (entity.At<OrganizationComponent>().WorldId != worldId || employer.PartTimeVacancies.empty()) continue;
            // This withdraws the employer's ordinary vacancies along with its part-time ones.
            WithdrawVacancies(employer);
            if (!employer.HasServices()) Drop(entity);
        }
        // New offers are made only after the whole sweep, so that it cannot withdraw them again.
        for (ecs::Entity entity : _characters)
            if (const auto& character = entity.At<CharacterComponent>(); character.WorldId == worldId)
                PartTimeVacancy::OfferSome(Home(), worldId, *character.Character);
    }

    void LetIn(const CreateOrganizationRequest& request) {
        const auto& organization = request.Service->Organization;
        // An organisation that is already present is left as it is, so asking twice adds no second
        // entity and does not reset its status.
        if (FindOrganization(_organizations, organization->Id)) return;
        // Jobs and prisons are the only kinds admitted; a request for another service changes
        // nothing. An employer gets its status together with its entity, with wealth drawn from
        // its position, and so becomes subject to the bankruptcy check.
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
