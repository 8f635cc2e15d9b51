/*
 * Builds the two main kinds of occupation, jobs and places in a school, and answers their names,
 * hours and skill gains. Both start with a popularity drawn from the settings and a low random
 * productivity of their own. A job takes its details from its position configuration, while a
 * school place looks up its settings by type on each call and so follows changes in them.
 * Productivity later decides how much either one teaches.
 */
#include "game/model/occupation/Occupation.h"

#include "engine/Random.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/PopularitySettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"

REGISTER_SETTINGS(PopularitySettings);

namespace {
// Makes a new object on each call, so no two occupations share their progress.
std::shared_ptr<Productivity> BeginnersProductivity() {
    return std::make_shared<Productivity>(static_cast<float>(engine::Single<engine::Random>().Whole(1, 31)));
}
} // namespace

MainOccupation::MainOccupation(std::string id)
    : Service(std::move(id)), BasePopularity(SettingsProvider::Get<PopularitySettings>().StartPopularity.GetRandom()) {}

// ---------------------------------------------------------------- a job

SimpleWorkService::SimpleWorkService(std::string id)
    : MainOccupation(std::move(id)), Productivity(BeginnersProductivity()) {}

// `PositionConfiguration` is not set by the constructor and must be assigned before the name or
// the skill gains are asked for.
std::string SimpleWorkService::Name(const Person* person) const { return PositionConfiguration->Name(person); }

std::string SimpleWorkService::ColleaguesDirectoryName() const {
    return LocalizationProvider::GetRandom("occupation_collegues");
}

std::vector<std::pair<SkillType, float>> SimpleWorkService::GetSkillsIncrease() const {
    float productivity = Productivity->Value();
    // Productivity 49 gives 1, exactly 50 gives 2 and exactly 75 gives 3.
    float amount = productivity < 50 ? 1.f : productivity < 75 ? 2.f : 3.f;
    std::vector<std::pair<SkillType, float>> values;
    // The requirements serve as the list of skills a job trains; one without requirements teaches
    // nothing.
    for (const SkillRequirement& requirement : PositionConfiguration->_skillRequirements.Requirements)
        values.emplace_back(requirement._skillType, amount);
    return values;
}

// ---------------------------------------------------------------- a place in a school

EducationService::EducationService(std::string id, EducationType type, float costPerMonth)
    : MainOccupation(std::move(id)), Type(type), CostPerMonth(costPerMonth), Productivity(BeginnersProductivity()) {}

// Turns the null of `GetServiceSettings` into an exception, so the getters below need no check of
// their own but can all throw for a type that the settings lack.
const EducationServiceSettings& EducationService::Settings() const {
    if (auto* settings = SettingsProvider::Get<EducationSettings>().GetServiceSettings(Type)) return *settings;
    throw std::out_of_range("there is no education of the type " + reflect::NameOf(Type));
}

int EducationService::DurationMonths() const { return Settings()._durationMonth; }
float EducationService::HoursPerWeek() const { return static_cast<float>(Settings()._hoursPepWeek); }
bool EducationService::IsSchool() const { return Settings()._educationGroup == EducationGroup::School; }
std::string EducationService::Name(const Person*) const { return LocalizationProvider::GetRandom(Settings()._nameId); }

std::string EducationService::ColleaguesDirectoryName() const {
    return LocalizationProvider::GetRandom(Settings()._colleaguesDirectoryTitleId);
}

// The amounts can be drawn at random, so two calls may differ; keep one result if it is both shown
// and applied.
std::vector<std::pair<SkillType, float>> EducationService::GetSkillsIncrease() const {
    EducationGrade grade = SettingsProvider::Get<EducationSettings>().GetGrade(Productivity->Value());
    return Settings().GetSkillsIncrease(grade, StudyDirection);
}
