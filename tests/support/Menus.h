/*
 * Sets up the navigation between screens without the rest of the game. Menus loads a bare scene,
 * posts one block for each navigation set of the settings, and fills a pipeline with the
 * navigation systems and the shared model. Tests register an Entry through Serve, post events to
 * the world and look at the outcome with All. The constructor neither initializes nor runs the
 * pipeline.
 */
#pragma once

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ScreenManager.h"

/// A scene that holds nothing but screens.
class MenusScene : public ui::View {
public:
    ui::Element Screens{this, "screens"};
    MenusScene() { Screens.Tag = "ScreenParent"; }
};
REGISTER_SCENE(MenusScene, "Menus");

/// Serves some types of entries, as its switches say.
struct Entry : INavigationElement {
    // The switches are plain fields, so a test can flip them between two taps; each holds for all
    // types served.
    explicit Entry(std::set<NavigationElementType> types) : Served(std::move(types)) {}
    std::set<NavigationElementType> Served;
    bool Shown = true, Enabled = true, Opens = true, Bare = false;
    std::set<NavigationElementType> Types() override { return Served; }
    bool IsEnable(NavigationElementType) override { return Enabled; }
    bool CanDisplay(NavigationElementType) override { return Shown; }
    bool OnClick(NavigationElementType) override { return Opens; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return Bare; }
};

/// A world with menus and no life in it: what it takes to open a list and tap through it.
struct Menus {
    // Declared first, so it is there before the other members are built and goes after them.
    engine::Runtime Fresh;
    ecs::World World;
    ecs::Group Pipeline{World};
    NavigationUtils::Blocks Blocks{World};
    Vitora::Model& Model = Vitora::Model::Instance();

    Menus() {
        using namespace Components;
        engine::Single<engine::Log>().ToConsole = false;
        engine::Single<ui::Stage>().Load("Menus");
        for (const NavigationSet& set : SettingsProvider::Get<NavigationSettings>().Sets)
            World.Post(BlockComponent{std::make_shared<NavigationBlock>(set.BlockType, set.RootElementType, set.Set)});
        for (const char* system : {"NavigationTransition", "NavigationEventHandlerSystem"}) Add(system);
        // Placed behind the two systems, so that these get to see the events before they are
        // removed. A system that a test adds later stands behind the removal.
        Pipeline.RemoveHere<NavigationPointClick, NavigationBack, NavigationHome, NavigationInstantChangePoint,
                            NavigationActivateBlock, NavigationDeactivateAllBlocks>();
        Pipeline.Add(Vitora::Model::Shared());
    }
    // The name must be in the catalog: the result is used without a check.
    void Add(const char* system) { Pipeline.Add((*ecs::Catalog::Instance().FindSystem(system))(), system); }
    // The block is given a bare pointer, while the returned pointer is what keeps the entry alive.
    // Hold on to it for as long as the navigation may ask the entry.
    std::shared_ptr<Entry> Serve(std::set<NavigationElementType> types,
                                 NavigationBlockType block = NavigationBlockType::Main) {
        auto entry = std::make_shared<Entry>(std::move(types));
        NavigationUtils::RegisterElement(Blocks, block, entry.get());
        return entry;
    }
    // Returns copies, so what was found does not change with the world. The query wants a world it
    // may change, hence the cast.
    template<class T> std::vector<T> All() const {
        std::vector<T> found;
        for (ecs::Entity entity : ecs::Query<ecs::Inc<T>>(const_cast<ecs::World&>(World)))
            found.push_back(entity.At<T>());
        return found;
    }
};
