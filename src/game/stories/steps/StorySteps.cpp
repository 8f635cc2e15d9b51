/*
 * Connects the steps of a scene with the telling of stories. A step creates a start request of its
 * own type, and the system passes that on as the plain request that the story processor serves.
 * The processor reports the chosen story through InvokeOnStart and the end through a
 * StoryFinishEvent, upon which the system runs the step's callback and asks for the step to be
 * finished. The stored story id decides after a load how the step is taken up again.
 */
#include "game/stories/steps/StorySteps.h"

#include "engine/ecs/Catalog.h"
#include "game/model/person/Character.h"
#include "game/stories/interactivity/InteractivityComponents.h"

using namespace Components;
using namespace Components::Events;
using TriggeredInteractivity::Instance;

namespace StoryStep::Request {
struct StartStoryById : StoryByIdRequest {};
struct StartActionReference : StoryActionReferenceRequest {};
} // namespace StoryStep::Request

REGISTER_ONE_FRAME_AS(StoryStep::Request::StartStoryById, "StartStoryById");
REGISTER_ONE_FRAME_AS(StoryStep::Request::StartActionReference, "StartActionReference");
REGISTER_TYPE(StoryIdConfiguration);
REGISTER_TYPE(ActionReferenceConfiguration);

namespace StoryStep {

Configuration& Configuration::OnStoryFinished(Callback callback) {
    _onFinish = std::move(callback);
    return *this;
}

// Until this is called a theme step has no id; afterwards TryRestoreComponent can name the story
// to go on with.
void Configuration::InvokeOnStart(const std::string& storyId, ::StoryCategory storyCategory) {
    _storyId = storyId;
    _storyCategory = storyCategory;
}

void Configuration::InvokeOnFinish(const StoryFinishEvent& finishEvent) {
    if (_onFinish) _onFinish(*this, finishEvent);
}

bool Configuration::TryRestore(const StepConfiguration& stepConfiguration) {
    // A step of another kind is refused before anything is changed.
    const auto* saved = dynamic_cast<const Configuration*>(&stepConfiguration);
    if (!saved) return false;
    InvokeOnStart(saved->_storyId, saved->_storyCategory);
    _isFinished = saved->_isFinished;
    return StepConfiguration::TryRestore(stepConfiguration);
}

bool Configuration::TryRestoreComponent(ecs::World& world) {
    // A step built with an id takes the second way even if its story never began; the processor
    // then finds no history for it and searches afresh.
    if (_storyId.empty())
        GetStartComponent(Interactivity())->MoveTo(world.Create());
    else
        world.Post(ContinueStoryRequest{Share(this), StoryType::ActionReference, _storyCategory, _storyId,
                                        Interactivity().NpcIds(), _isFinished});
    return true;
}

} // namespace StoryStep

std::shared_ptr<ComponentWrapper> StoryIdConfiguration::GetStartComponent(Instance& instance) {
    return ComponentWrapper::Of(StoryStep::Request::StartStoryById{
        {Share(this), StoryId(), instance.NpcIds(), instance.ParticipantsIds().value_or(ParticipantsIds()),
         instance.VariableStorage(), instance.QueueId()}});
}

std::shared_ptr<ComponentWrapper> ActionReferenceConfiguration::GetStartComponent(Instance& instance) {
    return ComponentWrapper::Of(StoryStep::Request::StartActionReference{
        {Share(this), _actionReferenceType, instance.NpcIds(), instance.ParticipantsIds().value_or(ParticipantsIds()),
         nullptr, instance.QueueId()}});
}

namespace {

/// Stands between the scenes and the story engine.
class StoryStepSystem : public ecs::System {
    ecs::Filter<ecs::Inc<StoryStep::Request::StartActionReference>> _byTheme{this};
    ecs::Filter<ecs::Inc<StoryStep::Request::StartStoryById>> _byId{this};
    ecs::Filter<ecs::Inc<StoryFinishEvent>> _finishes{this};

public:
    void Run() override {
        // Copies only the base part of the start request, since the processor filters for the
        // plain type.
        for (ecs::Entity start : _byTheme)
            Home().Post<StoryActionReferenceRequest>(start.At<StoryStep::Request::StartActionReference>());
        for (ecs::Entity start : _byId) Home().Post<StoryByIdRequest>(start.At<StoryStep::Request::StartStoryById>());
        for (ecs::Entity entity : _finishes) {
            const StoryFinishEvent& finish = entity.At<StoryFinishEvent>();
            auto* step = dynamic_cast<StoryStep::Configuration*>(finish.Configuration.get());
            // The cast gives null for a story that no step asked for, such as a yearly draw.
            if (!step || step->Interactivity().HasEnded()) continue;
            // The callback runs before the finish of the step is posted.
            step->InvokeOnFinish(finish);
            Home().Post(InteractivityStep::Request::FinishStep{true, step->Interactivity().UniqInstanceId()});
        }
    }
};
REGISTER_SYSTEM(StoryStepSystem);

} // namespace
