/*
 * Replays a character's schooling against the calendar. Starting from the last education in the
 * occupation history, it closes each level whose months have run out and opens a place in a
 * following school level, until it meets one that still runs. That place is handed back for the
 * caller to assign; the history and the places are changed on the way, the current occupation is
 * not. A separate check compares start dates to tell an old class from a new one.
 */
#include "game/crime/prison/ReturnToSchool.h"

#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

namespace {

// The last match in the history's own order wins, whatever its dates; null without any education.
std::shared_ptr<EducationService> LastEducationOf(const Person& person) {
    std::shared_ptr<EducationService> last;
    for (const auto& [occupation, period] : person.OccupationHistory)
        if (auto education = std::dynamic_pointer_cast<EducationService>(occupation)) last = education;
    return last;
}

// Several levels may list `completed` as a requirement; one of them is picked at random.
const EducationServiceSettings* EducationAfter(EducationType completed) {
    std::vector<const EducationServiceSettings*> open;
    for (const auto& education : SettingsProvider::Get<EducationSettings>()._educationServiceList)
        if (std::ranges::count(education._educationRequirements.Requirements, completed,
                               &EducationRequirement::_educationType))
            open.push_back(&education);
    return open.empty() ? nullptr : open[static_cast<std::size_t>(Chance().Whole(static_cast<int>(open.size())))];
}

std::shared_ptr<EducationService> FreeSchoolPlace(ecs::World& world, EducationType type) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<OrganizationComponent>>(world)) {
        Organization& school = *entity.At<OrganizationComponent>().Organization;
        // The first organization that teaches the type decides. Later schools are not tried,
        // whatever it answers.
        if (school.Teaches(type)) return Occupations::FreePlace(world, school, type);
    }
    return nullptr;
}

} // namespace

std::shared_ptr<EducationService> CatchUpWithSchool(ecs::World& world, Person& character) {
    // Bounds the walk, so requirements that lead in a circle cannot keep it going.
    constexpr int MostLevels = 4;
    auto place = LastEducationOf(character);
    for (int level = 0; level < MostLevels && place && place->IsSchool(); ++level) {
        Period& period = character.OccupationHistory[place];
        if (!place->EducationFinished) {
            auto duration = WorldDate::FromMonths(place->DurationMonths());
            // A level of 24 months begun in September 2020 still runs in May 2022, so the walk
            // ends there and any end date noted earlier is wiped.
            if (period.StartDate + duration > WorldDateModule::CurrentDate()) {
                period.EndDate = WorldDate::MinValue;
                return place;
            }
            period.EndDate = period.StartDate + duration.StartOfYear();
            place->EducationFinished = true;
        }
        const WorldDate completed = period.EndDate;
        const EducationServiceSettings* next = EducationAfter(place->Type);
        if (!next || next->EducationGroup() != EducationGroup::School) break;
        place = FreeSchoolPlace(world, next->EducationType());
        // Starts when the level before ended, not today, so the next pass can find this one over
        // as well.
        if (place) character.OccupationHistory[place] = {completed, {}};
    }
    return nullptr;
}

bool IsBackInClass(const Person& person, const Service* previous) {
    const auto* cell = dynamic_cast<const Prison*>(previous);
    const Period* held = person.OccupationHistory.Find(person.CurrentOccupation);
    // A class begun in 2019 with a sentence from 2021 is an old one; a place dated 2022 is new.
    // The same day still counts as old.
    return cell && held && held->StartDate <= cell->SentenceDate;
}
