/*
 * Creates the world entity, for a loaded save or for a new life, and ends the world before a new
 * one. Load turns a usable save into a world marked WorldLoaded; a request or an ended life leads
 * to Begin, which resets the date and the tracker, announces and destroys the old world and
 * creates one marked NewWorldCreated. A second system destroys whatever entities carry
 * ToDestroyRequest.
 */
#include "engine/ecs/Catalog.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveEvents.h"
#include "game/stories/interactivity/InteractivitySaveData.h"
#include "game/ui/ScreenEvents.h"

using namespace Components;

REGISTER_ONE_FRAME(WorldLoaded);
REGISTER_ONE_FRAME(WorldDestroyed);
REGISTER_ONE_FRAME(DynastyStarted);

namespace {

/// Begins and ends worlds. All other creation systems follow its events.
class WorldCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<NewWorldRequest>> _requests{this};
    ecs::Filter<ecs::Inc<WorldComponent>> _worlds{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _created{this};
    ecs::Filter<ecs::Inc<CharacterComponent, ToDestroyRequest>> _endedLives{this};
    ecs::Filter<ecs::Inc<LifeStateComponent>> _lifeStates{this};
    ecs::Service<WorldDateModule> _date{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        // This mark is taken off by hand, so it lasts from one run of this system to the next.
        for (ecs::Entity world : _created) world.Remove<NewWorldCreated>();
        Load();
        bool isWanted = Destroy(_requests);
        // With |= the second sweep runs even if the first found something; || would skip it and
        // leave the ended life in place. However many triggers there are, one world begins.
        isWanted |= Destroy(_endedLives);
        if (isWanted) Begin();
    }

private:
    template<class Filter> static bool Destroy(const Filter& filter) {
        bool any = false;
        for (ecs::Entity entity : filter) {
            entity.Destroy();
            any = true;
        }
        return any;
    }

    // Event is the mark that tells a loaded world from a new one; it must be constructible from
    // the world's id.
    template<class Event> void Create() {
        std::string id = BaseObject::NewId();
        ecs::Entity world = Home().Post(WorldComponent{id});
        world.Put(Event{id});
        world.Put(GenerateAssetsRequest{});
        Home().Post(UpdateCurrentScreen{});
    }

    void Load() {
        for (ecs::Entity event : _loaded) {
            auto* saved = event.At<SaveDataLoaded>().Get<Save::CharacterSaveData>();
            // A save without a character, or with an empty character id, makes no world.
            if (!saved || saved->Character.Id.empty()) continue;
            auto* usage = event.At<SaveDataLoaded>().Get<Save::InteractivityUsageSaveData>();
            Home().Post(usage ? usage->ToLifeState() : LifeStateComponent{});
            Create<WorldLoaded>();
        }
    }

    void Begin() {
        _date->Reset();
        _tracker->Reset();
        for (ecs::Entity world : _worlds) {
            // The event gets an entity of its own and a copy of the id, so it remains after the
            // world's entity is destroyed.
            Home().Post(WorldDestroyed{world.At<WorldComponent>().Id});
            world.Destroy();
        }
        // Old life states go before the new one is posted, so the sweep cannot catch the new one.
        Destroy(_lifeStates);
        Home().Post(LifeStateComponent{});
        Create<NewWorldCreated>();
    }
};
REGISTER_SYSTEM(WorldCreationSystem);

/// Whatever is still marked goes.
class DefaultDestroySystem : public ecs::System {
    ecs::Filter<ecs::Inc<ToDestroyRequest>> _marked{this};

public:
    void Run() override {
        for (ecs::Entity entity : _marked) entity.Destroy();
    }
};
REGISTER_SYSTEM(DefaultDestroySystem);

} // namespace
