/*
 * Turns position settings into concrete jobs with invented employers. A filter, made from a person
 * and a mode or given by the caller, narrows the configured positions; some are drawn at random,
 * and each drawn one gets an organization with a name, and a salary. The employers are remembered
 * weakly in one shared list, so that they can be closed when a job and its employer would
 * otherwise keep each other alive. The last functions choose the next position on a ladder, or the
 * start of another ladder that the employer's level allows.
 */
#include "game/career/jobs/JobPositionFactory.h"

#include "engine/Log.h"
#include "game/career/jobs/Employers.h"
#include "game/core/Choice.h"
#include "game/model/occupation/StatusLevels.h"
#include "game/model/person/Character.h"

#include <algorithm>
#include <limits>

REGISTER_SETTINGS(JobGenerationSettings);

namespace JobPositionFactory {

Job TryCreate(const Person& person, const std::shared_ptr<Location>& location, JobGenerationMode mode) {
    auto jobs = TryCreateMany(person, location, 1, mode);
    return jobs.empty() ? nullptr : jobs.front();
}

Job TryCreate(const Person& npc, const PositionFilter& filter) {
    auto jobs = TryCreateMany(npc, npc.BirthLocation, 1, filter);
    return jobs.empty() ? nullptr : jobs.front();
}

Job TryCreate(const Person& character, const std::vector<Position>& positions) {
    auto jobs = CreateMany(character.BirthLocation, positions);
    // A job and an employer were made for each position; one job is returned, and the rest stay
    // with their employers until those are closed.
    return jobs.empty() ? nullptr : Extensions::GetRandomElement(jobs);
}

std::vector<Job> TryCreateMany(const Person& person, const std::shared_ptr<Location>& location, int count,
                               JobGenerationMode mode) {
    return TryCreateMany(person, location, count, GetPositionsFilterCondition(person, mode));
}

std::vector<Job> TryCreateMany(const Person& person, const std::shared_ptr<Location>& location, int count,
                               const PositionFilter& filter) {
    return CreateMany(location, GetPositionConfigurations(person, count, filter));
}

std::vector<Job> CreateOffers(const Character& character, bool withFamousOnes) {
    const auto& settings = SettingsProvider::Get<JobGenerationSettings>();
    std::vector<Job> offers;
    auto add = [&](int count, JobGenerationMode mode) {
        std::ranges::move(TryCreateMany(character, character.CurrentLocation(), count, mode),
                          std::back_inserter(offers));
    };
    add(settings.AvailableVacancyCount, JobGenerationMode::Available);
    add(settings.UnavailableVacancyCount, JobGenerationMode::Unavailable);
    // No limit is needed: picking a famous position removes its whole chain from the candidates,
    // so the draw ends. With a mode that lets ordinary positions through, such a count would not
    // end in practice.
    if (withFamousOnes) add(std::numeric_limits<int>::max(), JobGenerationMode::Vip);
    return offers;
}

namespace {
bool IsStatusPosition(const std::vector<Position>& statusPositions, const PositionConfiguration& position) {
    return std::any_of(statusPositions.begin(), statusPositions.end(),
                       [&](const Position& status) { return status.get() == &position; });
}
} // namespace

Job TryGenerateJobByEducationType(const Person& npc, EducationType type) {
    auto top = GetStatusPositions();
    return TryCreate(npc, [&](const PositionConfiguration& position) {
        return position.HasEducationRequirement(type) && !IsStatusPosition(top, position) &&
               position.IsDefaultMatch(npc);
    });
}

std::vector<Job> CreateMany(const std::shared_ptr<Location>& location, const std::vector<Position>& positions) {
    const auto& levels = SettingsProvider::Get<StatusLevelsSettings>().StatusLevels;
    std::vector<Job> jobs;
    for (const Position& position : positions) {
        auto organization = CreateJobOrganization(location);
        if (position->IsVipCareer())
            organization->SetName(LocalizationProvider::GetRandom(reflect::NameOf(position->VipCareerType)));
        // The new job is what keeps the employer alive when the local pointer goes at the end of
        // the loop body.
        jobs.push_back(GenerateSimpleWorkService(*organization, position, position->GenerateSalary(levels)));
    }
    return jobs;
}

namespace {
/// An employer and its jobs hold each other, and many an employer never becomes part of a world that would close it.
struct InventedEmployers {
    ~InventedEmployers() { Close(); }
    void Add(const std::shared_ptr<Organization>& employer) {
        // Dead entries are swept only when the list would have to grow: with room for 8 and 5
        // expired, 3 remain and nothing is reallocated.
        if (All.size() == All.capacity()) std::erase_if(All, [](const auto& known) { return known.expired(); });
        All.push_back(employer);
    }
    void Close() {
        // Swapped out first, so the loop is not disturbed if closing leads to another Add.
        for (const auto& known : std::exchange(All, {}))
            if (auto employer = known.lock()) employer->Close();
    }
    std::vector<std::weak_ptr<Organization>> All;
};
} // namespace

// Closes living employers of jobs already taken as well as unused ones, so call it only when none
// of them is needed any more.
void CloseEarlierEmployers() { engine::Single<InventedEmployers>().Close(); }

std::shared_ptr<Organization> CreateJobOrganization(const std::shared_ptr<Location>& location) {
    auto organization = std::make_shared<Organization>(BaseObject::NewId(), location);
    engine::Single<InventedEmployers>().Add(organization);
    const auto& names = SettingsProvider::Get<JobGenerationSettings>().OrganizationNameSet;
    organization->SetName(LocalizationProvider::GetRandom(Extensions::GetRandomElement(names)));
    return organization;
}

Job GenerateSimpleWorkService(Organization& organization, const Position& position, float salary) {
    auto job = std::make_shared<SimpleWorkService>(BaseObject::NewId());
    job->PositionConfiguration = position;
    job->Salary = salary;
    organization.AddService(job);
    return job;
}

PositionFilter GetPositionsFilterCondition(const Person& person, JobGenerationMode mode) {
    auto top = GetStatusPositions();
    auto education = person.FindLastCompletedEducation();
    // The filter copies the status positions and the education but only refers to the person, who
    // must outlive it.
    return [&person, mode, top, education](const PositionConfiguration& position) {
        // Tops of the status ladders are not offered in any mode, not even Vip.
        if (IsStatusPosition(top, position)) return false;
        // This mode asks only for the kind of career; what suits the person is weighed later, when
        // GetPositionConfigurations chooses a rung.
        if (mode == JobGenerationMode::Vip) return position.IsVipCareer();
        if (position.IsVipCareer()) return false;
        switch (mode) {
        case JobGenerationMode::Available:
            return position.IsDefaultMatch(person);
        case JobGenerationMode::Unavailable:
            return !position.IsDefaultMatch(person);
        case JobGenerationMode::MostSuitableByEducation:
            return education && position.HasEducationRequirement(education->Type) && position.IsDefaultMatch(person);
        case JobGenerationMode::JobRecruiter: {
            const auto& directions = position._studyDirectionRequirements;
            return education && position.HasEducationRequirement(education->Type) &&
                   (directions.empty() || std::any_of(directions.begin(), directions.end(),
                                                      [&](const auto& asked) {
                                                          return asked._studyDirectionType == education->StudyDirection;
                                                      })) &&
                   position.IsDefaultMatch(person);
        }
        default:
            // Thrown when a position is tested, not when the filter is made.
            throw std::invalid_argument("there is no such way to choose jobs");
        }
    };
}

std::vector<Position> GetPositionConfigurations(const Person& person, int count, const PositionFilter& filter) {
    const auto& settings = SettingsProvider::Get<PositionsSettings>();
    std::vector<Position> picked, candidates;
    if (count <= 0) return picked;
    for (const auto& position : settings.Configurations)
        if (filter(*position)) candidates.push_back(position);
    // An ordinary position stays among the candidates after it is picked, so three draws from one
    // candidate give it three times. The empty check covers a filter that lets nothing through and
    // chains that are used up.
    while (static_cast<int>(picked.size()) < count && !candidates.empty()) {
        Position position = Extensions::GetRandomElement(candidates);
        if (position->IsVipCareer()) {
            const auto& chain = settings.GetChain(*position).Positions;
            std::size_t best = settings.GetMaxSuitablePositionInChain(settings.GetChain(*position), person);
            // One step below the best value: 3 gives the rung at index 2, while 1 and 0 both give
            // the first.
            position = chain[best > 0 ? best - 1 : 0].Get();
            // All rungs go, not only the picked one, or the same career could be offered twice.
            std::erase_if(candidates, [&](const Position& candidate) {
                return std::any_of(chain.begin(), chain.end(),
                                   [&](const PositionRef& rung) { return rung.Name == candidate->Id; });
            });
        }
        picked.push_back(std::move(position));
    }
    return picked;
}

std::vector<Position> GetStatusPositions() {
    std::vector<Position> positions;
    // A level without a special start adds nothing; otherwise the last rung of its ladder is
    // taken.
    for (const OrganizationStatusLevel& level : SettingsProvider::Get<StatusLevelsSettings>().StatusLevels)
        if (auto start = level.SpecialStartPosition.Get())
            positions.push_back(SettingsProvider::Get<PositionsSettings>().GetLastChainPosition(*start));
    return positions;
}

Position FindSpecialStartPosition(int statusLevel, const PositionConfiguration& position) {
    const auto& levels = SettingsProvider::Get<StatusLevelsSettings>().StatusLevels;
    const auto& chain = SettingsProvider::Get<PositionsSettings>().GetChain(position);
    // Stays 0 for a position outside the levels' ladders, which is then treated like one of level
    // 0.
    int index = 0;
    for (std::size_t i = 0; i < levels.size(); ++i)
        if (auto start = levels[i].SpecialStartPosition.Get();
            start && &SettingsProvider::Get<PositionsSettings>().GetChain(*start) == &chain)
            index = static_cast<int>(i);
    // With ladders starting at levels 0, 1 and 2, a job on the second leads to the third at status
    // 2, and to nothing at status 1. The check also keeps the index read below from passing the
    // status level, which must itself be a valid level.
    if (index >= statusLevel) return nullptr;
    return levels[static_cast<std::size_t>(index) + 1].SpecialStartPosition.Get();
}

Position GetPromotionPositionConfiguration(const SimpleWorkService& job,
                                           const Components::OrganizationStatusComponent& status) {
    const PositionConfiguration& position = *job.PositionConfiguration;
    if (auto next = position.PromotionPosition()) return next;
    return position.DisableBosses ? nullptr : FindSpecialStartPosition(status.StatusLevel(), position);
}

Position NextPositionOfCharacter(const SimpleWorkService& job, const Components::OrganizationStatusComponent* status) {
    constexpr std::size_t MinPosInChainForPromotion = 3; // shorter careers end at their top
    const PositionConfiguration& position = *job.PositionConfiguration;
    // Who rose to a rung that is closed would lose the job at once.
    auto ifOpen = [status](Position next) {
        // Without a status or a next position the value passes unchanged.
        return next && status && Employers::HasClosed(*next, *status) ? nullptr : next;
    };
    if (auto next = position.PromotionPosition()) return ifOpen(next);
    // A ladder of two rungs ends here; one of three may go on to the start of another.
    if (SettingsProvider::Get<PositionsSettings>().GetChain(position).Positions.size() < MinPosInChainForPromotion)
        return nullptr;
    if (status) return ifOpen(FindSpecialStartPosition(status->StatusLevel(), position));
    engine::LogWarning("Not found organization with id(" + job.Organization->Id + ")");
    return nullptr;
}

} // namespace JobPositionFactory
