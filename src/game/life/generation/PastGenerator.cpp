/*
 * Invents schools, studies and jobs for people, along with fitting ages, productivity and money.
 * There are two ways to a past. GenerateOccupationByService starts from a given occupation and
 * works back through its requirements; its dates count from the first day of primary school until
 * SetInTime ties them to a birth date. InventPast starts from a person whose age is known and goes
 * forward through the schools, with real dates from the outset. Both give an
 * OccupationDataForGeneration, with finished things in the history and the present one apart.
 */
#include "engine/Random.h"
#include "game/career/PastGenerationSettings.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/StatusLevels.h"

#include <algorithm>

// What is behind a person: schools, studies, jobs and what was put aside. Everybody starts primary school at the same
// age; one thing follows the other from there, and nothing lies in the future.

using Extensions::GetRandomElement;

namespace WorldGenerator {

namespace {

const EducationSettings& Schools() { return SettingsProvider::Get<EducationSettings>(); }
const BaseEducationGenerationSettings& Habits() { return SettingsProvider::Get<BaseEducationGenerationSettings>(); }

// Throws for a type without settings, so callers get a reference they need not check.
const EducationServiceSettings& SchoolOf(EducationType type) {
    if (const auto* settings = Schools().GetServiceSettings(type)) return *settings;
    throw std::out_of_range("there is no education of the type " + reflect::NameOf(type));
}

/// Years somebody rested before going on; 0 for most.
int ChillOutYears() { return Chance().Real() <= Habits()._chillOutChance ? Habits()._chillTimeRange.GetRandom() : 0; }

StudyDirectionType AnyDirection() { return GetRandomElement(Schools()._studyDirectionConfigurations)._type; }

std::shared_ptr<EducationService> NewEducation(EducationType type, int productivity) {
    auto education = GenerateEducationService(type);
    education->Productivity->Set(static_cast<float>(productivity));
    return education;
}

/// Lays down all schools that `education` needs and returns the month in which it can begin.
WorldDate LayDownSchools(const EducationServiceSettings& education, StudyDirectionType direction,
                         OccupationDataForGeneration& past) {
    const auto& needed = education._educationRequirements.Requirements;
    if (needed.empty() && education._educationType == EducationType::PrimarySchool) return {};
    // Goes back one school at a time until primary school, which begins at month 0, and lays the
    // schools down on the way out, earliest first. If primary school takes 48 months and the next
    // school 60, the first lies at 0 to 48, the second at 48 to 108, and what needs the second can
    // begin in month 108. The school asked for is not laid down itself.
    const EducationServiceSettings& before = SchoolOf(GetRandomElement(needed)._educationType);
    WorldDate start = LayDownSchools(before, direction, past);

    auto service = NewEducation(before._educationType, GenerateRandomProductivityForNpc());
    if (before.HasStudyDirections()) {
        const auto& asked = education._studyDirectionRequirements.Requirements;
        // A direction that the next school demands wins over the wanted one; with neither, it is
        // left to chance.
        service->StudyDirection = !asked.empty()                          ? GetRandomElement(asked)._studyDirectionType
                                  : direction != StudyDirectionType::None ? direction
                                                                          : AnyDirection();
    }
    service->EducationFinished = true;
    WorldDate end = start + WorldDate::FromMonths(before._durationMonth);
    past.OccupationHistory[service] = {start, end};
    return end;
}

/// The jobs that led to `position`, earliest first; moves `start` to the end of the last one.
void LayDownCareer(const PositionConfiguration& position, OccupationDataForGeneration& past, WorldDate& start,
                   Organization& organization) {
    const auto& needed = position._previousPositionExpRequirements.Requirements;
    if (needed.empty()) return;
    // Of several ways up the one that fits the schools, where there is one.
    std::vector<PositionExperienceRequirement> fitting;
    // A way fits when its position asks for a type of school that is already in the history, so
    // the schools must be laid down before the career.
    for (const PositionExperienceRequirement& way : needed)
        for (const auto& [occupation, period] : past.OccupationHistory)
            if (auto* school = dynamic_cast<const EducationService*>(occupation.get());
                school && way._position.Get() && way._position.Get()->HasEducationRequirement(school->Type)) {
                fitting.push_back(way);
                // One matching school is enough. Going on would add the same way again and make it
                // likelier to be drawn.
                break;
            }
    const PositionExperienceRequirement& way = GetRandomElement(fitting.empty() ? needed : fitting);
    auto before = way._position.Get();
    // Can only happen when no way fitted, as the fitting ones were checked for a position.
    if (!before) throw std::logic_error("Nullable position in requirement previous position");
    // The recursion lays down the earlier jobs first and moves start along. If this job needs 2
    // years after another of 3, and start is year 15, the other lasts from 15 to 18, this one from
    // 18 to 20, and start ends up at 20.
    LayDownCareer(*before, past, start, organization);

    auto job = GenerateSimpleWorkServiceInOrganization(organization, before);
    job->Productivity->Set(static_cast<float>(GenerateRandomProductivityForNpc()));
    WorldDate end = start + WorldDate::FromYears(way._expYears);
    past.OccupationHistory[job] = {start, end};
    start = end;
}

/// Directions that teach what the position asks for; all of them when none does.
StudyDirectionType DirectionFor(const PositionConfiguration& position) {
    std::vector<StudyDirectionType> fitting;
    for (const StudyDirectionConfiguration& direction : Schools()._studyDirectionConfigurations)
        for (const SkillRequirement& skill : position._skillRequirements.Requirements)
            if (std::find(direction._skills.begin(), direction._skills.end(), skill._skillType) !=
                direction._skills.end()) {
                fitting.push_back(direction._type);
                // Each direction goes in once, however many of its skills match, so that all
                // fitting ones are equally likely.
                break;
            }
    return fitting.empty() ? AnyDirection() : GetRandomElement(fitting);
}

// Returns the month in which the present studies begin. A direction the service already has comes
// before a required one, and a random one is the last resort; it steers the earlier schools.
WorldDate PastOfStudent(EducationService& service, OccupationDataForGeneration& past) {
    const EducationServiceSettings& settings = service.Settings();
    auto direction = StudyDirectionType::None;
    if (settings.HasStudyDirections()) {
        const auto& asked = settings._studyDirectionRequirements.Requirements;
        direction = service.StudyDirection != StudyDirectionType::None ? service.StudyDirection
                    : !asked.empty()                                   ? GetRandomElement(asked)._studyDirectionType
                                                                       : AnyDirection();
    }
    return LayDownSchools(settings, direction, past);
}

WorldDate PastOfWorker(const SimpleWorkService& job, OccupationDataForGeneration& past) {
    const PositionConfiguration& position = *job.PositionConfiguration;
    const EducationServiceSettings& diploma =
        SchoolOf(GetRandomElement(position._educationRequirements.Requirements)._educationType);
    auto direction = diploma.HasStudyDirections() ? DirectionFor(position) : StudyDirectionType::None;
    WorldDate start = LayDownSchools(diploma, direction, past);
    // LayDownSchools stops short of the diploma itself, so it is added here, finished and with the
    // direction that suits the position.
    auto education = NewEducation(diploma._educationType, GenerateRandomProductivityForNpc());
    education->StudyDirection = direction;
    education->EducationFinished = true;
    WorldDate end = start + WorldDate::FromMonths(diploma._durationMonth);
    past.OccupationHistory[education] = {start, end};

    // The rest lies between the diploma and the first job. LayDownCareer moves end on over the
    // earlier jobs, so what is returned is the start of the present one.
    end += WorldDate::FromYears(ChillOutYears());
    LayDownCareer(position, past, end, *job.Organization);
    past.DriverLicense = position._driverLicenseRequirement._driverLicenseRequirement;
    return end;
}

} // namespace

// Draws a grade first and then a number within its range, so how often a productivity occurs
// follows the odds of the grades.
int GenerateRandomProductivityForNpc() { return Schools().GetGradeRange(Habits().GetRandomGrade()).GetRandom(); }

float GenerateProductivity(const Person& person) {
    return 0.8f * person.Parameters->Get(ParameterType::Smarts)->Value();
}

// Null for other kinds of occupation and for a null pointer, which both casts let through as null.
std::shared_ptr<Productivity> ProductivityOf(const MainOccupation* occupation) {
    if (auto* job = dynamic_cast<const SimpleWorkService*>(occupation)) return job->Productivity;
    if (auto* education = dynamic_cast<const EducationService*>(occupation)) return education->Productivity;
    return nullptr;
}

// Gives the past and the lowest age in years at which somebody can have it behind them. Other
// kinds of occupation get an empty past and the age 0, and are not entered as the current one.
std::pair<OccupationDataForGeneration, int>
GenerateOccupationByService(const std::shared_ptr<MainOccupation>& occupation) {
    OccupationDataForGeneration past;
    if (auto education = std::dynamic_pointer_cast<EducationService>(occupation))
        past.StartDate = PastOfStudent(*education, past);
    else if (auto job = std::dynamic_pointer_cast<SimpleWorkService>(occupation))
        past.StartDate = PastOfWorker(*job, past);
    else
        return {past, 0};
    ProductivityOf(occupation.get())->Set(static_cast<float>(GenerateRandomProductivityForNpc()));
    past.CurrentOccupation = occupation;
    // Rounded up to whole years, since a younger person would not have had the time. With school
    // from 7 and a start in month 100, 111 / 12 gives 9 and the age is 16; month 96 gives 107 /
    // 12, which is 8, and the age 15.
    return {past, Schools()._primarySchoolAge + (past.StartDate.TotalMonths() + 11) / 12};
}

// Turns months since the first school day into dates. It must run once only, and not on what
// InventPast made, as it would add the birth date to dates that already include it.
void SetInTime(OccupationDataForGeneration& past, WorldDate birthDate) {
    WorldDate firstDay = birthDate + WorldDate::FromYears(Schools()._primarySchoolAge);
    for (auto& [occupation, period] : past.OccupationHistory)
        period = {firstDay + period.StartDate, firstDay + period.EndDate};
    if (!past.CurrentOccupation) return;
    WorldDate today = WorldDateModule::CurrentDate();
    // The start is first kept from lying in the future. For students it is then moved up if need
    // be: a course of 48 months began at most 36 months ago, so at least a year of it remains.
    past.StartDate = std::min(firstDay + past.StartDate, today);
    // Who is older than most students came late; nobody has outstayed the course.
    if (auto* education = dynamic_cast<const EducationService*>(past.CurrentOccupation.get()))
        past.StartDate = std::max(past.StartDate, today - WorldDate::FromMonths(education->DurationMonths() - 12));
}

namespace {

/// Goes to this school now, or has finished it; moves `start` and takes the years off. Returns whether it is now.
bool Attend(Npc& npc, const std::shared_ptr<EducationService>& education, WorldDate& start, int& years) {
    // Counts in whole years. With 48 months, 3 years left means still attending, and the end stays
    // open as MinValue; with 4 left the school is finished and 0 years remain for the next. When
    // it is attended now, years drops below zero, so the caller has to stop there.
    int duration = education->DurationMonths();
    bool now = years < duration / 12;
    WorldDate end = start + WorldDate::FromMonths(duration);
    education->EducationFinished = !now;
    npc.OccupationHistory[education] = {start, now ? WorldDate::MinValue : end};
    npc.CurrentOccupation = now ? education : nullptr;
    start = end;
    years -= duration / 12;
    return now;
}

bool CanStudy(const Npc& npc, const EducationServiceSettings& education, const std::vector<EducationType>& allowed) {
    // IsMatchRequirements wants a list to write to; nobody reads it here.
    std::vector<std::string> unused;
    return std::find(allowed.begin(), allowed.end(), education._educationType) != allowed.end() &&
           !npc.FindCompletedEducationByType(education._educationType) && education.IsMatchRequirements(npc, unused);
}

} // namespace

void GenerateEducation(Npc& npc) {
    int years = npc.AgeInYears() - Schools()._primarySchoolAge;
    WorldDate start = npc.BirthDate + WorldDate::FromYears(Schools()._primarySchoolAge);
    npc.CurrentOccupation = nullptr;
    // Who is not yet past the starting age gets no school at all. With school from 7, somebody of
    // 12 has 5 years to fill: a first school of 48 months leaves 1, and a second of 60 months is
    // still being attended.
    if (years <= 0) return;
    int productivity = GenerateRandomProductivityForNpc();
    for (EducationType type : {EducationType::PrimarySchool, EducationType::MiddleSchool, EducationType::HighSchool})
        if (Attend(npc, NewEducation(type, productivity), start, years)) return;

    // The rest can take years below zero. The loop is then skipped, and the person is between two
    // things, with no current occupation.
    int rest = ChillOutYears();
    years -= rest;
    start += WorldDate::FromYears(rest);
    // Comes to an end because each round either returns or completes a type that CanStudy refuses
    // from then on, until no candidate is left.
    while (years >= 0) {
        auto last = npc.FindLastCompletedEducation();
        // There is a last education to look at, as the three schools above are finished by now.
        auto allowed = Habits().GetEducationsTypeByLastEducation(*last);
        std::vector<const EducationServiceSettings*> candidates;
        for (const EducationServiceSettings& education : Schools()._educationServiceList)
            if (CanStudy(npc, education, allowed)) candidates.push_back(&education);
        if (candidates.empty()) return;
        const EducationServiceSettings& chosen = *GetRandomElement(candidates);
        auto education = NewEducation(chosen._educationType, GenerateRandomProductivityForNpc());
        // A course with directions of its own takes one of them by chance. Without any, a master's
        // degree carries on the direction of the university before it.
        if (!chosen._availableDirections.empty())
            education->StudyDirection = GetRandomElement(chosen._availableDirections);
        else if (auto university = npc.FindCompletedEducationByType(EducationType::University);
                 university && chosen._educationType == EducationType::MastersDegree)
            education->StudyDirection = university->StudyDirection;
        if (Attend(npc, education, start, years)) return;
    }
}

// The person serves as a workbench: the schools are written into it because the job factory judges
// the person by them. At the end everything has moved to past, and the person is left with neither
// history nor current occupation. A job found here takes the place of studies that are still going
// on.
void InventPast(Npc& npc, const std::shared_ptr<Location>& location, OccupationDataForGeneration& past) {
    GenerateEducation(npc);
    auto studies = npc.CurrentOccupation;
    if (auto job = JobPositionFactory::TryCreate(npc, location, JobGenerationMode::Available)) {
        if (studies) npc.OccupationHistory.Erase(studies); // went to work instead
        past.CurrentOccupation = job;
        auto school = npc.FindLastCompletedEducationPeriod();
        past.StartDate = school ? school->EndDate : WorldDateModule::CurrentDate();
    } else if (studies) {
        past.CurrentOccupation = studies;
        // The date has to be read before the entry is erased. What is going on now belongs in
        // CurrentOccupation and not in the history as well.
        past.StartDate = npc.OccupationHistory.At(studies).StartDate;
        npc.OccupationHistory.Erase(studies);
    }
    npc.CurrentOccupation = nullptr;
    past.OccupationHistory = std::exchange(npc.OccupationHistory, {});
}

WorldDate GenerateAgeForOccupation(const MainOccupation* occupation, int minAge) {
    if (auto* education = dynamic_cast<const EducationService*>(occupation))
        return WorldDate::FromYears(Range(minAge, minAge + education->Settings()._studentsAgeRange.Max).GetRandom());
    if (dynamic_cast<const SimpleWorkService*>(occupation)) {
        int oldest = SettingsProvider::Get<PositionsSettings>()._colleagueAge.Max;
        // Keeps the range from turning round: with a minimum of 60 and an oldest age of 55, the
        // answer is simply 60.
        return WorldDate::FromYears(minAge < oldest ? Chance().Whole(minAge, oldest) : minAge);
    }
    return {};
}

float GenerateMoney(const Person& person) {
    const auto& settings = SettingsProvider::Get<CommonSettings>();
    // Minors own nothing, whatever their history says.
    if (person.AgeInYears() < settings.Adulthood()) return 0;
    float money = settings.AdultMoneyGenerationRange();
    // Each job in the history adds the share that was put aside; schools add nothing. A salary of
    // 1000 over 24 months with a modifier of 0.1 adds 2400.
    for (const auto& [occupation, period] : person.OccupationHistory)
        if (auto* job = dynamic_cast<const SimpleWorkService*>(occupation.get()))
            money += job->Salary * static_cast<float>(period.Duration().TotalMonths()) *
                     SettingsProvider::Get<SalaryPaymentSettings>().ProfitModifier();
    return money;
}

// ---------------------------------------------------------------- places

std::shared_ptr<EducationService> GenerateEducationService(EducationType type) {
    // SchoolOf throws for a type without settings, so no service comes about without a cost.
    return std::make_shared<EducationService>(BaseObject::NewId(), type, SchoolOf(type).GenerateCostPerMonth());
}

std::shared_ptr<SimpleWorkService> GenerateSimpleWorkServiceInOrganization(Organization& organization,
                                                                           const Position& position) {
    const auto& levels = SettingsProvider::Get<StatusLevelsSettings>().StatusLevels;
    return GenerateSimpleWorkService(organization, position, position->GenerateSalary(levels));
}

std::shared_ptr<SimpleWorkService> GenerateSimpleWorkService(Organization& organization, const Position& position,
                                                             float salary) {
    return JobPositionFactory::GenerateSimpleWorkService(organization, position, salary);
}

// Takes over the organisation and the position only; the salary is generated anew and may differ
// from that of the reference.
std::shared_ptr<SimpleWorkService> GenerateSimpleWorkService(const SimpleWorkService& reference) {
    return GenerateSimpleWorkServiceInOrganization(*reference.Organization, reference.PositionConfiguration);
}

std::shared_ptr<Organization> GenerateOrphanageOrganization(const std::shared_ptr<Location>& location) {
    return std::make_shared<Organization>(BaseObject::NewId(), location);
}

std::shared_ptr<OrphanageService> GenerateOrphanageService() {
    return std::make_shared<OrphanageService>(BaseObject::NewId());
}

} // namespace WorldGenerator
