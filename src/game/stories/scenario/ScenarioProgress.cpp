/*
 * Each Set copies the newest tracked set of variables, changes one entry and tracks the whole set
 * again, so the last track alone holds the full state.
 */
#include "game/stories/scenario/ScenarioProgress.h"

#include "game/ui/facade/Model.h"

REGISTER_TRACK(ScenarioProgress);

VariableStorage ScenarioProgress::Now() {
    auto states = Vitora::Model::Instance().GetTracker()->GetTracks<ScenarioProgress>();
    return states.empty() ? VariableStorage() : states.back().Data.Variables;
}

void ScenarioProgress::Set(std::string_view name, int number) {
    ScenarioProgress next{Now()};
    // Numbers are stored as floats, and LastCompletedStep casts back to int.
    next.Variables.SetFloat(name, static_cast<float>(number));
    Vitora::Model::Instance().GetTracker()->Track(next);
}

void ScenarioProgress::Set(std::string_view name, std::string text) {
    ScenarioProgress next{Now()};
    next.Variables.SetString(name, std::move(text));
    Vitora::Model::Instance().GetTracker()->Track(next);
}
