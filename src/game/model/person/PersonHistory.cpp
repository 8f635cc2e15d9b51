/*
 * Answers questions about a person's schooling, work and crimes by walking the occupation history
 * and the crime list, without changing either. Searches for the latest entry rely on the history
 * being in chronological order. An education counts as completed by its EducationFinished flag,
 * other occupations by having an end date. Some type tests use dynamic_cast, which also accepts
 * derived classes, while others go through engine::Exactly, so the two are not interchangeable.
 */
#include "engine/Exactly.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/Person.h"

#include <algorithm>
#include <ranges>

// What a person has behind it: schools, jobs, crimes.

namespace {

// Gives null for other occupations and for unfinished education; otherwise the result shares
// ownership with the history entry.
std::shared_ptr<EducationService> FinishedEducation(const std::shared_ptr<MainOccupation>& occupation) {
    auto* education = engine::Exactly<EducationService>(occupation.get());
    return education && education->EducationFinished ? std::static_pointer_cast<EducationService>(occupation) : nullptr;
}
/// The latest that `fits`, or none.
std::shared_ptr<EducationService> LastFinishedEducation(const Person& person, auto fits) {
    // Walks from the newest entry back, so the first match is the latest. The predicate sees only
    // finished education.
    for (const auto& [occupation, period] : std::views::reverse(person.OccupationHistory))
        if (auto education = FinishedEducation(occupation); education && fits(*education)) return education;
    return nullptr;
}
// MinValue as the end date marks a period that is still running.
bool HasEnded(const Period& period) { return period.EndDate != WorldDate::MinValue; }

} // namespace

std::vector<std::shared_ptr<EducationService>> Person::FindAllCompletedEducation() const {
    std::vector<std::shared_ptr<EducationService>> found;
    for (const auto& [occupation, period] : OccupationHistory)
        if (auto education = FinishedEducation(occupation)) found.push_back(std::move(education));
    return found;
}

std::shared_ptr<EducationService> Person::FindLastCompletedEducation() const {
    return LastFinishedEducation(*this, [](const EducationService&) { return true; });
}

std::optional<Period> Person::FindLastCompletedEducationPeriod() const {
    auto last = FindLastCompletedEducation();
    // The lookup by key works because the pointer found is the very one stored in the history.
    return last ? std::optional(OccupationHistory.At(last)) : std::nullopt;
}

std::vector<std::shared_ptr<EducationService>> Person::FindCompletedEducationsByType(EducationType type) const {
    auto found = FindAllCompletedEducation();
    std::erase_if(found, [type](const auto& education) { return education->Type != type; });
    return found;
}

std::shared_ptr<EducationService> Person::FindCompletedEducationByType(EducationType type) const {
    // If two educations of this type were finished, the later one wins;
    // FindCompletedEducationsByType returns both in history order.
    return LastFinishedEducation(*this, [type](const EducationService& education) { return education.Type == type; });
}

int Person::GetAllEducationMonths(EducationType type, StudyDirectionType direction) const {
    int months = 0;
    for (const auto& [occupation, period] : OccupationHistory) {
        auto* education = dynamic_cast<const EducationService*>(occupation.get());
        // EducationFinished is not asked, so months in an education that was broken off count too.
        if (education && education->Type == type && education->StudyDirection == direction)
            months += period.Duration().TotalMonths();
    }
    return months;
}

std::shared_ptr<SimpleWorkService> Person::FindLastCompletedJob() const {
    std::shared_ptr<SimpleWorkService> last;
    // Walks forward and overwrites, so the last ended job remains; a job still running is skipped.
    for (const auto& [occupation, period] : OccupationHistory)
        if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(occupation); job && HasEnded(period))
            last = std::move(job);
    return last;
}

std::optional<Period> Person::FindLastCompletedOccupationPeriod() const {
    std::optional<Period> last;
    for (const auto& [occupation, period] : OccupationHistory) {
        auto* education = dynamic_cast<const EducationService*>(occupation.get());
        // An education that ended without being finished does not count, whatever its end date;
        // any other occupation needs only an end date.
        if (education ? education->EducationFinished : HasEnded(period)) last = period;
    }
    return last;
}

int Person::GetAllJobMonths(const PositionConfiguration& position) const {
    int months = 0;
    for (const auto& [occupation, period] : OccupationHistory) {
        auto* job = engine::Exactly<const SimpleWorkService>(occupation.get());
        // Positions are compared by address, so the caller must pass the same configuration object
        // that the job holds, not an equal copy.
        if (job && job->PositionConfiguration.get() == &position) months += period.Duration().TotalMonths();
    }
    return months;
}

int Person::GetWorkYearsOnPosition(const PositionConfiguration& position) const {
    // Months of separate stints are added up before the division, which drops the remainder: one
    // month short of two years gives 1.
    return GetAllJobMonths(position) / WorldDate::MonthsInYear;
}

float Person::GetTotalYearsInOrganization(const Organization& organization) const {
    int years = 0;
    for (const auto& [occupation, period] : OccupationHistory)
        if (occupation->Organization.get() == &organization) years += period.Duration().TotalYears();
    return static_cast<float>(years);
}

bool Person::IsHigherEducationStudent() const {
    auto* education = dynamic_cast<const EducationService*>(CurrentOccupation.get());
    return education && !education->IsSchool();
}

std::string Person::GetServiceGroupId() const {
    // Covers both the idle and those whose occupation belongs to no organization.
    if (!CurrentOccupation || !CurrentOccupation->Organization) return {};
    return CurrentOccupation->Organization->GetGroupIdByService(*CurrentOccupation);
}

std::shared_ptr<Crime> Person::FindCrimeById(std::string_view crimeId) const {
    auto found = std::find_if(CrimeHistoryList.begin(), CrimeHistoryList.end(),
                              [crimeId](const auto& crime) { return crime->Id == crimeId; });
    // The first crime in list order with this id, or null when there is none.
    return found == CrimeHistoryList.end() ? nullptr : *found;
}
