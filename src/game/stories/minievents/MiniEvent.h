#pragma once

#include "game/model/person/PersonEvents.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/stories/minievents/Scene.h"

namespace MiniEvents {

class MiniEvent;

/// What happened, as the condition of a scene sees it.
class Trigger : public Cast {
public:
    Trigger(TriggeredInteractivity::TriggerData& data, const MiniEvent& asking);

    /// It was the end of one of these.
    bool IsAfter(std::initializer_list<CommunicationType> types) const;
    bool IsAfter(DogCommunicationType type) const;
    /// One of the dogs that took part is what the scene requires.
    bool HasRequiredDog() const;
    /// The same among all my dogs.
    bool OwnsRequiredDog() const;
    /// Nobody else is in the scene, nor in one that this trigger sets off later.
    void SendNpcsAway() { _data.NpcParticipants.clear(); }

private:
    TriggeredInteractivity::TriggerData& _data;
    const MiniEvent& _asking;
};

/// A scene with one question. Its constructor says what sets it off and how often, `CanStart` whether it still fits
/// when its turn has come, and `Ask` what is shown and what each choice does. See docs/scenes.md.
class MiniEvent : public TriggeredInteractivity::Configuration {
public:
    using Configuration::Configuration;
    TriggeredInteractivity::Steps GetSteps(TriggeredInteractivity::Instance& interactivity) const override;
    /// The first of these that it requires.
    ecs::Entity GetRequireDog(const std::vector<ecs::Entity>& dogs) const;

protected:
    using enum ParameterType;
    using enum Emotion;
    using Status = PersonalRelationshipType;
    using Condition = std::function<bool(Trigger&)>;
    using Odds = std::function<float(Trigger&)>;

    /// `Cause` is a payload, or the class of the result that makes one.
    template<class Cause> void On(Odds chance, Condition condition) {
        using Payload = decltype(PayloadOf<Cause>());
        auto handler = std::make_shared<TriggeredInteractivity::TriggerHandler<Payload>>();
        handler->AddTriggerChance([this, chance](auto& data, const Payload&) { return ChanceFor(data, chance); });
        handler->AddTriggerCondition([this, condition](auto& data, const Payload&) { return Holds(data, condition); });
        AddTriggerHandler(std::move(handler));
    }
    template<class Cause> void On(float chance, Condition condition = {}) {
        On<Cause>([chance](Trigger&) { return chance; }, std::move(condition));
    }
    void Life(int times) { SetLimit<TriggeredInteractivity::InvocationLimitLife>(times); }
    void Cooldown(int years) { SetCooldown<TriggeredInteractivity::IterationCooldown>(years); }
    void AfterYears(int years) { SetIterationDelay(years); }
    /// It waits until I next come to the main screen.
    void BackAtHome() { SetNavigationPointVisitDelay(NavigationElementType::MainScreen, 1); }
    /// It is about the first of my dogs that fits and is not stolen. Without one it ends unseen.
    void RequireDog(std::function<bool(const Dog&)> rule);
    void RequireStolenDog();

    /// What must hold until the question is read, also after a restart. A scene that may come to a prisoner says so
    /// here.
    virtual bool StillFits(const Scene& s) const { return s.IsFree(); }
    virtual bool CanStart(Scene&) const { return true; }
    virtual void Ask(Scene& scene) const = 0;
    /// A second question with words of its own, which `ChoiceThenStep(0)` leads to.
    void InnerStep(std::string stepId, Scene::Action ask) {
        _innerSteps.emplace_back(std::move(stepId), std::move(ask));
    }

private:
    template<class Cause> static auto PayloadOf() {
        if constexpr (std::derived_from<Cause, TriggerPayload>)
            return Cause();
        else
            return typename Cause::Payload();
    }
    float ChanceFor(TriggeredInteractivity::TriggerData& data, const Odds& chance) const;
    bool Holds(TriggeredInteractivity::TriggerData& data, const Condition& condition) const;
    std::shared_ptr<AutoActivity::Configuration> Question(TriggeredInteractivity::Instance& instance,
                                                          std::string stepId, Scene::Action ask) const;
    bool ChooseDog(TriggeredInteractivity::Instance& instance) const;
    Scene SceneOf(AutoActivity::Configuration& step) const;

    std::function<bool(ecs::Entity)> _dogRule;
    std::vector<std::pair<std::string, Scene::Action>> _innerSteps;
};

} // namespace MiniEvents
