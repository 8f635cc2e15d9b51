/*
 * Draws a made-up schooling from the ranges in the settings. One roll decides a grade; another,
 * made against the allocation for the group of the last diploma, picks a group that is then
 * widened to its education types.
 */
#include "game/career/PastGenerationSettings.h"

#include "engine/Random.h"

REGISTER_SETTINGS(BaseEducationGenerationSettings);
REGISTER_SETTINGS(SalaryPaymentSettings);

EducationGrade BaseEducationGenerationSettings::GetRandomGrade() const {
    float roll = engine::Single<engine::Random>().Real(0, 100);
    for (const EducationGradeRandom& entry : _educationGrades)
        if (entry.Range.Contains(roll)) return entry.Grade;
    // Reached when the ranges leave a gap at the roll.
    return EducationGrade::D;
}

std::vector<EducationType> BaseEducationGenerationSettings::TypesByAllocationType(EducationGroup group) const {
    std::vector<EducationType> types;
    for (const EducationServiceSettings& education : SettingsProvider::Get<EducationSettings>()._educationServiceList)
        if (education._educationGroup == group) types.push_back(education._educationType);
    return types;
}

std::vector<EducationType>
BaseEducationGenerationSettings::GetEducationsTypeByLastEducation(const EducationService& service) const {
    for (const EducationAllocation& allocation : _educationAllocations) {
        if (allocation.lastEducationGroup != service.Settings()._educationGroup) continue;
        // One roll serves the whole list, so the chances act as shares: with ranges 0 to 59 and 60
        // to 79, a roll of 85 means no further study.
        auto roll = static_cast<float>(engine::Single<engine::Random>().Whole(100));
        for (const EducationTypeAndChance& entry : allocation.List)
            if (entry.Chance.Contains(roll)) return TypesByAllocationType(entry.Type);
        break;
    }
    return {};
}
