/*
 * Works out what an education costs, demands and teaches from lists in the settings. An
 * `EducationService` first has its productivity turned into a grade, then hands the grade and its
 * study direction to the settings of its school, which pass both on to the configured kind of
 * skill increase. That kind picks the skills and draws an amount for each from the range listed
 * for the grade. The lookups take the first match in list order and differ in how they treat a
 * miss: null, an exception or a fallback entry.
 */
#include "game/model/occupation/EducationSettings.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"

#include <algorithm>

REGISTER_SETTINGS(EducationSettings);
REGISTER_TYPE(RandomSkillsIncrease);
REGISTER_TYPE(StudyDirectionSkillsIncrease);
REGISTER_TYPE(UniformSkillsIncrease);
REGISTER_TYPE(UniformWithPrimarySkillsIncrease);

// ---------------------------------------------------------------- what is taught

namespace {

// The result points into `list`, so it holds only as long as that list is neither changed nor
// destroyed.
const IncreaseData* Find(const std::vector<IncreaseData>& list, EducationGrade grade) {
    auto found =
        std::find_if(list.begin(), list.end(), [grade](const IncreaseData& data) { return data.Grade == grade; });
    return found == list.end() ? nullptr : &*found;
}

// A grade without an entry throws here, whereas `StudyDirectionSkillsIncrease` logs the same gap
// and goes on with zeros.
float Draw(const std::vector<IncreaseData>& list, EducationGrade grade) {
    if (const IncreaseData* data = Find(list, grade)) return static_cast<float>(data->IncreaseRange.GetRandom());
    throw std::out_of_range("an education has no skill increase for the grade " + reflect::NameOf(grade));
}

} // namespace

SkillsIncreaseSettings::Values RandomSkillsIncrease::GetSkillsIncreaseValues(EducationGrade grade,
                                                                             StudyDirectionType) const {
    Values values;
    // Each chosen skill gets a draw of its own, so two skills in one result can differ although
    // the grade is the same.
    for (SkillType skill : Extensions::GetRandomElements(reflect::ValuesOf<SkillType>(), SkillCount))
        values.emplace_back(skill, Draw(IncreaseDataList, grade));
    return values;
}

SkillsIncreaseSettings::Values
StudyDirectionSkillsIncrease::GetSkillsIncreaseValues(EducationGrade grade, StudyDirectionType direction) const {
    // Looked up once before the loop, so a missing grade is reported a single time and not again
    // for each skill.
    const IncreaseData* data = Find(IncreaseDataList, grade);
    if (!data) {
        std::string error = "Can`t find skill increase value. Grade: " + reflect::NameOf(grade) +
                            " StudyDirectionType: " + reflect::NameOf(direction) +
                            " IncreaseDataList is not empty: " + (IncreaseDataList.empty() ? "False" : "True");
        engine::LogError(error);
        CommonUtils::SendHandledError(error);
    }
    Values values;
    // A direction without a configuration throws, and that includes `None` unless the settings
    // list it. With a missing grade the skills are still returned, each with 0.
    for (SkillType skill : SettingsProvider::Get<EducationSettings>().GetConfiguration(direction)._skills)
        values.emplace_back(skill, data ? static_cast<float>(data->IncreaseRange.GetRandom()) : 0.f);
    return values;
}

SkillsIncreaseSettings::Values UniformSkillsIncrease::GetSkillsIncreaseValues(EducationGrade grade,
                                                                              StudyDirectionType) const {
    Values values;
    for (SkillType skill : reflect::ValuesOf<SkillType>()) values.emplace_back(skill, Draw(IncreaseDataList, grade));
    return values;
}

SkillsIncreaseSettings::Values UniformWithPrimarySkillsIncrease::GetSkillsIncreaseValues(EducationGrade grade,
                                                                                         StudyDirectionType) const {
    Values values;
    for (SkillType skill : reflect::ValuesOf<SkillType>()) {
        // A primary skill draws from its own list instead of the common one, not on top of it.
        // Both lists therefore need an entry for the grade, or `Draw` throws.
        bool primary = std::find(PrimarySkills.begin(), PrimarySkills.end(), skill) != PrimarySkills.end();
        values.emplace_back(skill, Draw(primary ? PrimaryIncreaseDataList : IncreaseDataList, grade));
    }
    return values;
}

// ---------------------------------------------------------------- one kind of school

bool EducationServiceSettings::HasStudyDirections() const {
    // The kind of skill increase decides this, not `_availableDirections`. The cast of a null
    // pointer gives null, so a school without a skill increase has no directions either.
    return dynamic_cast<const StudyDirectionSkillsIncrease*>(_skillsIncreaseSettings.get()) != nullptr;
}

// Draws anew on each call, so whoever needs a stable price has to keep the result, as
// `EducationService` does in `CostPerMonth`.
float EducationServiceSettings::GenerateCostPerMonth() const {
    return static_cast<float>(engine::Single<engine::Random>().Whole(_costPerMonth.Min, _costPerMonth.Max));
}

bool EducationServiceSettings::IsMatchRequirements(const Person& person,
                                                   std::vector<std::string>& rejectDescription) const {
    bool match = _personalRequirements.IsMatch(person, rejectDescription);
    // `&=` does not short-circuit: the later groups still run after one has failed and can add
    // their reasons. With `&&` the person would learn of the first failure alone.
    match &= _educationRequirements.IsMatch(person, rejectDescription);
    match &= _studyDirectionRequirements.IsMatch(person, rejectDescription);
    match &= _anySkillLevelRequirements.IsMatch(person, rejectDescription);
    return match;
}

SkillsIncreaseSettings::Values EducationServiceSettings::GetSkillsIncrease(EducationGrade grade,
                                                                           StudyDirectionType direction) const {
    return _skillsIncreaseSettings ? _skillsIncreaseSettings->GetSkillsIncreaseValues(grade, direction)
                                   : SkillsIncreaseSettings::Values();
}

std::string StudyDirectionConfiguration::Name() const {
    return LocalizationProvider::GetRandom("study_direction_" + reflect::NameOf(_type));
}

// ---------------------------------------------------------------- all of them

const EducationServiceSettings* EducationSettings::GetServiceSettings(EducationType type) const {
    // The loop must go by reference, because the address of the element is returned.
    for (const EducationServiceSettings& settings : _educationServiceList)
        if (settings._educationType == type) return &settings;
    engine::LogError("Not found education settings for education type " + reflect::NameOf(type));
    return nullptr;
}

const StudyDirectionConfiguration* EducationSettings::TryGetConfiguration(StudyDirectionType direction) const {
    for (const StudyDirectionConfiguration& configuration : _studyDirectionConfigurations)
        if (configuration._type == direction) return &configuration;
    return nullptr;
}

const StudyDirectionConfiguration& EducationSettings::GetConfiguration(StudyDirectionType direction) const {
    if (const StudyDirectionConfiguration* found = TryGetConfiguration(direction)) return *found;
    throw std::out_of_range("there is no study direction " + reflect::NameOf(direction));
}

EducationGrade EducationSettings::GetGrade(float productivity) const {
    for (const EducationGradeRange& grade : _percentGrades)
        if (grade.PercentGrade.Contains(productivity)) return grade.LetterGrade;
    // Also reached by a productivity in a gap between two ranges, which gets the grade of the last
    // entry and not that of a neighbour. The order of the list therefore matters.
    return _percentGrades.empty() ? EducationGrade::D : _percentGrades.back().LetterGrade;
}

const Range& EducationSettings::GetGradeRange(EducationGrade grade) const {
    for (const EducationGradeRange& entry : _percentGrades)
        if (entry.LetterGrade == grade) return entry.PercentGrade;
    // A grade that is not listed gets the range of the last entry. With an empty list the index
    // wraps around to the largest value and `at` throws `std::out_of_range`.
    return _percentGrades.at(_percentGrades.size() - 1).PercentGrade;
}
