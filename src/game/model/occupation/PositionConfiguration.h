#pragma once

#include "game/core/SettingsProvider.h"
#include "game/model/occupation/Requirements.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class Person;
class TrackStore;
struct OrganizationStatusLevel;

/// The job kinds that stories ask for.
ENUM(VacancyTypeForStory, None, AgriculturalInstaller, Animator, Appraiser, Architect, Banker, Biotechnologist,
     Bodyguard, Builder, Chiropractor, Cinematographer, Cleaner, Clerk, Cook, DentalHygienist, Dentist,
     DigitalMarketing, Dispatcher, Editor, Electrician, EnvironmentalScientist, FamilyPhysician, FinancialAnalyst,
     FoodTechnologist, GraphicDesigner, InsuranceAgent, InternalAuditor, ITSupport, Loader, Lobbyist, LocomotiveDriver,
     MakeUpArtist, Masseur, Midwife, Neurosurgeon, Nursy, OperationsAnalyst, Operator, Painter, Pharmacist,
     PhysicalTherapist, Porter, Postman, Psychologist, Psychotherapist, Realtor, Reporter, SalesMan, SalesManager,
     Security, SoftwareDeveloper, Stockbroker, SupportSpecialist, Tailor, Telemarketer, Tester, TradingAgent,
     Translator, Trucker, Veterinarian, Waiter)
ENUM(VipCareerType, None, FBI, Police, Firefighter, Yakuza, Triad, SicilianMafia, LatinMafia, Actor, Model, Politician,
     Musician, Army, Navy, AirForce)
ENUM(VipCareerTierForStory, None, All, TopRanks)

struct ActivityVisitRequirement {
    FIELDS(ActivityVisitRequirement, Activity, ActivityCount)
    std::string Activity; ///< name of its NavigationElementType
    std::int32_t ActivityCount = 0;
};

/// One job title: what it pays, what it asks for and what comes after it.
class PositionConfiguration {
    FIELDS(PositionConfiguration, Id, NameDefault, IconSetting, HoursPerWeek, DisableBosses, ProductivityForPromotion,
           VipCareerType, HighRank, _type, _baseMonthSalary, _listActivityVisitRequirement, _ageRequirements,
           _skillRequirements, _educationRequirements, _studyDirectionRequirements, _driverLicenseRequirement,
           _parametersRequirements, _previousPositionExpRequirements, _promotionPosition, typeForStory)
public:
    PositionConfiguration() {
        _ageRequirements.Add({});
        _educationRequirements._requirementsDescriptionTextKeyForList = {"reject_education_one",
                                                                         "reject_education_many"};
    }

    /// The lowest wealth an employer begins with.
    static constexpr float MIN_WEALTH = 50;

    std::string Id; ///< names it in other settings and in text keys
    std::string NameDefault;
    std::string IconSetting;
    std::int32_t HoursPerWeek = 40;
    bool DisableBosses = false;
    float ProductivityForPromotion = 0;
    ::VipCareerType VipCareerType = ::VipCareerType::None;
    bool HighRank = false;
    std::string _type; ///< of the employer: "Big", "Medium", else small
    float _baseMonthSalary = 0;
    std::vector<ActivityVisitRequirement> _listActivityVisitRequirement;
    AgeRequirementGroup<AgeRequirement> _ageRequirements;
    RequirementGroup<SkillRequirement> _skillRequirements;
    RequirementGroup<EducationRequirement> _educationRequirements;
    std::vector<StudyDirectionRequirement> _studyDirectionRequirements;
    DriverLicenseRequirement _driverLicenseRequirement;
    RequirementGroup<ParametersRequirement> _parametersRequirements;
    RequirementGroup<PositionExperienceRequirement> _previousPositionExpRequirements;
    PositionRef _promotionPosition;
    VacancyTypeForStory typeForStory = VacancyTypeForStory::None;

    float BaseMonthSalary() const { return _baseMonthSalary; }
    bool IsVipCareer() const { return VipCareerType != ::VipCareerType::None; }
    std::shared_ptr<const PositionConfiguration> PromotionPosition() const { return _promotionPosition.Get(); }
    /// How the title reads for this person; none where no person applies.
    std::string Name(const Person* person) const;
    bool HasEducationRequirement(EducationType type) const;

    /// Whether somebody may be given this job by the town.
    bool IsDefaultMatch(const Person& person) const;
    /// Whether the player's application is accepted. `description` receives what to tell who is turned down.
    bool IsSpecialMatch(const Person& person, std::vector<std::string>& description) const;
    /// True when nothing is asked for, or one of the activities was done often enough.
    bool CheckActivitiesVisits(const TrackStore& tracker) const;

    float GenerateWealth(const std::vector<OrganizationStatusLevel>& statusLevels) const;
    float GenerateSalary(const std::vector<OrganizationStatusLevel>& statusLevels) const;
    /// Mean value of the skills that the position asks for.
    float AverageProfessionalism(const Person& character) const;
};

/// A career from the first rung to the last.
struct PositionConfigurationsChain {
    FIELDS(PositionConfigurationsChain, Positions)
    std::vector<PositionRef> Positions;
};

struct PositionsSettings : Settings::Base {
    FIELDS(PositionsSettings, _colleagueAge, _positionChains, Configurations)
    Range _colleagueAge{18, 65};
    std::vector<PositionConfigurationsChain> _positionChains;
    /// Saves hold the place in this list: add at the end only.
    std::vector<std::shared_ptr<PositionConfiguration>> Configurations;

    std::shared_ptr<const PositionConfiguration> Find(const std::string& name) const;
    /// Every position stands in one chain; one that does not is an error in the settings and throws.
    const PositionConfigurationsChain& GetChain(const PositionConfiguration& position) const;
    std::shared_ptr<const PositionConfiguration> GetFirstChainPosition(const PositionConfiguration& position) const;
    std::shared_ptr<const PositionConfiguration> GetLastChainPosition(const PositionConfiguration& position) const;
    /// Place in the chain of the highest position the person ever held; the first for who held none.
    std::size_t GetMaxSuitablePositionInChain(const PositionConfigurationsChain& chain, const Person& person) const;
    /// -1 for a position that is not in the list.
    int IndexOf(const PositionConfiguration& position) const;

private:
    mutable std::unordered_map<std::string, std::size_t> _byName;
};
