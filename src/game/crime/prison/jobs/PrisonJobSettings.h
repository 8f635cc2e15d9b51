#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

class ContentFaults;

ENUM(PrisonJobType, Recycler, Farmhand, UniformManufacturer, GarbageCollector, UnderwearManufacturer, Librarian,
     Laundress, Handyman, Gardener, FactoryWorker, MicrocircuitAssembler, CallCentreOperator, Cook, Farmer,
     FurnitureMaker, MaintenanceWorker, Shoemaker, Cleaner, LocalStoreWorker, Electrician, Plumber, RadioHost, Loader)

struct PrisonJobConfiguration {
    struct SkillIncrease {
        FIELDS(SkillIncrease, SkillType, Range)
        ::SkillType SkillType{};
        ::Range Range;
    };
    FIELDS(PrisonJobConfiguration, PrisonJobType, Icon, DayIncome, DaysPerYear, SkillIncreases)
    ::PrisonJobType PrisonJobType{};
    std::string Icon;
    Range DayIncome, DaysPerYear;
    std::vector<SkillIncrease> SkillIncreases; ///< each year

    std::string Name() const;
};

/// A "letout" is the gap in the fence that a worker of long standing may find. Chances are from 0 to 1.
struct PrisonJobSettings : Settings::Base {
    FIELDS(PrisonJobSettings, JobCount, Configurations, FindLetoutChance, SentenceDecrementChance, EscapeChance,
           DiligenceIncrementAgePlus, DiligenceIncrementSnitch, DiligenceIncrementGetJob, AuthorityDecrementGetJob,
           DangerousDecrementGetJob, AuthorityDecrementSnitch, SentenceDecrement, YearToFindLetout, MinAge,
           ChanceToEscapeIcon, Text)
    int JobCount = 0; ///< on offer
    std::vector<PrisonJobConfiguration> Configurations;
    float FindLetoutChance = 0.15f, SentenceDecrementChance = 0.4f, EscapeChance = 0.8f;
    Range DiligenceIncrementAgePlus, DiligenceIncrementSnitch, DiligenceIncrementGetJob, AuthorityDecrementGetJob;
    float DangerousDecrementGetJob = 0, AuthorityDecrementSnitch = 0;
    int SentenceDecrement = -1; ///< years that are added for reporting the gap
    int YearToFindLetout = 5;
    float MinAge = 18;
    std::string ChanceToEscapeIcon;
    LocalizedText Text{"crime/PrisonJob"};

    static const PrisonJobSettings& Get() { return SettingsProvider::Get<PrisonJobSettings>(); }
    /// A type without a row is an error in the settings and throws.
    const PrisonJobConfiguration& PrisonJobConfigurationByType(PrisonJobType type) const;
    void Check(ContentFaults& faults) const;
};

namespace Components {

/// On who works in prison.
struct PrisonJobComponent {
    FIELDS(PrisonJobComponent, YearsWorked, PrisonJobType, DayIncome)
    std::int32_t YearsWorked = 0;
    ::PrisonJobType PrisonJobType{};
    float DayIncome = 0;
};

/// An offer, on an entity of its own. Offers are not saved.
struct PrisonVacancyComponent {
    ::PrisonJobType PrisonJobType{};
    float DayIncome = 0;
};

/// Fresh offers in the place of those that stand.
struct GeneratePrisonJobRequest {};

} // namespace Components
