/*
 * Presents one shop of the year as a menu entry and decides who may enter it. The rules come from
 * `AssetKind::Of`, read anew at each call: the kind names the one element the shop appears under
 * and the age from which it opens. What a shop has on sale is not listed here, but found through
 * the owner id of the thing.
 */
#include "game/economy/assets/AssetDealer.h"

#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetsText.h"

using namespace Components;

AssetDealer::AssetDealer(std::string title, std::string description, ui::Sprite icon, AssetItemType type)
    : BaseObject(NewId()),
      Title(std::move(title)),
      Descripton(std::move(description)),
      Icon(std::move(icon)),
      Type(type) {}

std::set<NavigationElementType> AssetDealer::Types() {
    using Nav = NavigationElementType;
    return {Nav::CarDealer, Nav::MotorcycleDealer, Nav::RealEstateBroker, Nav::Jeweler, Nav::ComingSoonDealer};
}

bool AssetDealer::IsEnable(NavigationElementType elementType) {
    return CharacterFilter.Empty() || OnClick(elementType);
}

bool AssetDealer::CanDisplay(NavigationElementType elementType) {
    // Several elements pass `Types`, so the kind picks the one that belongs to this shop. A
    // business names an element outside `Types` and is therefore not displayed.
    return AssetKind::Of(Type).DealerElement == elementType && Types().contains(elementType);
}

// Changes nothing and only tells whether entry is allowed. A kind without an owning age is
// refused. A missing character is refused too, though `IsEnable` says yes before it asks here.
bool AssetDealer::OnClick(NavigationElementType elementType) {
    ecs::Entity character = CharacterFilter.First();
    std::optional<int> age = AssetKind::Of(Type).OwningAge;
    return character && age && CanDisplay(elementType) &&
           character.At<CharacterComponent>().Character->AgeInYears() >= *age;
}

std::optional<NavigationButtonData> AssetDealer::GetButtonData(NavigationElementType elementType) {
    if (!Types().contains(elementType)) return std::nullopt;
    auto data = NavigationUtils::GetElementButtonData(NavigationFilter, NavigationBlockType::Main, elementType, this);
    data.Title = Title;
    data.Description = Descripton;
    data.Icon = Icon;
    data.CanTransition = true;
    if (elementType == NavigationElementType::ComingSoonDealer) {
        data.DisableState = false;
        data.WorkInProgressState = true;
    }
    // Must follow the block above: that clears `DisableState` for the coming-soon element, which
    // thus keeps its own description.
    if (std::optional<int> age = AssetKind::Of(Type).OwningAge; age && data.DisableState)
        data.Description = AssetsText::Get("locked/dealer", {*age});
    return data;
}

std::optional<NavigationScreenData> AssetDealer::GetScreenData(NavigationElementType elementType) {
    if (!Types().contains(elementType)) return std::nullopt;
    return NavigationScreenData{Icon, Title, Descripton};
}

bool AssetDealer::InStock(ecs::World& world, const AssetItem& asset) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<AssetDealerComponent>>(world))
        if (entity.At<AssetDealerComponent>().Dealer->Id == asset.OwnerId) return true;
    return false;
}
