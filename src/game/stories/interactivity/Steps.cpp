/*
 * Keeps the steps of a scene as a tree and finds or restores them by their place in it. Both the
 * scene and each step hold a list of steps, so the same two helpers serve every level. Restoring
 * walks the freshly built tree and the saved one side by side.
 */
#include "game/stories/interactivity/Steps.h"

#include "game/stories/interactivity/Instance.h"
#include "game/stories/interactivity/InteractivityComponents.h"

#include <algorithm>

namespace TriggeredInteractivity {

namespace {

using StepList = std::vector<std::shared_ptr<StepConfiguration>>;

StepConfiguration* StepAt(const StepList& steps, int index) {
    return index >= 0 && index < std::ssize(steps) ? steps[static_cast<std::size_t>(index)].get() : nullptr;
}

// Lists of different length fail before a step is touched. Otherwise the first mismatch or empty
// saved step ends the walk, and the steps before it have already taken over their state.
bool RestoreEach(const StepList& steps, const StepList& saved) {
    return std::ranges::equal(steps, saved,
                              [](const auto& step, const auto& old) { return old && step->TryRestore(*old); });
}

} // namespace

StepConfiguration& StepConfiguration::AddConfiguration(std::shared_ptr<StepConfiguration> stepConfiguration) {
    _stepConfigurations.push_back(std::move(stepConfiguration));
    return *this;
}

StepConfiguration* StepConfiguration::TryGetConfiguration(int index) const {
    return StepAt(_stepConfigurations, index);
}

bool StepConfiguration::TryRestore(const StepConfiguration& stepConfiguration) {
    return RestoreEach(_stepConfigurations, stepConfiguration._stepConfigurations);
}

std::shared_ptr<ComponentWrapper> StepConfiguration::GetStartComponent(Instance& triggeredInteractivity) {
    return ComponentWrapper::Of(InteractivityStep::Request::FinishStep{true, triggeredInteractivity.UniqInstanceId()});
}

std::shared_ptr<Instance> StepConfiguration::Owner() const { return _interactivity->shared_from_this(); }

StepConfiguration* Steps::TryFindStepConfiguration(const std::vector<std::int32_t>& stepIndex) const {
    if (stepIndex.empty()) return nullptr;
    StepConfiguration* step = StepAt(_stepConfigurations, stepIndex.front());
    // The path {1, 0} gives the second step and then its first inner step. A place that does not
    // exist makes step null, which ends the loop.
    for (std::size_t depth = 1; step && depth < stepIndex.size(); ++depth)
        step = step->TryGetConfiguration(stepIndex[depth]);
    return step;
}

bool Steps::TryRestore(const Steps& fromSave) { return RestoreEach(_stepConfigurations, fromSave._stepConfigurations); }

} // namespace TriggeredInteractivity
