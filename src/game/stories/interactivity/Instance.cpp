/*
 * Carries one run of a scene through its steps, looks up who takes part in it, and fits it to its
 * configuration again after a load. Participants are held as ids and looked up in the model at
 * each call, so an answer can change when somebody leaves the world. The position is a path of
 * indices: NextStep moves it, and the step found there supplies the request that starts it.
 */
#include "game/stories/interactivity/Instance.h"

#include "game/core/VariableStorage.h"
#include "game/model/animals/DogComponents.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupExtensions.h"

#include <algorithm>

namespace TriggeredInteractivity {

namespace {

// The callers compare how many entities were found with how many ids they asked for, so a repeated
// id must count once: {a, b, a} becomes {a, b}.
std::vector<std::string> Distinct(const std::vector<std::string>& ids) {
    std::vector<std::string> distinct;
    for (const std::string& id : ids)
        if (std::ranges::find(distinct, id) == distinct.end()) distinct.push_back(id);
    return distinct;
}

// Null when there are no ids at all or none of this kind; a kind with nobody in it gives a pointer
// to an empty list. The pointer leads into `ids` and is good only while that stays unchanged.
const std::vector<std::string>* EntryOf(const std::optional<ParticipantsIds>& ids, ParticipantsType type) {
    return ids && ids->contains(type) ? &ids->at(type) : nullptr;
}

} // namespace

// The payload must not be null. `_triggerPayload` has to stay declared before `_variableStorage`,
// which is read through the member because the argument has been moved from by then.
Instance::Instance(std::string uniqId, std::string configurationId, std::string characterId,
                   std::vector<std::string> npcIds, std::optional<::ParticipantsIds> participantsIds,
                   std::shared_ptr<TriggerPayload> triggerPayload)
    : _uniqInstanceId(std::move(uniqId)),
      _configurationId(std::move(configurationId)),
      _characterId(std::move(characterId)),
      _npcIds(std::move(npcIds)),
      _participantsIds(std::move(participantsIds)),
      _triggerPayload(std::move(triggerPayload)),
      _variableStorage(_triggerPayload->VariableStorage) {
    if (!_variableStorage) _variableStorage = std::make_shared<::VariableStorage>();
    const Configuration* configuration = ConfigurationSet::GetById(_configurationId);
    if (!configuration) throw std::logic_error("no scene is called " + _configurationId);
    // Comes last because the configuration is handed this instance, which by now has its ids and
    // its storage.
    _steps = configuration->GetSteps(*this);
}

const std::string& Instance::QueueId() {
    if (_queueId.empty()) _queueId = BaseObject::NewId();
    return _queueId;
}

ecs::Entity Instance::TryGetCharacterEntity() const {
    ecs::Entity entity;
    Vitora::Model::Instance().TryGetCharacterEntity(_characterId, entity);
    return entity;
}

std::shared_ptr<Character> Instance::TryGetCharacter() const {
    ecs::Entity entity = TryGetCharacterEntity();
    return entity ? entity.At<Components::CharacterComponent>().Character : nullptr;
}

// An empty list means that nobody is needed, none means that somebody is missing. With ids {a, b}
// and only a found, 1 < 2 gives none.
std::optional<std::vector<std::shared_ptr<Npc>>> Instance::TryGetAllNpcParticipants() const {
    std::vector<std::shared_ptr<Npc>> npcs;
    if (const auto* entry = EntryOf(_participantsIds, ParticipantsType::Npcs); entry && entry->empty()) return npcs;
    std::vector<std::string> ids = Distinct(_npcIds);
    for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities(ids))
        npcs.push_back(entity.At<Components::NpcComponent>().Npc);
    return npcs.size() < ids.size() ? std::nullopt : std::optional(npcs);
}

// Unlike the Npcs, an absent or empty entry gives none here, so a list that is returned holds at
// least one dog.
std::optional<std::vector<std::shared_ptr<Dog>>> Instance::TryGetDogParticipants() const {
    const auto* entry = EntryOf(_participantsIds, ParticipantsType::Dogs);
    if (!entry || entry->empty()) return std::nullopt;
    std::vector<std::string> ids = Distinct(*entry);
    std::vector<std::shared_ptr<Dog>> dogs;
    for (ecs::Entity entity : Vitora::Model::Instance().GetDogsEntities(ids))
        dogs.push_back(entity.At<Components::DogComponent>().Dog);
    return dogs.size() < ids.size() ? std::nullopt : std::optional(dogs);
}

void Instance::SetOnlyDog(std::string dogId) {
    if (!_participantsIds) _participantsIds.emplace();
    (*_participantsIds)[ParticipantsType::Dogs] = {std::move(dogId)};
}

// The path goes from empty to {0}. If the step then sets inner step 2, the next move gives {0, 2}
// and resets the index to -1, so the move after that drops the inner part and gives {1}.
std::shared_ptr<ComponentWrapper> Instance::NextStep() {
    if (_currentStep.empty())
        _currentStep = {0};
    else if (_nextInnerStep < 0)
        _currentStep = {_currentStep.front() + 1};
    else
        _currentStep.push_back(std::exchange(_nextInnerStep, -1));
    StepConfiguration* step = _steps.TryFindStepConfiguration(_currentStep);
    return step ? step->GetStartComponent(*this) : nullptr;
}

bool Instance::TryRestore(ecs::World& world, bool isActive) {
    const Configuration* configuration = ConfigurationSet::GetById(_configurationId);
    if (!configuration || !_variableStorage) return false;
    _variableStorage->RestoreCollections();
    // The saved steps only lend their state to fresh ones from the configuration. `_steps` is
    // replaced after that has worked, so a failure leaves it as it was read.
    TriggeredInteractivity::Steps fresh = configuration->GetSteps(*this);
    if (!fresh.TryRestore(_steps)) return false;
    _steps = std::move(fresh);
    if (_currentStep.empty()) return !isActive; // it still waits
    StepConfiguration* step = _steps.TryFindStepConfiguration(_currentStep);
    return step && (!isActive || step->TryRestoreComponent(world));
}

void Instance::End(ecs::World& world) {
    _hasEnded = true;
    PopupExtensions::FinishQueue(world, _queueId);
}

} // namespace TriggeredInteractivity
