/*
 * Holds the plain records in which organisations, services and locations are saved. They refer to
 * each other by id: a service names its organisation and its group, an organisation its location
 * and its groups. What the kinds of service have in common sits in base records, and constructors
 * copy the values from the live objects. Services are sorted into one list for each concrete kind,
 * so the list an entry stands in says what it is.
 */
#pragma once

#include "game/career/OrganizationComponents.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/person/PersonKinds.h"
#include "game/save/StateHolder.h"

// Live classes of the global namespace. Inside `Save` three of these names also belong to records,
// so the live ones are written with `::` there.
class PartTimeServices;
class Prison;
class Service;
class SimpleWorkService;

/// Schools, employers and prisons with all they offer, and where they are.
namespace Save {

struct Organization {
    FIELDS(Organization, Id, Name, Type, ScopeType, LocationId, DefaultGroupId, GroupIds)
    std::string Id, Name;
    OrganizationType Type = OrganizationType::Unknown;
    ::ScopeType ScopeType = ::ScopeType::Undefined;
    // Empty when the organisation has no location; otherwise the id of that location.
    std::string LocationId;
    std::string DefaultGroupId;
    std::vector<std::string> GroupIds; ///< of the other groups
};
struct OrganizationStatus {
    FIELDS(OrganizationStatus, OrganizationId, Component)
    std::string OrganizationId;
    // The live component itself, so its fields are part of what is saved.
    Components::OrganizationStatusComponent Component;
};
struct OrganizationsSaveData : TownRecord<OrganizationsSaveData> {
    FIELDS(OrganizationsSaveData, Organizations, OrganizationStatuses)
    std::vector<Organization> Organizations;
    // Only for organisations that have a status.
    std::vector<OrganizationStatus> OrganizationStatuses;
};

// ---- services: what a person can hold in an organisation

struct Service {
    FIELDS(Service, Id, OrganizationId, GroupId)
    std::string Id, OrganizationId, GroupId;

    // Has to be written out, because the other constructor suppresses the implicit one.
    Service() = default;
    Service(const ::Service& service, const std::string& groupId);
};
struct MainOccupation : Service {
    FIELDS_OF(MainOccupation, Service, HoursPerWeek, BefriendProbability, BasePopularity)
    float HoursPerWeek = 0;
    std::int32_t BefriendProbability = 0;
    float BasePopularity = 0;

    MainOccupation() = default;
    MainOccupation(const ::MainOccupation& service, const std::string& groupId);
};
struct EducationService : MainOccupation {
    FIELDS_OF(EducationService, MainOccupation, Type, CostPerMonth, Productivity, EducationPaymentId, StudyDirection,
              EducationFinished)
    EducationType Type = EducationType::PrimarySchool;
    float CostPerMonth = 0;
    // Keeps its defaults when the service has no productivity.
    ParameterSaveData Productivity;
    std::string EducationPaymentId;
    StudyDirectionType StudyDirection = StudyDirectionType::None;
    bool EducationFinished = false;

    EducationService() = default;
    EducationService(const ::EducationService& service, const std::string& groupId);
};
struct SimpleWorkService : MainOccupation {
    FIELDS_OF(SimpleWorkService, MainOccupation, Salary, PositionConfigurationIndex, Productivity)
    float Salary = 0;
    // Stays -1 for a job without a position.
    std::int32_t PositionConfigurationIndex = -1; ///< in PositionsSettings::Configurations
    ParameterSaveData Productivity;

    SimpleWorkService() = default;
    SimpleWorkService(const ::SimpleWorkService& service, const std::string& groupId);
};
// Adds no fields; its own type gives it a list of its own.
struct OrphanageService : MainOccupation {
    using MainOccupation::MainOccupation;
};
struct PartTimeService : Service {
    FIELDS_OF(PartTimeService, Service, BaseSalary, PartTimePositionConfiguration)
    float BaseSalary = 0;
    std::int32_t PartTimePositionConfiguration = -1; ///< in PartTimePositionSettings::Configurations

    PartTimeService() = default;
    PartTimeService(const PartTimeServices& service, const std::string& groupId);
};
struct Prison : MainOccupation {
    FIELDS_OF(Prison, MainOccupation, _gender, _configurationId, _lifeSentence, _sentenceDate, _sentenceTerm,
              _policeProfessionalism, _crimeId)
    Genders _gender = Genders::Male;
    // Refers to the configuration by id, where jobs use an index.
    std::string _configurationId;
    bool _lifeSentence = false; ///< the term says it too
    WorldDate _sentenceDate, _sentenceTerm;
    float _policeProfessionalism = 0;
    std::string _crimeId;

    Prison() = default;
    Prison(const ::Prison& service, const std::string& groupId);
};
// Same fields as `Prison`; the separate type keeps teen and adult prisons in separate lists.
struct TeenPrison : Prison {
    using Prison::Prison;
};
struct AdultPrison : Prison {
    using Prison::Prison;
};
struct ServicesSaveData : TownRecord<ServicesSaveData> {
    FIELDS(ServicesSaveData, SimpleWorkServices, PartTimeService, EducationServices, OrphanageServices,
           TeenPrisonServices, AdultPrisonServices)
    std::vector<SimpleWorkService> SimpleWorkServices;
    // Written with `Save::`, as the member takes over the name of its type within this struct.
    std::vector<Save::PartTimeService> PartTimeService;
    std::vector<EducationService> EducationServices;
    std::vector<OrphanageService> OrphanageServices;
    std::vector<TeenPrison> TeenPrisonServices;
    std::vector<AdultPrison> AdultPrisonServices;
};

struct Location {
    FIELDS(Location, Id, Country, City, TrafficJamFactor, PublicTransport)
    std::string Id, Country, City;
    float TrafficJamFactor = 0, PublicTransport = 1; ///< reserved
};
struct LocationsSaveData : SaveRecord<LocationsSaveData> {
    // Holds each id once; the first place met with it is the one kept.
    FIELDS(LocationsSaveData, Locations)
    std::vector<Location> Locations;
};

} // namespace Save
