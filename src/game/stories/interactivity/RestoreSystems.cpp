/*
 * Carries saved triggers and running scenes from a loaded save into the world, in two stages. On a
 * load the records are copied onto an entity of their own, where they wait until a world is loaded
 * and the main screen has been visited. A short countdown later each record becomes an entity
 * again, or is dropped when it no longer fits. The template holds this timing and the clean-up at
 * a death or a change of character; the two systems below it supply how one kind is read, rebuilt
 * and removed.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/core/CommonUtils.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveEvents.h"
#include "game/stories/interactivity/Instance.h"
#include "game/stories/interactivity/InteractivitySaveData.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

namespace {

/// Brings one kind of record back into a loaded life once the player has come to its main screen, and takes all of
/// that kind out of a life that is over.
template<class Record> class RestoreSystem : public ecs::System {
    // The run that sets the countdown also takes the first step off it: 3 becomes 2 at once, 1 in
    // the next run and 0 in the one after, so the records return two runs after the conditions are
    // met.
    static constexpr int RestoreFrameDelay = 3;

    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<WorldLoaded>> _loadedWorlds{this};
    ecs::Filter<ecs::Inc<NavigationPointChanged>> _arrivals{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<KeptRecords<Record>>> _kept{this};
    bool _needRestore = false, _mainScreenFirstVisit = false;
    int _restoreFrameDelay = 0;
    std::string _characterId;

public:
    void Run() override {
        for (ecs::Entity loaded : _loaded) {
            // Records of an earlier load that still wait must go first, or RestoreAll would bring
            // back both sets.
            Forget();
            Home().Post(KeptRecords<Record>{RecordsOf(loaded.At<SaveDataLoaded>())});
        }
        FollowCharacter();
        _needRestore |= !_loadedWorlds.Empty();
        for (ecs::Entity arrival : _arrivals) {
            const auto& point = arrival.At<NavigationPointChanged>().CurrentPoint;
            _mainScreenFirstVisit |= point && point->Type == NavigationElementType::MainScreen;
        }
        // The world and the main screen may come in different frames, so both flags outlast a run.
        // The exchange is reached only once the main screen was visited, so a request made earlier
        // is not lost. The visit flag is never reset: after a later load the countdown starts as
        // soon as the world is there.
        if (_mainScreenFirstVisit && std::exchange(_needRestore, false)) _restoreFrameDelay = RestoreFrameDelay;
        if (_restoreFrameDelay > 0 && --_restoreFrameDelay == 0) RestoreAll();
    }

private:
    virtual std::vector<Record> RecordsOf(const SaveDataLoaded& loaded) const = 0;
    virtual bool TryRestore(const Record& record, ecs::Entity entity) = 0;
    virtual void DropAll() = 0;
    /// A newborn or an heir has taken the character's place.
    virtual void BeginAnotherLife() {}

    // An empty _characterId means that nobody was seen yet, so the first character is not taken
    // for another one and the waiting records survive.
    void FollowCharacter() {
        ecs::Entity character = _characters.Last();
        if (!character) return;
        const std::string& id = character.At<CharacterComponent>().Character->Id;
        bool isAnother = !_characterId.empty() && _characterId != id;
        _characterId = id;
        if (!isAnother && !character.Has<DeathProcess>()) return;
        Forget();
        DropAll();
        if (isAnother) BeginAnotherLife();
    }

    void Forget() {
        for (ecs::Entity kept : _kept) kept.Destroy();
    }

    void RestoreAll() {
        for (ecs::Entity kept : _kept)
            for (const Record& record : kept.At<KeptRecords<Record>>().Records) Restore(record);
        // Records leave whether or not they could be restored, so a dropped one is not tried
        // again.
        Forget();
    }

    // The entity has to exist before TryRestore, which fills it. A refusal and a json::Error both
    // end at Destroy, so no half-filled entity stays and the next record gets its turn.
    void Restore(const Record& record) {
        ecs::Entity entity = Home().Create();
        try {
            if (TryRestore(record, entity)) return;
        } catch (const json::Error& error) {
            CommonUtils::SendHandledError(std::string("A saved scene was dropped: ") + error.what());
        }
        entity.Destroy();
    }
};

class TriggerRestoreSystem : public RestoreSystem<Save::TriggerSave> {
    ecs::Filter<ecs::Inc<Trigger::Entity::Trigger>> _triggers{this};

    std::vector<Save::TriggerSave> RecordsOf(const SaveDataLoaded& loaded) const override {
        return loaded.Get<Save::TriggerSaveData>()->Triggers;
    }
    bool TryRestore(const Save::TriggerSave& record, ecs::Entity entity) override {
        return record.TryRestoreEntity(entity);
    }
    void DropAll() override {
        for (ecs::Entity trigger : _triggers) trigger.Destroy();
    }
};
REGISTER_SYSTEM_AS(TriggerRestoreSystem, "Trigger.Systems.RestoreSystem");

class InteractivityRestoreSystem : public RestoreSystem<Save::InteractivitySave> {
    ecs::Filter<ecs::Inc<Interactivity::Entity::Interactivity>> _instances{this};
    ecs::Filter<ecs::Inc<Interactivity::Event::Finished>> _finished{this};
    ecs::Filter<ecs::Inc<LifeStateComponent>> _lifeStates{this};

    std::vector<Save::InteractivitySave> RecordsOf(const SaveDataLoaded& loaded) const override {
        return loaded.Get<Save::InteractivitySaveData>()->Interactivities;
    }
    bool TryRestore(const Save::InteractivitySave& record, ecs::Entity entity) override {
        // This comes first because the next line reads the component that it puts on the entity.
        record.RestoreEntity(entity);
        auto& instance = *entity.At<Interactivity::Entity::Interactivity>().Instance;
        if (instance.TryRestore(Home(), record._isActive)) return true;
        engine::LogWarning("The saved scene " + instance.ConfigurationId() + " no longer fits and was dropped.");
        return false;
    }
    void DropAll() override {
        for (ecs::Entity entity : _instances) {
            entity.At<Interactivity::Entity::Interactivity>().Instance->End(Home());
            entity.Destroy();
        }
        for (ecs::Entity event : _finished) event.Destroy(); // or it would set off a scene of the next life
    }
    /// An heir lives on in the same world.
    void BeginAnotherLife() override {
        // Puts a default state over the old one while the entity itself stays.
        for (ecs::Entity life : _lifeStates) life.Put(LifeStateComponent{});
    }
};
REGISTER_SYSTEM_AS(InteractivityRestoreSystem, "Interactivity.Systems.RestoreSystem");

} // namespace
