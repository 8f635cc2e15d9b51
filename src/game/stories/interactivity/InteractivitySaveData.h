#pragma once

#include "game/model/InteractivityUsage.h"
#include "game/save/StateHolder.h"
#include "game/stories/interactivity/InteractivityComponents.h"

/// Scenes that run or wait, the triggers that are not served yet, and what the life has used up.
namespace Save {

struct TriggerSave {
    FIELDS(TriggerSave, _isActive, _payload, _characterId, _npcIds, _participants)
    bool _isActive = false;
    std::string _payload; ///< JSON that names its types
    std::string _characterId;
    std::vector<std::string> _npcIds;
    std::vector<Participants> _participants;

    /// None for a trigger that is not kept.
    static std::optional<TriggerSave> CreateFrom(ecs::Entity triggerEntity);
    /// False when its character is gone. Throws a `json::Error` when it can't be read.
    bool TryRestoreEntity(ecs::Entity triggerEntity) const;
};
struct TriggerSaveData : SaveRecord<TriggerSaveData> {
    FIELDS(TriggerSaveData, Triggers)
    std::vector<TriggerSave> Triggers;
};

struct InteractivitySave {
    FIELDS(InteractivitySave, _instance, _isActive, _isDelayed, _delayedComponent)
    std::string _instance; ///< JSON that names its types
    bool _isActive = false, _isDelayed = false;
    Interactivity::Entity::Delayed _delayedComponent;

    static InteractivitySave CreateFrom(ecs::Entity interactivityEntity);
    /// Throws a `json::Error` when it can't be read.
    void RestoreEntity(ecs::Entity interactivityEntity) const;
};
struct InteractivitySaveData : SaveRecord<InteractivitySaveData> {
    FIELDS(InteractivitySaveData, Interactivities)
    std::vector<InteractivitySave> Interactivities;
};

struct InteractivityUsageSaveData : SaveRecord<InteractivityUsageSaveData> {
    FIELDS(InteractivityUsageSaveData, InteractivityUsageTracking)
    std::vector<UsageTracking> InteractivityUsageTracking;

    Components::LifeStateComponent ToLifeState() const;
};

} // namespace Save

namespace Components {

/// Records of a loaded life that wait for the main screen. Until then every save writes them as they are.
template<class Record> struct KeptRecords { std::vector<Record> Records; };

} // namespace Components
