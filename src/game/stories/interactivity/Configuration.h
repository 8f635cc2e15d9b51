#pragma once

#include "game/stories/interactivity/InteractivityComponents.h"
#include "game/stories/interactivity/Limits.h"
#include "game/stories/interactivity/Steps.h"

#include <functional>
#include <typeindex>

namespace TriggeredInteractivity {

class ITriggerHandler {
public:
    virtual ~ITriggerHandler() = default;
    /// Gets the trigger itself: what it changes is changed for everybody who is asked after it.
    virtual bool CanTriggered(TriggerData& trigger) const = 0;

protected:
    /// Draws anew at every call.
    static bool Passes(float chance);
};

/// Answers to payloads of exactly one class, by chance and under a condition.
template<class T> class TriggerHandler : public ITriggerHandler {
public:
    using Chance = std::function<float(TriggerData&, const T&)>;
    using Condition = std::function<bool(TriggerData&, const T&)>;

    void AddTriggerChance(Chance chance) { _chance = std::move(chance); }
    void AddTriggerCondition(Condition condition) { _condition = std::move(condition); }

    bool CanTriggered(TriggerData& trigger) const override {
        const TriggerPayload& any = *trigger.Payload;
        if (typeid(any) != typeid(T)) return false;
        const auto& payload = static_cast<const T&>(any);
        return Passes(_chance ? _chance(trigger, payload) : 0) && _condition && _condition(trigger, payload);
    }

private:
    Chance _chance = [](TriggerData&, const T&) { return 1.f; };
    Condition _condition = [](TriggerData&, const T&) { return true; };
};

/// One scene as it is written. Its constructor says what sets it off and how often; `GetSteps` says what happens. There
/// is one object for all lives, so it keeps nothing of a run.
class Configuration {
public:
    explicit Configuration(std::string configurationId);
    virtual ~Configuration() = default;

    const std::string ConfigurationId;

    /// Called for a new instance and again after a load; both times the steps must be the same.
    virtual Steps GetSteps(Instance& interactivity) const = 0;

    void AddTriggerHandler(std::shared_ptr<ITriggerHandler> triggerHandler);
    template<std::derived_from<IInteractivityLimit> T> void SetLimit(int value) {
        (_limits[typeid(T)] = std::make_unique<T>())->MaxInvocationCount = value;
    }
    template<std::derived_from<ICooldown> T> void SetCooldown(int value) {
        (_cooldowns[typeid(T)] = std::make_unique<T>())->Value = value;
    }
    /// Its instances wait so many years.
    void SetIterationDelay(int value) { _delay.IterationDelay = value; }
    /// Its instances wait until the player has come to this screen so many times.
    void SetNavigationPointVisitDelay(NavigationElementType elementType, int value);

    bool IsDelayed() const { return !_delay.StartPointReached(); }
    bool CanTriggered(TriggerData& trigger) const;
    bool CooldownFinished() const;
    bool IsLimitReached() const;
    void StartCooldowns() const;

    Interactivity::Entity::Interactivity CreateInteractivityComponent(std::string uniqInteractivityId,
                                                                      const TriggerData& trigger) const;
    Interactivity::Entity::Delayed CreateDelayedComponent() const { return _delay; }

private:
    std::vector<std::shared_ptr<ITriggerHandler>> _triggerHandlers;
    std::map<std::type_index, std::unique_ptr<IInteractivityLimit>> _limits;
    std::map<std::type_index, std::unique_ptr<ICooldown>> _cooldowns;
    Interactivity::Entity::Delayed _delay;
};

/// All scenes. Where several could start, the earlier one does.
class ConfigurationSet {
public:
    using Factory = std::shared_ptr<Configuration> (*)(std::string id);

    /// The ids of the mini-events in their order. Saves hold them, so they never change.
    static const std::vector<std::string>& MiniEventIds();
    /// Makes what is registered under these ids, and after it the steps of the scenario where that is played.
    static void Initialize(bool withScenario);
    /// Behind all others.
    static void Add(std::shared_ptr<Configuration> configuration);

    static const std::vector<std::shared_ptr<Configuration>>& GetByTrigger();
    /// None for an id that is not in the set.
    static const Configuration* GetById(const std::string& id);

    /// See REGISTER_INTERACTIVITY.
    static bool Register(const std::string& id, Factory factory);

private:
    std::vector<std::shared_ptr<Configuration>> _configurations;
};

} // namespace TriggeredInteractivity

/// `REGISTER_INTERACTIVITY(AAConfiguration00010, "AA_WRK_00010");` The class is made with that id.
#define REGISTER_INTERACTIVITY(Class, Id)                                                                              \
    [[maybe_unused]] static const bool REFLECT_JOIN(registeredInteractivity_, __COUNTER__) =                           \
        ::TriggeredInteractivity::ConfigurationSet::Register(                                                          \
            Id, [](std::string id) -> std::shared_ptr<::TriggeredInteractivity::Configuration> {                       \
                return ::engine::MakeShared<Class, ::TriggeredInteractivity::Configuration>(std::move(id));            \
            })
