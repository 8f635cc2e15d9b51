#pragma once

#include "game/stories/StoryRequests.h"
#include "game/stories/interactivity/Instance.h"

#include <functional>

namespace StoryStep {

/// The step of a scene that tells one story, and ends well when that has ended or none was found.
class Configuration : public TriggeredInteractivity::StepConfiguration, public IStoryStep {
    FIELDS_OF(Configuration, StepConfiguration, _storyCategory, _storyId, _isFinished)
public:
    using Callback = std::function<void(Configuration&, const Components::Events::StoryFinishEvent&)>;

    ::StoryCategory StoryCategory() const { return _storyCategory; }
    const std::string& StoryId() const { return _storyId; }
    bool IsFinished() const { return _isFinished; }

    /// Is not saved: whoever builds the step sets it again after a load.
    Configuration& OnStoryFinished(Callback callback);

    void InvokeOnStart(const std::string& storyId, ::StoryCategory storyCategory) override;
    void SetIsFinish() override { _isFinished = true; }
    void InvokeOnFinish(const Components::Events::StoryFinishEvent& finishEvent);

    /// Goes on with the story that it had begun, and asks anew only without one.
    bool TryRestoreComponent(ecs::World& world) override;
    bool TryRestore(const StepConfiguration& stepConfiguration) override;

protected:
    Configuration() = default;
    explicit Configuration(TriggeredInteractivity::Instance& instance, std::string storyId = {})
        : StepConfiguration(instance), _storyId(std::move(storyId)) {}

private:
    ::StoryCategory _storyCategory = ::StoryCategory::None;
    std::string _storyId;
    bool _isFinished = false;
    Callback _onFinish;
};

} // namespace StoryStep

/// Asks for one story by its id.
class StoryIdConfiguration : public StoryStep::Configuration {
public:
    /// For one that is read from a save.
    StoryIdConfiguration() = default;
    StoryIdConfiguration(TriggeredInteractivity::Instance& instance, std::string storyId)
        : Configuration(instance, std::move(storyId)) {}

    std::shared_ptr<ComponentWrapper> GetStartComponent(TriggeredInteractivity::Instance& instance) override;
    std::optional<std::string> StoryName() const override { return StoryId(); }
};

/// Asks for any story of a theme, about those who take part in the scene.
class ActionReferenceConfiguration : public StoryStep::Configuration {
    FIELDS_OF(ActionReferenceConfiguration, StoryStep::Configuration, _actionReferenceType)
public:
    /// For one that is read from a save.
    ActionReferenceConfiguration() = default;
    ActionReferenceConfiguration(TriggeredInteractivity::Instance& instance, ::ActionReferenceType actionReferenceType)
        : Configuration(instance), _actionReferenceType(actionReferenceType) {}

    ::ActionReferenceType ActionReferenceType() const { return _actionReferenceType; }

    std::shared_ptr<ComponentWrapper> GetStartComponent(TriggeredInteractivity::Instance& instance) override;
    std::optional<std::string> StoryName() const override { return reflect::NameOf(_actionReferenceType); }

private:
    ::ActionReferenceType _actionReferenceType = ::ActionReferenceType::None;
};
