/*
 * Exchanges a person's main occupation, gives a new job its usual hours and ends the fees of
 * places no longer held.
 */
#include "game/career/OccupationSwitch.h"

#include "game/career/jobs/ScheduleSettings.h"
#include "game/career/school/Fees.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/Person.h"

std::shared_ptr<MainOccupation> SwitchOccupation(ecs::World& world, Person& person,
                                                 std::shared_ptr<MainOccupation> next) {
    auto previous = std::exchange(person.CurrentOccupation, next);
    if (dynamic_cast<const SimpleWorkService*>(next.get()))
        next->SetHoursPerWeek(SettingsProvider::Get<ScheduleSettings>().HoursOfNewJob());
    // Goes through the whole history, not just the place left last, and spares `next`, which may
    // stand there itself.
    for (const auto& [occupation, period] : person.OccupationHistory)
        if (occupation != next) Fees::End(world, occupation.get());
    return previous;
}
