/*
 * Posts the dating app's navigation block from the settings and serves the screens inside it. The
 * second system registers itself as the element for that block and watches clicks on navigation
 * points. When a click leads to one of the tabs, it drops the top point of the active block, so
 * tabs do not pile up.
 */
#include "engine/ecs/Catalog.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

namespace DatingSim {
namespace {

using Nav = NavigationElementType;

class DatingSimNavigationInitSystem : public ecs::System {
public:
    void Init() override {
        // Settings without a set for this block leave the app with no block, and the loops below
        // find nothing.
        if (const NavigationSet* set =
                SettingsProvider::Get<NavigationSettings>().TryGetSet(NavigationBlockType::DatingSim))
            Home().Post(Components::BlockComponent{
                std::make_shared<NavigationBlock>(set->BlockType, set->RootElementType, set->Set)});
    }
};
REGISTER_SYSTEM(DatingSimNavigationInitSystem);

/// Serves the app's screens. Its tabs take each other's place, so that back from any of them leads to the cards.
class DatingSimNavigationSystem : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<Components::BlockComponent, Components::Active>> _active{this};
    ecs::Filter<ecs::Inc<Components::NavigationPointClick>> _clicks{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::DatingSim, this); }

    void Run() override {
        ecs::Entity click = _clicks.First();
        if (!click || !NextPointIsFromCycleMenu(click.At<Components::NavigationPointClick>().NavigationPoint->Type))
            return;
        // From the cards with the likes on top, a click on the chat list leaves just the cards for
        // it to be put on. The last point is never dropped. The click is not removed here, so a
        // run that still finds it would drop one more.
        for (ecs::Entity entity : _active) {
            NavigationBlock& block = *entity.At<Components::BlockComponent>().Block;
            if (block.NavigationChain().size() <= 1) break;
            block.DropTopPoint();
        }
    }

    std::set<Nav> Types() override {
        return {Nav::DatingSimMainScreen,      Nav::DatingSimChatScreen,    Nav::DatingSimGeneralChatScreen,
                Nav::DatingSimLikesScreen,     Nav::DatingSimProfileScreen, Nav::DatingSimChatListScreen,
                Nav::DatingSimAppereanceEditor};
    }
    bool IgnoreChildrenDisplayCheck(Nav) override { return true; }
    // A new screen has to be added to `Types`, and to `NextPointIsFromCycleMenu` as well if it is
    // a tab.
    bool CanDisplay(Nav type) override { return Types().contains(type); }

private:
    static bool NextPointIsFromCycleMenu(Nav type) {
        return type == Nav::DatingSimMainScreen || type == Nav::DatingSimLikesScreen ||
               type == Nav::DatingSimChatListScreen || type == Nav::DatingSimGeneralChatScreen;
    }
};
REGISTER_SYSTEM(DatingSimNavigationSystem);

} // namespace
} // namespace DatingSim
