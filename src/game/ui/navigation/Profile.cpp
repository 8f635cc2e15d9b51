/*
 * Puts the profile page into the Menu and Main blocks as one shared navigation element. Init
 * registers the system with both, and the data methods then start from the settings and lay
 * localized texts over them.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;

namespace {

/// The way to the character's own page, from the game menu and from the main menu.
class Profile : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};

public:
    void Init() override {
        NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, this);
        NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this);
    }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::ProfileScreen}; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        // Read from the Menu block whichever menu asks, so both show the same settings. Title and
        // description are replaced on each call, and CanTransition is set to true whatever the
        // settings say.
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
        data.Title = LocalizationProvider::GetRandom("profileScreen_title");
        data.Description = LocalizationProvider::GetRandom("profileScreen_description");
        data.CanTransition = true;
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Menu, type);
        data.Title = LocalizationProvider::GetRandom("profileScreen_title");
        return data;
    }
};
REGISTER_SYSTEM(Profile);

} // namespace
