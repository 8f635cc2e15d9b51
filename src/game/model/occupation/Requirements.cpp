/*
 * Checks a person against single requirements read from settings. Each IsMatch returns the
 * verdict, and some also add raw text to the description, which RequirementGroup uses only when
 * the group as a whole fails.
 */
#include "game/model/occupation/Requirements.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/person/Person.h"

#include <algorithm>

bool AgeRequirement::IsMatch(const Person& person, std::vector<std::string>& description) const {
    int age = person.AgeInYears();
    // Two texts go in on every call, empty or not, because RejectForRange reads them by place. Age
    // 17 against 18 to 99 gives "18" and "".
    description.push_back(age <= _range.Min ? std::to_string(_range.Min) : std::string());
    description.push_back(age >= _range.Max ? std::to_string(_range.Max) : std::string());
    // Both bounds are included.
    return _range.Min <= age && age <= _range.Max;
}

bool SkillRequirement::IsMatch(const Person& person, std::vector<std::string>&) const {
    const Parameter* skill = person.Skills->Get(_skillType);
    return skill && skill->Level4() >= _level;
}

bool SkillRequirement::IsMatchWithLuck(const Person& person) const {
    const Parameter* skill = person.Skills->Get(_skillType);
    if (!skill) return false;
    float value = skill->Value();
    // Works on a copy with the same bounds, so the person's skill stays untouched. The shift is a
    // share of the value: 60 becomes 51 to 69, while 0 stays 0.
    Parameter today(value, skill->Min, skill->Max);
    today.Set(value + value * engine::Single<engine::Random>().Real(-0.15f, 0.15f));
    return today.Level4() >= _level;
}

bool AnySkillLevelRequirement::IsMatch(const Person& person, std::vector<std::string>&) const {
    return std::count_if(person.Skills->All().begin(), person.Skills->All().end(),
                         [this](const auto& skill) { return skill.second->Level4() >= _skillLevel; }) >= _skillAmount;
}

bool EducationRequirement::IsMatch(const Person& person, std::vector<std::string>& description) const {
    const auto* settings = SettingsProvider::Get<EducationSettings>().GetServiceSettings(_educationType);
    // Added before the check and even if the education is completed. A type without settings adds
    // an empty text.
    description.push_back(settings ? LocalizationProvider::GetRandom(settings->_nameId) : std::string());
    return person.FindCompletedEducationByType(_educationType) != nullptr;
}

bool StudyDirectionRequirement::IsMatch(const Person& person, std::vector<std::string>& description) const {
    description.push_back(LocalizationProvider::GetRandom("study_direction_" + reflect::NameOf(_studyDirectionType)));
    // One completed university in the direction is enough, whatever the others were.
    auto universities = person.FindCompletedEducationsByType(EducationType::University);
    return std::any_of(universities.begin(), universities.end(),
                       [this](const auto& education) { return education->StudyDirection == _studyDirectionType; });
}

bool ParametersRequirement::IsMatch(const Person& person, std::vector<std::string>&) const {
    const Parameter* parameter = person.Parameters->Get(_parameterType);
    if (!parameter) return false;
    // Stress is the one parameter where less is better, and its limit is excluded: with 50 asked
    // for, stress of 50 fails while looks of 50 pass.
    return _parameterType == ParameterType::Stress ? parameter->Value() < _parameterValue
                                                   : parameter->Value() >= _parameterValue;
}

bool DriverLicenseRequirement::IsMatch(const Person& person, std::vector<std::string>&) const {
    return !_driverLicenseRequirement || person.HaveDrivingLicense;
}

bool PositionExperienceRequirement::IsMatch(const Person& person, std::vector<std::string>&) const {
    // An empty name gives null and is never met; a name that no position has throws.
    auto position = _position.Get();
    return position && person.GetWorkYearsOnPosition(*position) >= _expYears;
}
