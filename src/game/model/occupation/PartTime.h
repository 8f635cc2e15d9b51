#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/parameters/Parameters.h"

class Character;
class ContentFaults;

struct OrganizationConfiguration {
    FIELDS(OrganizationConfiguration, PossibleNames)
    std::vector<std::string> PossibleNames; ///< keys, each with as many names as it has variants
};

/// One kind of work on the side: what it pays and whom it takes.
struct PartTimePositionConfiguration {
    struct Condition {
        FIELDS(Condition, Parameter, Value)
        ParameterType Parameter = ParameterType::Smarts;
        float Value = 0; ///< at least
    };
    FIELDS(PartTimePositionConfiguration, ID, IDPlace, IconSetting, HourlyRate, HoursPerWeek, PossibleOrganizations,
           Age, _driverLicenseRequirement, Conditions, Education)
    std::string ID, IDPlace; ///< they name it and its place in the texts
    std::string IconSetting;
    std::int32_t HourlyRate = 0, HoursPerWeek = 0;
    OrganizationConfiguration PossibleOrganizations;
    std::int32_t Age = 14; ///< not asked where there is a condition
    bool _driverLicenseRequirement = false;
    /// Of both only the first counts. The education is one that the applicant attends.
    std::vector<Condition> Conditions;
    std::vector<EducationType> Education;

    std::string NameDefault() const;
    std::string PlaceNameDefault() const;
    /// Empty when the content has none.
    std::string DrawEmployerName() const;
    float YearlyWage(float hourlyRate) const;
    bool IsMatchVacancyRequirement(const Person& person) const;
};
using PartTimePosition = std::shared_ptr<const PartTimePositionConfiguration>;

struct PartTimePositionSettings : Settings::Base {
    FIELDS(PartTimePositionSettings, MinAge, Configurations, _text)
    std::int32_t MinAge = 14;
    /// Saves hold the place in this list: add at the end only.
    std::vector<std::shared_ptr<PartTimePositionConfiguration>> Configurations;
    LocalizedText _text{"career/PartTime"};

    PartTimePosition Find(const std::string& id) const;
    /// -1 for a position that is not in the list.
    int IndexOf(const PartTimePosition& position) const;
    void Check(ContentFaults& faults) const;
};

/// What the character does beside the main occupation.
class PartTimeOccupations : public Service {
public:
    using Service::Service;
};

class PartTimeServices final : public PartTimeOccupations {
public:
    PartTimeServices(std::string id, PartTimePosition position, float salary)
        : PartTimeOccupations(std::move(id)), PartTimePositionConfiguration(std::move(position)), Salary(salary) {}

    /// The character's; none without one.
    static const PartTimeServices* Of(const Character& character);
    float YearlyWage() const { return PartTimePositionConfiguration->YearlyWage(Salary); }

    const PartTimePosition PartTimePositionConfiguration;
    const float Salary; ///< an hour
};

/// None for nothing. What the character did so far leaves its employer.
void SetPartTimeOccupation(Character& character, std::shared_ptr<PartTimeOccupations> occupation);
