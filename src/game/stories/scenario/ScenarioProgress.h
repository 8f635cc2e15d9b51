#pragma once

#include "game/core/VariableStorage.h"

/// The variables of the postcard story. A life has one set of them, whichever scenes come in between: each change is
/// tracked, so it is saved with the life and goes back with the time machine.
struct ScenarioProgress {
    FIELDS(ScenarioProgress, Variables)
    VariableStorage Variables;

    static VariableStorage Now();
    static void Set(std::string_view name, int number);
    static void Set(std::string_view name, std::string text);

    /// From 1 to 34; 0 before the first.
    static int LastCompletedStep() { return static_cast<int>(Now().GetFloat("next_scenario_step")); }
    static void Complete(int step) { Set("next_scenario_step", step); }
};
