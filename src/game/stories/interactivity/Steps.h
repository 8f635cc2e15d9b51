#pragma once

#include "engine/Reflect.h"
#include "game/core/ComponentWrapper.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace TriggeredInteractivity {

class Instance;

/// One step of a scene: a popup, a story. A kind of step names the request that starts it; its system takes that
/// request and ends the step with `FinishStep`. It is saved with its instance, so it has a default constructor, names
/// its state in `FIELDS_OF` and stands in `REGISTER_TYPE`.
class StepConfiguration {
    FIELDS(StepConfiguration, _stepConfigurations)
public:
    StepConfiguration() = default;
    explicit StepConfiguration(Instance& interactivity) : _interactivity(&interactivity) {}
    virtual ~StepConfiguration() = default;

    Instance& Interactivity() const { return *_interactivity; }

    /// An inner step, which runs only when `Instance::SetInnerStep` names it. Answers with this step.
    StepConfiguration& AddConfiguration(std::shared_ptr<StepConfiguration> stepConfiguration);
    /// None beyond the last inner step.
    StepConfiguration* TryGetConfiguration(int index) const;

    /// After a load: puts back what the step needs to go on.
    virtual bool TryRestoreComponent(ecs::World& world) = 0;
    /// Takes over the state of the same step as it was saved. False when the two don't match.
    virtual bool TryRestore(const StepConfiguration& stepConfiguration);
    /// The request that starts the step. This one ends it at once.
    virtual std::shared_ptr<ComponentWrapper> GetStartComponent(Instance& triggeredInteractivity);
    /// Theme or id of the story, for a step that tells one.
    virtual std::optional<std::string> StoryName() const { return std::nullopt; }

protected:
    /// The step for a request or a component. It keeps its instance alive: `Request{.Configuration = Share(this)}`.
    template<class Step> static std::shared_ptr<Step> Share(Step* step) { return {step->Owner(), step}; }

private:
    std::shared_ptr<Instance> Owner() const;

    std::vector<std::shared_ptr<StepConfiguration>> _stepConfigurations;
    Instance* _interactivity = nullptr; // none in a step as it was read from a save
};

/// The steps of one instance, in their order.
class Steps {
    FIELDS(Steps, _stepConfigurations)
public:
    const std::vector<std::shared_ptr<StepConfiguration>>& StepConfigurations() const { return _stepConfigurations; }

    template<class T> T& AddStepConfiguration(std::shared_ptr<T> stepConfiguration) {
        _stepConfigurations.push_back(stepConfiguration);
        return *stepConfiguration;
    }
    /// The path begins with the place of a step; every further number is that of an inner step. None where it leads
    /// nowhere.
    StepConfiguration* TryFindStepConfiguration(const std::vector<std::int32_t>& stepIndex) const;
    bool TryRestore(const Steps& fromSave);

private:
    std::vector<std::shared_ptr<StepConfiguration>> _stepConfigurations;
};

} // namespace TriggeredInteractivity
