#pragma once

#include "game/career/OrganizationComponents.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"

#include <functional>
#include <vector>

class Character;
class Location;

ENUM(JobGenerationMode, Available, Unavailable, Vip, MostSuitableByEducation, JobRecruiter)

struct JobText {
    FIELDS(JobText, _text)
    LocalizedText _text{"career/Job"};
    std::string SkipWorkText() const { return LocalizationProvider::GetRandom(_text, "skip/work"); }
    std::string WorkHarderText() const { return LocalizationProvider::GetRandom(_text, "harder/work"); }
    std::string SkipWorkCDText() const { return LocalizationProvider::GetRandom(_text, "cd/work/skip"); }
    std::string WorkHarderCDText() const { return LocalizationProvider::GetRandom(_text, "cd/work/harder"); }
    std::string SkipWorkDiaryText() const { return LocalizationProvider::GetRandom(_text, "diary/work/skip"); }
    std::string WorkHarderDiaryText() const { return LocalizationProvider::GetRandom(_text, "diary/work/harder"); }
};

struct JobGenerationSettings : Settings::Base {
    FIELDS(JobGenerationSettings, AvailableVacancyCount, UnavailableVacancyCount, JoblessIcon, OrganizationNameSet,
           _text)
    std::int32_t AvailableVacancyCount = 10, UnavailableVacancyCount = 5;
    std::string JoblessIcon;
    std::vector<std::string> OrganizationNameSet; ///< keys of employers' names
    JobText _text;
};

/// Makes jobs that suit somebody, each with a new employer that is not part of the world until somebody works there.
namespace JobPositionFactory {

using Position = std::shared_ptr<const PositionConfiguration>;
using PositionFilter = std::function<bool(const PositionConfiguration&)>;
using Job = std::shared_ptr<SimpleWorkService>;

/// None when nothing suits.
Job TryCreate(const Person& person, const std::shared_ptr<Location>& location, JobGenerationMode mode);
/// At the place where the NPC was born.
Job TryCreate(const Person& npc, const PositionFilter& filter);
/// For one of the given positions.
Job TryCreate(const Person& character, const std::vector<Position>& positions);
std::vector<Job> TryCreateMany(const Person& person, const std::shared_ptr<Location>& location, int count,
                               JobGenerationMode mode);
std::vector<Job> TryCreateMany(const Person& person, const std::shared_ptr<Location>& location, int count,
                               const PositionFilter& filter);
/// What is on offer for somebody at a time: jobs within reach, some that are not, and one of every famous career.
std::vector<Job> CreateOffers(const Character& character, bool withFamousOnes);
/// A job that asks for this education and accepts the NPC.
Job TryGenerateJobByEducationType(const Person& npc, EducationType type);

std::vector<Job> CreateMany(const std::shared_ptr<Location>& location, const std::vector<Position>& positions);
std::shared_ptr<Organization> CreateJobOrganization(const std::shared_ptr<Location>& location);
Job GenerateSimpleWorkService(Organization& organization, const Position& position, float salary);
/// When a world begins: lets go of all employers that were made before it.
void CloseEarlierEmployers();

/// The answer keeps no reference to the person beyond its life.
PositionFilter GetPositionsFilterCondition(const Person& person, JobGenerationMode mode);
std::vector<Position> GetPositionConfigurations(const Person& person, int count, const PositionFilter& filter);
/// The top of each employer's house. They are reached by promotion only.
std::vector<Position> GetStatusPositions();

/// From the top of one ladder to the foot of the next, where the employer is big enough to have it.
Position FindSpecialStartPosition(int statusLevel, const PositionConfiguration& position);
/// Where a promotion leads; none when this is as high as it gets here.
Position GetPromotionPositionConfiguration(const SimpleWorkService& job,
                                           const Components::OrganizationStatusComponent& status);
/// The same by the rules for the character. `status` is none for an employer that has none any more.
Position NextPositionOfCharacter(const SimpleWorkService& job, const Components::OrganizationStatusComponent* status);

} // namespace JobPositionFactory
