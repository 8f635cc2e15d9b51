#pragma once

#include "game/model/assets/AssetItem.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationUtils.h"

/// A shop of this year, and its entry in the menus. Its stock is what it owns. All dealers are made anew every year, so
/// nobody keeps one, or its id, for longer.
class AssetDealer : public BaseObject, public INavigationElement {
public:
    AssetDealer(std::string title, std::string description, ui::Sprite icon, AssetItemType type);

    std::string Title, Descripton;
    ui::Sprite Icon;
    AssetItemType Type;
    ecs::Query<ecs::Inc<Components::CharacterComponent>> CharacterFilter;
    NavigationUtils::Blocks NavigationFilter;

    std::set<NavigationElementType> Types() override;
    bool IsEnable(NavigationElementType elementType) override;
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool CanDisplay(NavigationElementType elementType) override;
    bool OnClick(NavigationElementType elementType) override;
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType elementType) override;
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType elementType) override;

    /// Whether a dealer of the world has it on sale.
    static bool InStock(ecs::World& world, const AssetItem& asset);
};

namespace Components {

struct AssetDealerComponent {
    std::string WorldId;
    std::shared_ptr<AssetDealer> Dealer;
};

} // namespace Components
