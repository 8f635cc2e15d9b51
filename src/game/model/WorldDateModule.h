#pragma once

#include "engine/ecs/System.h"
#include "game/model/WorldDate.h"

ENUM(WorldDateMode, FullYear, HalfYear)

/// The clock of the world. All clocks of the process show the same date: a new one starts it over, so never keep the
/// world of a life alive behind another world.
///
///     person.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(age);
class WorldDateModule : public ecs::Shared {
public:
    explicit WorldDateModule(WorldDate startDate = {});

    static WorldDate CurrentDate();
    static void SetCurrentDate(WorldDate date);
    static WorldDateMode Mode();
    static void SetMode(WorldDateMode mode);

    /// One step on: a year, or half of one.
    void NextIteration();
    void Reset() { SetCurrentDate({}); }
};

namespace Components::Events {

/// A year passes in this run. Systems before `WorldCycle` still see the old date, those after it the new one.
struct NextWorldDateIteration {};

} // namespace Components::Events
