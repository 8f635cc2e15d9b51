/*
 * Decides who may hold a job and what an employer pays, from data loaded as settings. A position
 * joins its requirement groups into two verdicts, one for people placed by the town and one for
 * the player's own application, and both let the global switch and then the calendar waiver go
 * first. Other settings name positions by Id. PositionRef resolves such a name through
 * PositionsSettings::Find, which keeps a lazily built index, and the chain functions compare the
 * same Ids to place a job within a career. Wealth and salary are drawn at random from the status
 * levels that the caller hands in.
 */
#include "game/model/occupation/PositionConfiguration.h"

#include "engine/Random.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/CommonSettings.h"
#include "game/model/MetaComponents.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/StatusLevels.h"
#include "game/model/person/Character.h"
#include "game/model/person/Person.h"
#include "game/model/tracker/Tracker.h"

#include <algorithm>
#include <cmath>

REGISTER_SETTINGS(PositionsSettings);
REGISTER_SETTINGS(StatusLevelsSettings);

// ---------------------------------------------------------------- one position

std::string PositionConfiguration::Name(const Person* person) const {
    // The gendered title is tried first under the same key plus "/" and the gender. An empty
    // answer means there is none, and the common title is used.
    std::string key = "job_position_name_" + Id;
    if (person) {
        std::string gendered =
            LocalizationProvider::TryGetRandom(key + "/" + Extensions::UnCapitalize(reflect::NameOf(person->Gender)));
        if (!gendered.empty()) return gendered;
    }
    return LocalizationProvider::GetRandom(key);
}

bool PositionConfiguration::HasEducationRequirement(EducationType type) const {
    return std::any_of(_educationRequirements.Requirements.begin(), _educationRequirements.Requirements.end(),
                       [type](const EducationRequirement& requirement) { return requirement._educationType == type; });
}

namespace {
// Wider than the waiver below: it holds for every person and skips the age check too.
bool EverybodyIsAccepted() { return SettingsProvider::Get<CommonSettings>().DisableJobRequirements; }

/// A gift of the calendar: for the character alone, and it makes no child old enough.
bool IsWaivedFor(const Person& person) {
    // The callback is tested before it is called, so with none set there is no waiver.
    const auto& holds = engine::Single<JobRequirementsWaiver>().Holds;
    return dynamic_cast<const Character*>(&person) && holds && holds();
}
} // namespace

// Skills count at their present value here, without the luck of IsSpecialMatch, and
// _parametersRequirements is not asked. The two can therefore disagree about the same person.
bool PositionConfiguration::IsDefaultMatch(const Person& person) const {
    if (EverybodyIsAccepted()) return true;
    if (IsWaivedFor(person)) return IsAdult(person) || _ageRequirements.IsMatch(person);
    // The licence check has only the form that takes a description, and it adds nothing to it.
    std::vector<std::string> unused;
    // Who looks for work asks this of every position: what takes a look into the past comes last.
    return _driverLicenseRequirement.IsMatch(person, unused) && _skillRequirements.IsMatch(person) &&
           _ageRequirements.IsMatch(person) && _previousPositionExpRequirements.IsMatch(person) &&
           _educationRequirements.IsMatch(person);
}

bool PositionConfiguration::IsSpecialMatch(const Person& person, std::vector<std::string>& description) const {
    if (EverybodyIsAccepted()) return true;
    // Under the waiver only age can still refuse, so only age can add a text.
    if (IsWaivedFor(person)) return IsAdult(person) || _ageRequirements.IsMatch(person, description);
    // Each one is asked, so that the refusal tells everything at once.
    bool match = _ageRequirements.IsMatch(person, description);
    const auto& skills = _skillRequirements.Requirements;
    // Every call draws anew, so the same applicant may fail now and pass at the next attempt.
    // Skills add no text to the description.
    auto lucky = [&](const SkillRequirement& skill) { return skill.IsMatchWithLuck(person); };
    // Without this test an empty group checked as Any would refuse everybody, since any_of over
    // nothing is false.
    if (!skills.empty())
        match &= _skillRequirements.CheckType == RequirementGroupCheckType::All
                     ? std::all_of(skills.begin(), skills.end(), lucky)
                     : std::any_of(skills.begin(), skills.end(), lucky);
    // The &= evaluates its right side even after a refusal, whereas && would stop and leave later
    // texts out.
    match &= _educationRequirements.IsMatch(person, description);
    match &= _parametersRequirements.IsMatch(person, description);
    // A missing licence refuses without adding a text, so callers must go by the result and not by
    // whether the description is empty.
    match &= _driverLicenseRequirement.IsMatch(person, description);
    match &= _previousPositionExpRequirements.IsMatch(person, description);
    return match;
}

bool PositionConfiguration::CheckActivitiesVisits(const TrackStore& tracker) const {
    for (const ActivityVisitRequirement& requirement : _listActivityVisitRequirement) {
        // Visits add up over all tracks of the activity: with 3 asked for, tracks of 1 and 2 are
        // enough.
        int visits = 0;
        for (const auto& track : tracker.GetTracks<ActivityVisit>())
            if (track.Data.Id == requirement.Activity) visits += track.Data.Count;
        if (visits >= requirement.ActivityCount) return true;
    }
    // Reached with a filled list only when no entry was met, so this is true just for an empty
    // one.
    return _listActivityVisitRequirement.empty();
}

float PositionConfiguration::GenerateWealth(const std::vector<OrganizationStatusLevel>& statusLevels) const {
    // Both back() and size() - 1 below need at least one entry.
    if (statusLevels.empty()) throw std::out_of_range("there are no status levels");
    auto& random = engine::Single<engine::Random>();
    std::size_t level = _type == "Big" ? 2 : _type == "Medium" ? 1 : 0;
    if (level == 0) return random.Real(MIN_WEALTH, statusLevels.back().WealthAmount);
    // The level picks the band between two neighbouring amounts. With amounts 100, 200 and 400,
    // "Medium" draws from 100 to 200 and "Big" from 200 to 400. A shorter list lowers the level to
    // its last entry, and with a single entry the band starts at MIN_WEALTH.
    level = std::min(level, statusLevels.size() - 1);
    float from = level == 0 ? MIN_WEALTH : statusLevels[level - 1].WealthAmount;
    return random.Real(from, statusLevels[level].WealthAmount);
}

float PositionConfiguration::GenerateSalary(const std::vector<OrganizationStatusLevel>& statusLevels) const {
    static constexpr float ByWealth[] = {-0.08f, 0, 0.1f};
    float wealth = GenerateWealth(statusLevels);
    // Varies the base by a tenth either way: 1000 becomes 900 to 1100.
    float salary = engine::Single<engine::Random>().Real(0.9f * _baseMonthSalary, 1.1f * _baseMonthSalary);
    return salary + ByWealth[std::min(static_cast<int>(std::ceil(wealth * 3)), 2)] * salary;
}

// A skill that the person lacks adds nothing but still counts in the divisor: 60 and a missing one
// give 30.
float PositionConfiguration::AverageProfessionalism(const Person& character) const {
    float sum = 0;
    for (const SkillRequirement& requirement : _skillRequirements.Requirements)
        if (const Parameter* skill = character.Skills->Get(requirement._skillType)) sum += skill->Value();
    return sum / static_cast<float>(_skillRequirements.Requirements.size());
}

// ---------------------------------------------------------------- all positions

std::shared_ptr<const PositionConfiguration> PositionRef::Get() const {
    if (Name.empty()) return nullptr;
    // Find answers null for an unknown name. Throwing here leaves null to mean only that no
    // position was named.
    if (auto found = SettingsProvider::Get<PositionsSettings>().Find(Name)) return found;
    throw std::out_of_range("there is no job position \"" + Name + "\"");
}

std::shared_ptr<const PositionConfiguration> PositionsSettings::Find(const std::string& name) const {
    // Builds the index at the first lookup and again whenever the list's size has changed. Of two
    // equal Ids, emplace keeps the earlier.
    if (_byName.size() != Configurations.size()) {
        _byName.clear();
        for (std::size_t i = 0; i < Configurations.size(); ++i) _byName.emplace(Configurations[i]->Id, i);
    }
    auto found = _byName.find(name);
    return found == _byName.end() ? nullptr : Configurations[found->second];
}

const PositionConfigurationsChain& PositionsSettings::GetChain(const PositionConfiguration& position) const {
    // Compares names without resolving them. If several chains hold the position, the first one
    // wins.
    for (const PositionConfigurationsChain& chain : _positionChains)
        for (const PositionRef& rung : chain.Positions)
            if (rung.Name == position.Id) return chain;
    throw std::out_of_range("no chain holds the job position \"" + position.Id + "\"");
}

std::shared_ptr<const PositionConfiguration>
PositionsSettings::GetFirstChainPosition(const PositionConfiguration& position) const {
    // GetChain returns only a chain in which it found a rung, so front() has an element; the same
    // goes for back() below.
    return GetChain(position).Positions.front().Get();
}

std::shared_ptr<const PositionConfiguration>
PositionsSettings::GetLastChainPosition(const PositionConfiguration& position) const {
    return GetChain(position).Positions.back().Get();
}

std::size_t PositionsSettings::GetMaxSuitablePositionInChain(const PositionConfigurationsChain& chain,
                                                             const Person& person) const {
    // Goes from the top rung down to place 1, so the first hit is the highest. Place 0 needs no
    // search because it is the answer anyway, also for an empty chain.
    for (std::size_t place = chain.Positions.size(); place-- > 1;)
        for (const auto& [occupation, period] : person.OccupationHistory)
            if (auto* job = dynamic_cast<const SimpleWorkService*>(occupation.get());
                job && job->PositionConfiguration && job->PositionConfiguration->Id == chain.Positions[place].Name)
                return place;
    return 0;
}

// Compares addresses, not Ids: a copy of a listed position gives -1.
int PositionsSettings::IndexOf(const PositionConfiguration& position) const {
    for (std::size_t i = 0; i < Configurations.size(); ++i)
        if (Configurations[i].get() == &position) return static_cast<int>(i);
    return -1;
}

// ---------------------------------------------------------------- levels of employers

int StatusLevelsSettings::GetOrganizationStatusLevel(float wealth) const {
    // Counts the amounts strictly below the wealth, which gives an index if the list ascends. With
    // 100, 200 and 400, a wealth of 200 gives 1, and 500 counts 3 and is held at 2. An empty list
    // gives 0.
    int level = 0;
    for (const OrganizationStatusLevel& entry : StatusLevels)
        if (wealth > entry.WealthAmount) ++level;
    return std::clamp(level, 0, std::max(0, static_cast<int>(StatusLevels.size()) - 1));
}

// A level outside the list takes the nearest entry, so -1 gets the first; only an empty list is
// answered with null at once.
std::shared_ptr<const PositionConfiguration>
StatusLevelsSettings::GetStartPositionByStatusLevel(int statusLevel) const {
    if (StatusLevels.empty()) return nullptr;
    int last = static_cast<int>(StatusLevels.size()) - 1;
    return StatusLevels[static_cast<std::size_t>(std::clamp(statusLevel, 0, last))].SpecialStartPosition.Get();
}
