#pragma once

#include "game/model/Participants.h"
#include "game/model/TriggerPayload.h"
#include "game/stories/interactivity/Steps.h"

class Character;
class Dog;
class Npc;

namespace TriggeredInteractivity {

/// One run of a scene: who takes part, its steps, and where it stands in them. Always made with `make_shared`.
class Instance : public std::enable_shared_from_this<Instance> {
    FIELDS(Instance, _nextInnerStep, _uniqInstanceId, _configurationId, _characterId, _currentStep, _npcIds,
           _participantsIds, _triggerPayload, _variableStorage, _steps)
public:
    /// For one that is read from a save.
    Instance() = default;
    Instance(std::string uniqId, std::string configurationId, std::string characterId, std::vector<std::string> npcIds,
             std::optional<::ParticipantsIds> participantsIds, std::shared_ptr<TriggerPayload> triggerPayload);
    Instance(const Instance&) = delete;
    Instance& operator=(const Instance&) = delete;

    TriggeredInteractivity::Steps& Steps() { return _steps; }
    const std::string& UniqInstanceId() const { return _uniqInstanceId; }
    const std::string& ConfigurationId() const { return _configurationId; }
    const std::string& CharacterId() const { return _characterId; }
    const std::vector<std::string>& NpcIds() const { return _npcIds; }
    /// None after an activity or a talk.
    const std::optional<::ParticipantsIds>& ParticipantsIds() const { return _participantsIds; }
    const std::shared_ptr<::VariableStorage>& VariableStorage() const { return _variableStorage; }
    /// Of the queue that all its popups go through.
    const std::string& QueueId();

    // ---- who takes part; none when somebody has left the world
    ecs::Entity TryGetCharacterEntity() const;
    std::shared_ptr<Character> TryGetCharacter() const;
    std::optional<std::vector<std::shared_ptr<Npc>>> TryGetAllNpcParticipants() const;
    /// Also none when no dog takes part.
    std::optional<std::vector<std::shared_ptr<Dog>>> TryGetDogParticipants() const;
    void AddNpcId(std::string npcId) { _npcIds.push_back(std::move(npcId)); }
    /// For a scene that is told whoever of them may have died since it was set off.
    void ForgetNpcs() { _npcIds.clear(); }
    /// From now on no other dog takes part.
    void SetOnlyDog(std::string dogId);

    /// Moves on, and answers with the request that starts the step it came to; none after the last one.
    std::shared_ptr<ComponentWrapper> NextStep();
    /// The next move leads into this inner step of the current one.
    void SetInnerStep(int index) { _nextInnerStep = index; }

    /// Makes one that was read from a save fit to go on. False when it no longer matches its configuration.
    bool TryRestore(ecs::World& world, bool isActive);

    /// It is over, or was dropped. Completes its queue, which would hold up every other popup.
    void End(ecs::World& world);
    /// What a step has left in the world is void from then on.
    bool HasEnded() const { return _hasEnded; }

private:
    std::int32_t _nextInnerStep = -1;
    std::string _uniqInstanceId, _configurationId, _characterId;
    std::vector<std::int32_t> _currentStep; // empty until it starts
    std::vector<std::string> _npcIds;
    std::optional<::ParticipantsIds> _participantsIds;
    std::shared_ptr<TriggerPayload> _triggerPayload;
    std::shared_ptr<::VariableStorage> _variableStorage;
    TriggeredInteractivity::Steps _steps;
    std::string _queueId;
    bool _hasEnded = false;
};

} // namespace TriggeredInteractivity
