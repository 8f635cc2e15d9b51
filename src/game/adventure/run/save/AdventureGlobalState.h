#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/World.h"
#include "game/save/StateHolder.h"

namespace Adventure {

struct AdventureGlobalStateSave {
    FIELDS(AdventureGlobalStateSave, DaysSinceStart, NpcsCountOnStart, GemCount, TripForSuppliesAdsCounter, Attempts)
    // ---- of this run
    std::int32_t DaysSinceStart = 0; ///< 0 on the first day
    std::int32_t NpcsCountOnStart = 0;
    // ---- of all runs
    std::int32_t GemCount = 0;
    std::int32_t TripForSuppliesAdsCounter = 0;
    std::int32_t Attempts = 0; ///< runs begun
};

/// The island's counters, the same for the life and the island. They have a file of their own, so that a damaged run
/// does not take the gems with it.
class AdventureGlobalState : public AdventureGlobalStateSave, public IStateHolder {
public:
    static AdventureGlobalState& Instance() { return *Shared(); }
    static const std::shared_ptr<AdventureGlobalState>& Shared();

    /// The day as the player counts it.
    int CurrentDays() const { return DaysSinceStart + 1; }
    void NextIteration() { ++DaysSinceStart; }
    void NextAttempt() { ++Attempts; }
    void SetNpcCountOnStart(int count) { NpcsCountOnStart = count; }
    /// The saves were asked for it.
    bool Initialized() const { return _initialized; }

    std::string Id() const override { return "AdventureGlobalState"; }
    std::string StateToString() const override;
    void RestoreState(const std::string& text) override;
    /// Forgets the run, and keeps the rest.
    void ResetState() override;

private:
    bool _initialized = false;
};

} // namespace Adventure
