/*
 * Keeps the date and its mode in one `SharedDate`, which the static functions and every module
 * object use together. Changing it through one shows in all.
 */
#include "game/model/WorldDateModule.h"

#include "engine/Runtime.h"

#include <stdexcept>

namespace {
struct SharedDate {
    WorldDate Current;
    WorldDateMode Mode = WorldDateMode::FullYear;
};
} // namespace

// Replaces the whole shared state, so the mode goes back to `FullYear` as well.
WorldDateModule::WorldDateModule(WorldDate startDate) { engine::Single<SharedDate>() = {startDate}; }

WorldDate WorldDateModule::CurrentDate() { return engine::Single<SharedDate>().Current; }
void WorldDateModule::SetCurrentDate(WorldDate date) { engine::Single<SharedDate>().Current = date; }
WorldDateMode WorldDateModule::Mode() { return engine::Single<SharedDate>().Mode; }
void WorldDateModule::SetMode(WorldDateMode mode) { engine::Single<SharedDate>().Mode = mode; }

void WorldDateModule::NextIteration() {
    // Bound by reference, so adding to `date` changes the shared one.
    auto& [date, mode] = engine::Single<SharedDate>();
    switch (mode) {
    case WorldDateMode::FullYear:
        date += WorldDate::FromMonths(WorldDate::MonthsInYear);
        return;
    case WorldDateMode::HalfYear:
        date += WorldDate::FromMonths(WorldDate::MonthsInYear / 2);
        return;
    }
    // Reached only with a mode outside the enum's two values; the date is then unchanged.
    throw std::out_of_range("unknown mode of the world's clock");
}
