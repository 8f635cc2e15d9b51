/*
 * Turns triggers, scenes and usage counts into save records, and records back into components. The
 * setters write the records still kept from a loaded life first and then add what is in the world
 * now. Restoring a scene only reads it and puts its marks back; `Instance::TryRestore` is what
 * fits its steps to the configuration.
 */
#include "game/stories/interactivity/InteractivitySaveData.h"

#include "engine/Log.h"
#include "game/save/SaveCatalog.h"
#include "game/stories/interactivity/Instance.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

/// Empty for a trigger that can be saved.
std::string WhyUnsaved(const Trigger::Entity::Trigger& trigger) {
    // CreateFrom dereferences the participants and the character without a check of its own, so it
    // relies on these.
    if (!trigger.Participants) return "Participants is null";
    if (!trigger.Payload) return "Payload is null";
    const auto* character = trigger.Character.TryGet<CharacterComponent>();
    return character && character->Character ? "" : "Invalid CharacterComponent.";
}

} // namespace

namespace Save {

std::optional<TriggerSave> TriggerSave::CreateFrom(ecs::Entity triggerEntity) {
    const auto& trigger = triggerEntity.At<Trigger::Entity::Trigger>();
    if (std::string why = WhyUnsaved(trigger); !why.empty()) {
        engine::LogInfo(why);
        return std::nullopt;
    }
    TriggerSave save;
    save._isActive = triggerEntity.Has<Trigger::Entity::Active>();
    // Written as a pointer and read back as one in TryRestoreEntity; the two have to stay alike.
    save._payload = json::Write(trigger.Payload);
    save._characterId = trigger.Character.At<CharacterComponent>().Character->Id;
    save._npcIds = trigger.NpcIds();
    // Kept in a local, because the optional it is taken from is a temporary that ends with this
    // line.
    const ParticipantsIds participants = *trigger.ParticipantsIds();
    for (const auto& [type, ids] : participants) save._participants.push_back({type, ids});
    return save;
}

bool TriggerSave::TryRestoreEntity(ecs::Entity triggerEntity) const {
    const Vitora::Model& model = Vitora::Model::Instance();
    ecs::Entity character;
    // The entity is still untouched when this fails or when the payload throws; components are put
    // on only after both are there.
    if (!model.TryGetCharacterEntity(_characterId, character)) return false;
    auto payload = json::Read<std::shared_ptr<TriggerPayload>>(_payload, json::Form::Saved, "a trigger");
    if (!payload) throw json::Error("a trigger has no payload");
    triggerEntity.Put(Trigger::Entity::Trigger{
        {character, model.GetNpcEntities(_npcIds), model.GetParticipantEntities(_participants), std::move(payload)}});
    if (_isActive) triggerEntity.Put(Trigger::Entity::Active{});
    return true;
}

InteractivitySave InteractivitySave::CreateFrom(ecs::Entity interactivityEntity) {
    InteractivitySave save;
    // Here the object is written and not the pointer, since RestoreEntity reads into an instance
    // that it has already made.
    save._instance = json::Write(*interactivityEntity.At<Interactivity::Entity::Interactivity>().Instance);
    save._isActive = interactivityEntity.Has<Interactivity::Entity::Active>();
    if (const auto* delayed = interactivityEntity.TryGet<Interactivity::Entity::Delayed>()) {
        save._isDelayed = true;
        // Copied as it stands, so the years and arrivals left are saved, not the ones it began
        // with.
        save._delayedComponent = *delayed;
    }
    return save;
}

void InteractivitySave::RestoreEntity(ecs::Entity interactivityEntity) const {
    auto instance = std::make_shared<TriggeredInteractivity::Instance>();
    json::Read(_instance, *instance, json::Form::Saved, "a scene");
    interactivityEntity.Put(Interactivity::Entity::Interactivity{std::move(instance)});
    // Without this mark ManagementSystem would take a running scene for one that waits, and
    // starting it would move it on by a step.
    if (_isActive) interactivityEntity.Put(Interactivity::Entity::Active{});
    // Without its delay a waiting scene would count as undelayed and go first.
    if (_isDelayed) interactivityEntity.Put(_delayedComponent);
}

// Each record is copied into an object of its own, so the life's counts change apart from the
// save. If an id came twice, the later record would win.
LifeStateComponent InteractivityUsageSaveData::ToLifeState() const {
    LifeStateComponent state;
    for (const UsageTracking& usage : InteractivityUsageTracking)
        state.InteractivityUsageTracking[usage.ConfigurationId] = std::make_shared<UsageTracking>(usage);
    return state;
}

} // namespace Save

namespace {

class SetSaveDataInteractivity : public SaveSetter<Save::InteractivitySaveData> {
    using Kept = KeptRecords<Save::InteractivitySave>;
    ecs::Filter<ecs::Inc<Kept>> _kept{this};
    ecs::Filter<ecs::Inc<Interactivity::Entity::Interactivity>> _instances{this};

    void Fill(Save::InteractivitySaveData& record) override {
        // The assignment replaces the whole list, so it has to come before the loop that appends.
        for (ecs::Entity kept : _kept) record.Interactivities = kept.At<Kept>().Records;
        for (ecs::Entity entity : _instances)
            record.Interactivities.push_back(Save::InteractivitySave::CreateFrom(entity));
    }
};
REGISTER_SAVE_SETTER(SetSaveDataInteractivity);

class SetSaveDataTrigger : public SaveSetter<Save::TriggerSaveData> {
    using Kept = KeptRecords<Save::TriggerSave>;
    ecs::Filter<ecs::Inc<Kept>> _kept{this};
    ecs::Filter<ecs::Inc<Trigger::Entity::Trigger>> _triggers{this};

    void Fill(Save::TriggerSaveData& record) override {
        for (ecs::Entity kept : _kept) record.Triggers = kept.At<Kept>().Records;
        // Triggers that can't be saved are passed over and the rest are still written.
        for (ecs::Entity entity : _triggers)
            if (auto save = Save::TriggerSave::CreateFrom(entity)) record.Triggers.push_back(std::move(*save));
    }
};
REGISTER_SAVE_SETTER(SetSaveDataTrigger);

class SetSaveDataInteractivityUsage : public SaveSetter<Save::InteractivityUsageSaveData> {
    ecs::Filter<ecs::Inc<LifeStateComponent>> _lifeStates{this};

    void Fill(Save::InteractivityUsageSaveData& record) override {
        // Without a life the list gets nothing. With several life states only the last one is
        // written.
        if (_lifeStates.Empty()) return;
        for (const auto& [id, usage] : _lifeStates.Last().At<LifeStateComponent>().InteractivityUsageTracking)
            record.InteractivityUsageTracking.push_back(*usage);
    }
};
REGISTER_SAVE_SETTER(SetSaveDataInteractivityUsage);

} // namespace
