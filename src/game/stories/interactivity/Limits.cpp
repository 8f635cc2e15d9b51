/*
 * Keeps the numbers that hold a scene back: its starts in the life and in the trigger queue, its
 * cooldown in years, and what a waiting instance still waits for. Three systems change them in
 * answer to events, and the methods at the end compare them with the configured limits. Counts and
 * cooldowns belong to the life and are found by configuration id, while delays sit on the entity
 * of the instance.
 */
#include "game/stories/interactivity/Limits.h"

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/model/InteractivityUsage.h"
#include "game/model/WorldDateModule.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"

#include <algorithm>

namespace TriggeredInteractivity {

namespace {

// The id is that of the configuration, so all runs of a scene share one record. Callers change the
// record through this reference.
Save::UsageTracking& UsageOf(const std::string& id) {
    return Vitora::Model::Instance().GetInteractivityUsageTracking(id);
}

// Reaches every usage record of every life state, whether or not its scene has an instance now.
template<class Change> void ChangeEveryUsage(Change change) {
    for (ecs::Entity life : Vitora::Model::Instance().GetEntities<Components::LifeStateComponent>())
        for (auto& [id, usage] : life.At<Components::LifeStateComponent>().InteractivityUsageTracking) change(*usage);
}

// Stops at zero: 2, 1, 0, 0. Years that pass after the end don't build up below it.
void CountDown(std::int32_t& left) { left = std::max(0, left - 1); }

/// Counts the starts. A run that failed is given back to the life, but not to the queue.
class LimitSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Interactivity::Event::Activated>> _activated{this};
    ecs::Filter<ecs::Inc<Interactivity::Event::Finished>> _finished{this};
    ecs::Filter<ecs::Inc<Trigger::Event::TriggerQueueFinished>> _queueFinished{this};

public:
    void Run() override {
        for (ecs::Entity entity : _activated) {
            const auto& start = entity.At<Interactivity::Event::Activated>();
            Save::Limits& limits = UsageOf(start.Id).Limits;
            ++limits.InvocationCountLife;
            // A delayed scene is not started by the queue that is being served, so it counts for
            // the life only.
            if (!start.IsDelayed) ++limits.InvocationCountTriggerQueue;
        }
        // With a limit of 1, a failed run takes the count for the life from 1 back to 0, and the
        // scene may start again. An undelayed one keeps its 1 for the queue and has to wait until
        // the queue is finished.
        for (ecs::Entity entity : _finished)
            if (const auto& end = entity.At<Interactivity::Event::Finished>(); !end.Success)
                --UsageOf(end.Id).Limits.InvocationCountLife;
        // Comes after the starts are counted, so those seen in this same run are cleared as well.
        if (!_queueFinished.Empty()) ResetTriggerQueueInvocationCounter();
    }

private:
    static void ResetTriggerQueueInvocationCounter() {
        ChangeEveryUsage([](Save::UsageTracking& usage) { usage.Limits.InvocationCountTriggerQueue = 0; });
    }
};
REGISTER_SYSTEM(LimitSystem);

/// A cooldown begins with a run that ends well, and runs down year by year.
class CooldownSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Components::NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<Interactivity::Event::Finished>> _finished{this};

public:
    void Run() override {
        // Counting down first lets a cooldown that begins in this run keep its full length: 3
        // stays 3 and does not drop to 2 at once.
        if (!_years.Empty()) DecreaseIterationCooldown();
        for (ecs::Entity entity : _finished)
            if (const auto& end = entity.At<Interactivity::Event::Finished>(); end.Success)
                ConfigurationSet::GetById(end.Id)->StartCooldowns();
    }

private:
    static void DecreaseIterationCooldown() {
        ChangeEveryUsage([](Save::UsageTracking& usage) { CountDown(usage.Cooldown.IterationCooldown); });
    }
};
REGISTER_SYSTEM(CooldownSystem);

/// Counts the years and the arrivals that instances wait for.
class DelaySystem : public ecs::System {
    using Delayed = Interactivity::Entity::Delayed;

    ecs::Filter<ecs::Inc<Components::NavigationPointChanged>> _arrivals{this};
    ecs::Filter<ecs::Inc<Components::NextWorldDateIteration>> _years{this};
    // Once a scene runs, its delay no longer changes.
    ecs::Filter<ecs::Inc<Delayed>, ecs::Exc<Interactivity::Entity::Active>> _waiting{this};

public:
    void Run() override {
        for (ecs::Entity arrival : _arrivals)
            if (const auto& point = arrival.At<Components::NavigationPointChanged>().CurrentPoint)
                DecreaseNavPointVisitDelay(point->Type);
        if (!_years.Empty()) DecreaseIterationDelay();
    }

private:
    // One arrival takes one off in each waiting instance that waits for this type, so several can
    // come closer to their start together.
    void DecreaseNavPointVisitDelay(NavigationElementType elementType) {
        for (ecs::Entity entity : _waiting) {
            auto& delays = entity.At<Delayed>().NavigationPointVisitDelay;
            auto delay = std::ranges::find(delays, elementType, &NavigationPointVisitDelay::NavigationElementType);
            // A wait that has run out stays at zero, and nothing is logged for it.
            if (delay == delays.end() || delay->Value <= 0) continue;
            engine::LogInfo("DecreaseNavPointVisitDelay (" + reflect::NameOf(elementType) + ")");
            --delay->Value;
        }
    }

    void DecreaseIterationDelay() {
        for (ecs::Entity entity : _waiting) CountDown(entity.At<Delayed>().IterationDelay);
    }
};
REGISTER_SYSTEM(DelaySystem);

} // namespace

// With a maximum of 1, a count of 0 still allows a start and a count of 1 does not.
bool InvocationLimitLife::IsReached(const std::string& interactivityId) const {
    return UsageOf(interactivityId).Limits.InvocationCountLife >= MaxInvocationCount;
}

// Only undelayed starts raise this count, and it is back at 0 after each finished queue.
bool InvocationLimitTriggerQueue::IsReached(const std::string& interactivityId) const {
    return UsageOf(interactivityId).Limits.InvocationCountTriggerQueue >= MaxInvocationCount;
}

// A cooldown of 2 is finished after two years have been counted down.
bool IterationCooldown::IsFinished(const std::string& interactivityId) const {
    return UsageOf(interactivityId).Cooldown.IterationCooldown <= 0;
}

// Replaces what is left and does not add to it: with 1 year left and a Value of 3, it becomes 3.
void IterationCooldown::ReSetup(const std::string& interactivityId) const {
    UsageOf(interactivityId).Cooldown.IterationCooldown = Value;
}

} // namespace TriggeredInteractivity
