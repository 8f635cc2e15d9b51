/*
 * Takes scenes from a trigger to their end: makes instances, starts one, leads it from step to
 * step and destroys it. The systems meet only through entities: an instance gains Active when it
 * starts and Finish when no step is left. Each step begins with a request and is over when a
 * FinishStep with the id of its instance arrives. The Finished event then lets the creation system
 * offer the active triggers to delayed scenes.
 */
#include "engine/ecs/Catalog.h"
#include "game/health/DeathSystem.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/stories/interactivity/Instance.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"

namespace TriggeredInteractivity {
namespace {

namespace Entity = Interactivity::Entity;
using InteractivityStep::Request::FinishStep;

Instance& InstanceOf(ecs::Entity entity) { return *entity.At<Entity::Interactivity>().Instance; }

/// Nothing begins for somebody whose end is only a matter of the popup on the screen.
bool LifeGoesOn() {
    // Without a character in the world nothing begins either.
    ecs::Entity character = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    return character && !Death::IsDying(character);
}

/// Offers what happened to the scenes.
class InstanceCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<TriggerPoint::Event::PointReached>> _points{this};
    ecs::Filter<ecs::Inc<Trigger::Entity::Trigger, Trigger::Entity::Active>> _triggers{this};
    ecs::Filter<ecs::Inc<Interactivity::Event::Finished>> _finished{this};
    // Active is not excluded, so a running scene counts as well as one that has yet to start.
    // While there is either, no further undelayed scene is made.
    ecs::Filter<ecs::Inc<Entity::Interactivity>, ecs::Exc<Entity::Delayed>> _undelayed{this};
    ecs::Filter<ecs::Inc<Entity::Interactivity>> _instances{this};

public:
    void Run() override {
        if ((_points.Empty() && _triggers.Empty()) || !LifeGoesOn()) return;
        for (ecs::Entity entity : _points) {
            // A copy, so that filling in empty participants leaves the posted event as it was.
            TriggerData point = entity.At<TriggerPoint::Event::PointReached>();
            if (!point.Participants) point.Participants.emplace();
            ScheduleDelayed(point);
        }
        if (!_finished.Empty())
            for (ecs::Entity trigger : _triggers) ScheduleDelayed(trigger.At<Trigger::Entity::Trigger>());
        // Asked once before the loop, so with two active triggers each of them may still add a
        // scene.
        if (_undelayed.Empty())
            for (ecs::Entity trigger : _triggers) ScheduleOneUndelayed(trigger.At<Trigger::Entity::Trigger>());
    }

private:
    // Every delayed scene that fits gets its own instance. Delayed is put on at once, since
    // ManagementSystem would take an instance without it for one that may start right away.
    void ScheduleDelayed(TriggerData& trigger) {
        for (const auto& configuration : ConfigurationSet::GetByTrigger())
            if (configuration->IsDelayed() && !IsScheduled(*configuration) && configuration->CanTriggered(trigger))
                Create(*configuration, trigger).Put(configuration->CreateDelayedComponent());
    }

    // At most one scene for a trigger: the first that fits, so the order of the configurations
    // decides.
    void ScheduleOneUndelayed(TriggerData& trigger) {
        for (const auto& configuration : ConfigurationSet::GetByTrigger())
            if (!configuration->IsDelayed() && !IsScheduled(*configuration) && configuration->CanTriggered(trigger)) {
                Create(*configuration, trigger);
                return;
            }
    }

    /// Limits count starts, so two triggers of one frame would both pass them.
    bool IsScheduled(const Configuration& configuration) const {
        // Waiting and running instances both count, so a scene that waits three years is not
        // scheduled a second time meanwhile.
        for (ecs::Entity entity : _instances)
            if (InstanceOf(entity).ConfigurationId() == configuration.ConfigurationId) return true;
        return false;
    }

    ecs::Entity Create(const Configuration& configuration, const TriggerData& trigger) {
        return Home().Post(configuration.CreateInteractivityComponent(BaseObject::NewId(), trigger));
    }
};
REGISTER_SYSTEM_AS(InstanceCreationSystem, "CreationSystem");

/// Starts one instance at a time, and none under a popup. Those that never waited go first.
class ManagementSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Entity::Interactivity, Entity::Active>> _active{this};
    ecs::Filter<ecs::Inc<Entity::Interactivity>, ecs::Exc<Entity::Active, Entity::Delayed>> _undelayed{this};
    // Delayed stays on after the start, so a running scene has to be kept out by Active.
    ecs::Filter<ecs::Inc<Entity::Interactivity, Entity::Delayed>, ecs::Exc<Entity::Active>> _delayed{this};

public:
    void Run() override {
        if (_active.Count() > 1) throw std::logic_error("More than one active process.");
        if (!_active.Empty()) return;
        // A candidate that can't start now keeps its entity and is looked for again in the next
        // run.
        ecs::Entity next = Candidate();
        if (next && !PopupViewManager::Instance().HasOpened() && LifeGoesOn()) Start(next);
    }

private:
    // Among the delayed ones, the first whose years and arrivals have all run out is taken. An
    // empty entity means that nobody is ready.
    ecs::Entity Candidate() const {
        if (!_undelayed.Empty()) return _undelayed.First();
        for (ecs::Entity entity : _delayed)
            if (entity.At<Entity::Delayed>().StartPointReached()) return entity;
        return {};
    }

    void Start(ecs::Entity entity) {
        Instance& instance = InstanceOf(entity);
        // Marked before the first step is requested, because NextStepSystem matches a FinishStep
        // against active instances only.
        entity.Put(Entity::Active{});
        if (auto request = instance.NextStep())
            request->MoveTo(Home().Create());
        else
            entity.Put(Entity::Finish{false});
        // Posted even when there was no first step. LimitSystem then counts the start and takes it
        // back for the failed end, so the count for the life goes from 0 to 1 and back to 0.
        Home().Post(Interactivity::Event::Activated{instance.ConfigurationId(), instance.UniqInstanceId(),
                                                    entity.Has<Entity::Delayed>()});
    }
};
REGISTER_SYSTEM(ManagementSystem);

// Such a step is over as soon as it is asked for, and always well, so a scene that ends with one
// counts as a success.
class EmptyStepSystem : public ecs::System {
    ecs::Filter<ecs::Inc<InteractivityStep::Request::StartEmpty>> _requests{this};

public:
    void Run() override {
        for (ecs::Entity request : _requests)
            Home().Post(FinishStep{true, request.At<InteractivityStep::Request::StartEmpty>().UniqInteractivityId});
    }
};
REGISTER_SYSTEM(EmptyStepSystem);

/// After a step comes the next one. The last one says whether the whole went well.
class NextStepSystem : public ecs::System {
    ecs::Filter<ecs::Inc<FinishStep>> _requests{this};
    ecs::Filter<ecs::Inc<Entity::Interactivity, Entity::Active>> _active{this};

public:
    void Run() override {
        // A step may end as it starts; its request would be removed before the next run.
        while (ecs::Entity request = _requests.First()) {
            // Copied, because the component is removed on the next line. Without that removal
            // `First` would find the same request again and the loop would not end.
            FinishStep finish = request.At<FinishStep>();
            request.Remove<FinishStep>();
            // A request whose id belongs to no active instance is dropped here.
            for (ecs::Entity entity : _active)
                if (InstanceOf(entity).UniqInstanceId() == finish.UniqInteractivityId) MoveOn(entity, finish.Success);
        }
    }

private:
    // A failed step does not stop the scene. When the steps report false and then true, it ends
    // with Finish{true}.
    void MoveOn(ecs::Entity entity, bool success) {
        if (auto request = InstanceOf(entity).NextStep())
            request->MoveTo(Home().Create());
        else
            entity.Put(Entity::Finish{success});
    }
};
REGISTER_SYSTEM(NextStepSystem);

class FinishSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Entity::Interactivity, Entity::Active, Entity::Finish>> _finishing{this};

public:
    void Run() override {
        for (ecs::Entity entity : _finishing) {
            // Holds on to the instance past the end of its entity, for the event that carries it.
            auto instance = entity.At<Entity::Interactivity>().Instance;
            instance->End(Home());
            Home().Post(Interactivity::Event::Finished{instance->ConfigurationId(), instance->UniqInstanceId(),
                                                       entity.Has<Entity::Delayed>(),
                                                       entity.At<Entity::Finish>().Success, instance});
            // Last, since the event is built from the Delayed and Finish parts of this entity.
            entity.Destroy();
        }
    }
};
REGISTER_SYSTEM(FinishSystem);

} // namespace
} // namespace TriggeredInteractivity
