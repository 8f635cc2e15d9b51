/*
 * Copies the organisations of the world, their services and the places they refer to into plain
 * save records. The constructors at the top turn one live service into its record, with ids and
 * indices in place of pointers. Three setters then fill a record each: one for organisations and
 * their status, one for services, one for locations. The first two share `Each`, which passes over
 * what is not to be saved, so services are written for the same organisations that get a record.
 */
#include "game/career/OrganizationSaveData.h"

#include "engine/ClassName.h"
#include "engine/Exactly.h"
#include "game/core/CommonUtils.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

#include <set>

namespace Save {

// A service without an organisation gets an empty id instead of failing.
Service::Service(const ::Service& service, const std::string& groupId)
    : Id(service.Id), OrganizationId(service.Organization ? service.Organization->Id : ""), GroupId(groupId) {}

MainOccupation::MainOccupation(const ::MainOccupation& service, const std::string& groupId)
    : Service(service, groupId),
      HoursPerWeek(service.HoursPerWeek()),
      BefriendProbability(service.BefriendProbability),
      BasePopularity(service.BasePopularity) {}

EducationService::EducationService(const ::EducationService& service, const std::string& groupId)
    : MainOccupation(service, groupId),
      Type(service.Type),
      CostPerMonth(service.CostPerMonth),
      EducationPaymentId(service.EducationPaymentId),
      StudyDirection(service.StudyDirection),
      EducationFinished(service.EducationFinished) {
    // A service without productivity leaves the record's default in place.
    if (service.Productivity) Productivity = service.Productivity->SaveData();
}

SimpleWorkService::SimpleWorkService(const ::SimpleWorkService& service, const std::string& groupId)
    : MainOccupation(service, groupId), Salary(service.Salary) {
    // Without a position the index stays at -1. With one, its place in the settings list is
    // stored, so after a change in the order of that list the stored number would point to another
    // position.
    if (service.PositionConfiguration)
        PositionConfigurationIndex = SettingsProvider::Get<PositionsSettings>().IndexOf(*service.PositionConfiguration);
    if (service.Productivity) Productivity = service.Productivity->SaveData();
}

// The position is stored by its index in the settings, like that of a main job.
PartTimeService::PartTimeService(const PartTimeServices& service, const std::string& groupId)
    : Service(service, groupId),
      BaseSalary(service.Salary),
      PartTimePositionConfiguration(
          SettingsProvider::Get<PartTimePositionSettings>().IndexOf(service.PartTimePositionConfiguration)) {}

// The configuration goes in by its id, so it does not depend on an order in the settings.
Prison::Prison(const ::Prison& service, const std::string& groupId)
    : MainOccupation(service, groupId),
      _gender(service.Gender),
      _configurationId(service.Configuration.Id),
      _lifeSentence(service.LifeSentence()),
      _sentenceDate(service.SentenceDate),
      _sentenceTerm(service.SentenceTerm()),
      _policeProfessionalism(service.PoliceProfessionalism),
      _crimeId(service.CommittedCrimeId) {}

} // namespace Save

namespace {

using namespace Components;

/// All organisations of the world; what should not be is reported under the setter's name.
template<class Record> class OrganizationSetter : public SaveSetter<Record> {
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};

protected:
    // Counts the entities that `Each` passes over as well, so it can be higher than the number of
    // organisations saved.
    std::size_t Count() const { return _organizations.Count(); }
    // Calls `visit` for each organisation that is to be saved. A null one is reported and skipped;
    // one without a proper location is reported but still visited.
    template<class Visit> void Each(const std::string& setter, Visit visit) {
        for (ecs::Entity entity : _organizations) {
            const auto& organization = entity.At<OrganizationComponent>().Organization;
            if (!organization) {
                CommonUtils::SendHandledError(setter + ": Organization is null on save");
                continue;
            }
            if (!organization->PartTimeVacancies.empty() && !organization->HasServices()) continue; // only an offer
            if (!organization->Location || organization->Location->IsDefault()) {
                // The first service goes into the report as a hint, and an organisation may have
                // none.
                auto services = organization->Services();
                CommonUtils::SendHandledError(
                    setter + ": Default location value. Context ({ Name = " + organization->Name() +
                    ", FirstServiceType = " + (services.empty() ? "" : engine::ClassName(typeid(*services[0]))) +
                    " })");
            }
            visit(*organization, entity);
        }
    }
};

class SetSaveDataOrganization : public OrganizationSetter<Save::OrganizationsSaveData> {
    void Fill(Save::OrganizationsSaveData& record) override {
        record.Organizations.reserve(this->Count());
        Each("SetSaveDataOrganization", [&](const ::Organization& organization, ecs::Entity entity) {
            Save::Organization& save = record.Organizations.emplace_back();
            save.Id = organization.Id;
            save.Name = organization.Name();
            save.Type = organization.Type;
            save.ScopeType = organization.ScopeType;
            // Left empty without a location, which `Each` lets through.
            if (organization.Location) save.LocationId = organization.Location->Id;
            save.DefaultGroupId = organization.DefaultGroup().Id;
            for (const ServiceGroup& group : organization.NonDefaultGroup()) save.GroupIds.push_back(group.Id);
            // An organisation without a status gets no entry, so the two lists do not run in
            // parallel and each status carries the id.
            if (auto* status = entity.TryGet<OrganizationStatusComponent>())
                record.OrganizationStatuses.push_back({organization.Id, *status});
        });
    }
};
REGISTER_SAVE_SETTER(SetSaveDataOrganization);

class SetSaveDataService : public OrganizationSetter<Save::ServicesSaveData> {
    void Fill(Save::ServicesSaveData& record) override {
        record.SimpleWorkServices.reserve(this->Count()); // most employers have one
        Each("SetSaveDataService", [&](const ::Organization& organization, ecs::Entity) {
            SetDataServices(organization.DefaultGroup(), record);
            for (const ServiceGroup& group : organization.NonDefaultGroup()) SetDataServices(group, record);
        });
    }
    // The first class that fits decides which list the service goes to; one that fits none is left
    // out. The id of the group goes along, since the lists themselves no longer show the grouping.
    static void SetDataServices(const ServiceGroup& group, Save::ServicesSaveData& record) {
        for (const auto& service : group.Services()) {
            if (auto* education = engine::Exactly<const ::EducationService>(service.get()))
                record.EducationServices.emplace_back(*education, group.Id);
            else if (auto* partTime = engine::Exactly<const PartTimeServices>(service.get()))
                record.PartTimeService.emplace_back(*partTime, group.Id);
            else if (auto* work = engine::Exactly<const ::SimpleWorkService>(service.get()))
                record.SimpleWorkServices.emplace_back(*work, group.Id);
            else if (auto* orphanage = engine::Exactly<const ::OrphanageService>(service.get()))
                record.OrphanageServices.emplace_back(*orphanage, group.Id);
            else if (auto* teen = engine::Exactly<const ::TeenPrison>(service.get()))
                record.TeenPrisonServices.emplace_back(*teen, group.Id);
            else if (auto* adult = engine::Exactly<const ::AdultPrison>(service.get()))
                record.AdultPrisonServices.emplace_back(*adult, group.Id);
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataService);

/// Every place that somebody or something refers to, once.
class SetSaveDataLocation : public SaveSetter<Save::LocationsSaveData> {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};

    void Fill(Save::LocationsSaveData& record) override {
        // The set of known ids lives inside the lambda and is shared by the three loops below, so
        // a place named by both a character and an organisation is stored once, as first met. Null
        // places and those with an empty id are passed over.
        auto add = [&, known = std::set<std::string>()](const std::shared_ptr<::Location>& location) mutable {
            if (location && !location->Id.empty() && known.insert(location->Id).second)
                record.Locations.push_back({location->Id, location->Country, location->City});
        };
        for (ecs::Entity entity : _characters)
            if (const auto& character = entity.At<CharacterComponent>().Character)
                for (const auto& location : character->AvailableLocations) add(location);
        for (ecs::Entity entity : _npcs)
            if (const auto& npc = entity.At<NpcComponent>().Npc) add(npc->BirthLocation);
        // Does not go through `Each`, so an organisation that is only an offer has its place saved
        // too.
        for (ecs::Entity entity : _organizations)
            if (const auto& organization = entity.At<OrganizationComponent>().Organization) add(organization->Location);
    }
};
REGISTER_SAVE_SETTER(SetSaveDataLocation);

} // namespace
