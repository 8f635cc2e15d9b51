/*
 * Connects a scene written as a MiniEvent with the triggers that set it off and the steps that
 * show it. When a trigger is weighed, the data is wrapped in a Trigger, on which the scene's odds
 * and condition are worked out. When the scene is built, GetSteps makes one question step, hangs
 * the inner questions below it and adds a story that was chosen earlier. A required dog is picked
 * when the first step is about to start, and its id is kept in the instance so that later
 * callbacks find the same one.
 */
#include "game/stories/minievents/MiniEvent.h"

#include "game/model/animals/DogComponents.h"
#include "game/pets/Dogs.h"
#include "game/ui/facade/Model.h"

#include <algorithm>

using namespace Components;

namespace MiniEvents {

namespace {

/// The place of who is gone stays, empty.
std::vector<std::shared_ptr<Npc>> NpcsOf(const std::vector<ecs::Entity>& entities) {
    std::vector<std::shared_ptr<Npc>> npcs;
    for (ecs::Entity entity : entities)
        npcs.push_back(entity.Has<NpcComponent>() ? entity.At<NpcComponent>().Npc : nullptr);
    return npcs;
}

} // namespace

// The base class reads CharacterComponent from the entity, so callers check for it first. The data
// is held by reference: SendNpcsAway changes the caller's data and not a copy.
Trigger::Trigger(TriggeredInteractivity::TriggerData& data, const MiniEvent& asking)
    : Cast(data.Character, NpcsOf(data.NpcParticipants)), _data(data), _asking(asking) {}

// The cast gives null for a missing payload or one of another kind, and the answer is then false.
bool Trigger::IsAfter(std::initializer_list<CommunicationType> types) const {
    const auto* talk = dynamic_cast<const CommunicationResultTrigger::Payload*>(_data.Payload.get());
    return talk && std::ranges::count(types, talk->CommunicationType);
}

bool Trigger::IsAfter(DogCommunicationType type) const {
    const auto* done = dynamic_cast<const DogCommunicationResultTrigger::Payload*>(_data.Payload.get());
    return done && done->CommunicationType == type;
}

bool Trigger::HasRequiredDog() const {
    if (Me().AnimalsIds.empty() || !_data.Participants) return false;
    auto dogs = _data.Participants->find(ParticipantsType::Dogs);
    return dogs != _data.Participants->end() && _asking.GetRequireDog(dogs->second);
}

bool Trigger::OwnsRequiredDog() const {
    return _asking.GetRequireDog(Vitora::Model::Instance().GetCharacterDogsEntities()).Alive();
}

// Without a character the odds are 0 and the function of the scene is not called.
float MiniEvent::ChanceFor(TriggeredInteractivity::TriggerData& data, const Odds& chance) const {
    if (!data.Character.Has<CharacterComponent>()) return 0;
    Trigger trigger(data, *this);
    return chance(trigger);
}

bool MiniEvent::Holds(TriggeredInteractivity::TriggerData& data, const Condition& condition) const {
    if (!data.Character.Has<CharacterComponent>()) return false;
    Trigger trigger(data, *this);
    // A scene without a condition is always let through here.
    return !condition || condition(trigger);
}

void MiniEvent::RequireDog(std::function<bool(const Dog&)> rule) {
    // The rule reads DogComponent unchecked and relies on GetRequireDog, which tests for it before
    // calling.
    _dogRule = [rule](ecs::Entity dog) { return !dog.Has<StolenDogComponent>() && rule(*dog.At<DogComponent>().Dog); };
}

void MiniEvent::RequireStolenDog() {
    _dogRule = [](ecs::Entity dog) { return dog.Has<StolenDogComponent>(); };
}

// Order decides: the first living dog that passes the rule is taken. A rule must have been set by
// RequireDog or RequireStolenDog, since calling an empty std::function throws.
ecs::Entity MiniEvent::GetRequireDog(const std::vector<ecs::Entity>& dogs) const {
    for (ecs::Entity dog : dogs)
        if (dog.Has<DogComponent>() && !dog.Has<DeadAnimalComponent>() && _dogRule(dog)) return dog;
    return {};
}

bool MiniEvent::ChooseDog(TriggeredInteractivity::Instance& instance) const {
    ecs::Entity dog = GetRequireDog(Vitora::Model::Instance().GetCharacterDogsEntities());
    if (dog) instance.SetOnlyDog(dog.At<DogComponent>().Dog->Id);
    return dog.Alive();
}

Scene MiniEvent::SceneOf(AutoActivity::Configuration& step) const {
    Scene scene(step);
    // The dog is attached only if the scene has a rule. Dogs that merely took part in the trigger
    // leave HasDog false, which also matters for how Outcome::Change applies a loss.
    if (auto dogs = step.Interactivity().TryGetDogParticipants(); dogs && _dogRule) scene._dog = dogs->front();
    return scene;
}

std::shared_ptr<AutoActivity::Configuration> MiniEvent::Question(TriggeredInteractivity::Instance& instance,
                                                                 std::string stepId, Scene::Action ask) const {
    auto question = std::make_shared<AutoActivity::Configuration>(instance, std::move(stepId));
    // Each callback builds its Scene anew from the step, so it sees the participants as they are
    // then. The callbacks hold the address of this MiniEvent, which has to outlive the steps.
    question->SetLastingCondition([this](AutoActivity::Configuration& step) {
        Scene scene = SceneOf(step);
        return (!_dogRule || scene.HasDog()) && StillFits(scene);
    });
    question->OnStart([this, ask](AutoActivity::Configuration& step, AutoActivity::StartPopupModel& popup) {
        Scene scene = SceneOf(step);
        scene._question = &popup;
        // The dog's picture is set before ask runs, so that ask can still replace it.
        if (scene.HasDog()) scene.Picture(Dogs::PictureOf(scene.Dog()));
        ask(scene);
    });
    return question;
}

TriggeredInteractivity::Steps MiniEvent::GetSteps(TriggeredInteractivity::Instance& interactivity) const {
    TriggeredInteractivity::Steps steps;
    auto& first = steps.AddStepConfiguration(Question(interactivity, ConfigurationId, [this](Scene& s) { Ask(s); }));
    first.SetStartCondition([this](AutoActivity::Configuration& step) {
        // The dog has to be chosen before SceneOf, which takes it from the participants of the
        // instance.
        if (_dogRule && !ChooseDog(step.Interactivity())) return false;
        Scene scene = SceneOf(step);
        return CanStart(scene);
    });
    // The order of the InnerStep calls gives the numbers: the first one is 0 for ChoiceThenStep.
    for (const auto& [id, ask] : _innerSteps) first.AddConfiguration(Question(interactivity, id, ask));
    // Steps built again for an instance with a noted story contain it again, and so keep the
    // number of steps that Steps::TryRestore compares.
    Scene::AddChosenStory(interactivity, steps);
    return steps;
}

} // namespace MiniEvents
