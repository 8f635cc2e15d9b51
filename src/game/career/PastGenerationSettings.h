#pragma once

#include "game/model/occupation/EducationSettings.h"

// How the town invents the schooling and the savings of people whose past nobody has seen.

struct EducationGradeRandom {
    FIELDS(EducationGradeRandom, Range, Grade)
    ::Range Range; ///< of a roll between 0 and 100
    EducationGrade Grade = EducationGrade::D;
};
struct EducationTypeAndChance {
    FIELDS(EducationTypeAndChance, Type, Chance)
    EducationGroup Type = EducationGroup::None;
    Range Chance; ///< of a roll from 0 to 99
};

struct BaseEducationGenerationSettings : Settings::Base {
    struct EducationAllocation {
        FIELDS(EducationAllocation, lastEducationGroup, List)
        EducationGroup lastEducationGroup = EducationGroup::None;
        std::vector<EducationTypeAndChance> List;
    };
    FIELDS(BaseEducationGenerationSettings, _chillOutChance, _chillTimeRange, _educationGrades, _educationAllocations)
    float _chillOutChance = 0;
    Range _chillTimeRange; ///< years of rest before the first job or further studies
    std::vector<EducationGradeRandom> _educationGrades;
    std::vector<EducationAllocation> _educationAllocations;

    EducationGrade GetRandomGrade() const;
    std::vector<EducationType> TypesByAllocationType(EducationGroup group) const;
    /// What somebody with this diploma goes on to study; nothing for who goes to work.
    std::vector<EducationType> GetEducationsTypeByLastEducation(const EducationService& service) const;
};

struct SalaryPaymentSettings : Settings::Base {
    FIELDS(SalaryPaymentSettings, _profitModifierPayment, _kidAllowanceRange, _annualKidAllowance)
    FloatRange _profitModifierPayment; ///< share of a salary that is left at the end of a month
    FloatRange _kidAllowanceRange;     ///< a year
    float _annualKidAllowance = 0;     ///< from this age on

    /// Another share at every call.
    float ProfitModifier() const { return _profitModifierPayment.GetRandom(); }
};
