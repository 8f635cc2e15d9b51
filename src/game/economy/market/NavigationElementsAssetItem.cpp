/*
 * Gives each entity with an AssetItemComponent one navigation row that serves the player's own
 * list, a dealer's list and the thing's own screen. Init hooks row creation to the entity filter;
 * after that the work happens in the row's callbacks, which look the asset up again from the
 * entity at each call. Most answers depend on the current point of the Main block, read through
 * CurrentPoint. Run watches the same point and steps back when the open thing no longer belongs to
 * the player.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsText.h"
#include "game/economy/market/AssetLooks.h"
#include "game/economy/market/AssetPopup.h"
#include "game/model/assets/Belongings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/AssetPicture.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

namespace {

/// A row for every thing: in my list, at its dealer's, and at the top of its own screen.
class NavigationElementsAssetItem : public ecs::System {
    using Type = NavigationElementType;

    ecs::Filter<ecs::Inc<AssetItemComponent>> _assets{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        _rows.Follow(_assets, [this](ecs::Entity thing) { Add(thing); });
    }

    /// Whatever took a thing away while its screen was open, the player does not stay with what is gone.
    void Run() override {
        auto point = CurrentPoint();
        // IsMine also fails for a null asset, so a thing that is gone and a thing with another
        // owner both lead back. The test is repeated on each run, so a step held up by a busy main
        // screen is taken once that is clear.
        if (point && point->Type == Type::AssetItem && !IsMine(Belongings::On(NavigationUtils::EntityOf(*point))) &&
            Vitora::Model::Instance().AllClearOnMainScreen())
            Home().Post(NavigationBack{});
    }

private:
    // Null when there is no current block or when it is not the Main one, so callers have to test
    // the result.
    std::shared_ptr<NavigationPoint> CurrentPoint() const {
        auto block = NavigationUtils::GetCurrentBlock(_activeBlocks);
        return block && block->Type == NavigationBlockType::Main ? block->CurrentPoint() : nullptr;
    }

    bool IsMine(const std::shared_ptr<AssetItem>& asset) const {
        ecs::Entity character = _characters.First();
        return asset && character && asset->OwnerId == character.At<CharacterComponent>().Character->Id;
    }

    void Add(ecs::Entity thing) {
        auto row = std::make_shared<EntityElement>(std::set{Type::AssetItem, Type::AssetItemProfile}, thing);
        // These callbacks hold the entity and not the asset. Belongings::On may find nothing by
        // the time they run, and for that reason each method they call has a branch for a null
        // asset.
        row->IsEnableAction = [](ecs::Entity entity, Type) { return entity.Alive(); };
        row->CanDisplayAction = [this](ecs::Entity entity, Type) { return CanDisplay(entity); };
        row->OnClickAction = [this](ecs::Entity entity, Type type) { return OnClick(Belongings::On(entity), type); };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type type, INavigationElement& element) {
            return Button(Belongings::On(entity), type, element);
        };
        row->GetScreenDataAction = [this](ecs::Entity entity, Type type) {
            return Header(Belongings::On(entity), type);
        };
        _rows.Add(std::move(row));
    }

    // The same row is asked on different screens, and the open point picks the rule: ownership in
    // the player's list, the very same entity on a thing's screen, the dealer's stock elsewhere.
    bool CanDisplay(ecs::Entity thing) const {
        auto asset = Belongings::On(thing);
        auto list = CurrentPoint();
        if (!asset || !list) return false;
        if (list->Type == Type::AssetsScreen) return IsMine(asset);
        if (list->Type == Type::AssetItem) return NavigationUtils::EntityOf(*list) == thing;
        // The cast gives null when the open element is no dealer, and the thing stays hidden. Both
        // Id and Type must match, so a dealer whose Id equals OwnerId still does not show a thing
        // of another kind.
        const auto* dealer = dynamic_cast<const AssetDealer*>(list->Element.get());
        return dealer && dealer->Id == asset->OwnerId && dealer->Type == asset->Kind;
    }

    bool OnClick(const std::shared_ptr<AssetItem>& asset, Type type) {
        if (!asset) return false;
        bool onSale = AssetDealer::InStock(Home(), *asset);
        // A thing out of stock answers true from its list row, with no popup. Its profile row goes
        // on to the popup but gets no buy button, while a thing in stock gets the button from
        // either row.
        if (!onSale && type != Type::AssetItemProfile) return true;
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        AssetPopup popup = AssetPopups::Describe(asset);
        if (onSale)
            popup.ActionsSettings = {AssetPopups::Button(Home(), AssetsText::Get("buy"), AssetItemPurchase{asset})};
        Home().Post(ShowPopup(std::move(popup)));
        return false;
    }

    NavigationButtonData Button(const std::shared_ptr<AssetItem>& asset, Type type, INavigationElement& element) const {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, &element);
        if (!asset) return data;
        auto point = CurrentPoint();
        Type list = point ? point->Type : Type::Unknown;
        // Decides on price and description: away from the dealer's screen for this kind,
        // MoneyValue is 0 and a motorcycle loses its description.
        bool atDealer = list == AssetKind::Of(asset->Kind).DealerElement;
        data.Title = asset->Title;
        data.Description = DescriptionOf(*asset, atDealer);
        data.MoneyValue = atDealer ? asset->EstimatedValue : 0;
        data.BackgroundLayers = AssetLooks::GetBackgroundLayers(*asset);
        data.IconLayers = AssetLooks::GetIconLayers(*asset);
        data.CanTransition = list == Type::AssetsScreen;
        return data;
    }

    static std::string DescriptionOf(const AssetItem& asset, bool atDealer) {
        // A car is described on every screen, a motorcycle at its dealer's alone; other things get
        // an empty text.
        if (const auto* car = asset.As<CarAsset>())
            return StringUtils::Format(CommonText("car_asset_button_description"),
                                       {car->EngineCapacity, car->EnginePower});
        if (const auto* motorcycle = asset.As<MotorcycleAsset>(); motorcycle && atDealer)
            return StringUtils::Format(CommonText("motorcycle_asset_button_description"),
                                       {motorcycle->Controllability, motorcycle->EnginePower});
        return {};
    }

    NavigationScreenData Header(const std::shared_ptr<AssetItem>& asset, Type type) const {
        if (!asset) return NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
        std::vector<ui::Sprite> showcase;
        // An empty sprite is left out, so the showcase stays empty for things without a jewelry
        // background.
        if (ui::Sprite jewels = AssetLooks::GetJewelryBackgroundIcon(*asset); !jewels.empty())
            showcase.push_back(jewels);
        return {"thing:" + AssetPicture::TextOf(AssetLooks::GetIconLayers(*asset), showcase),
                Extensions::Capitalize(asset->Title), AssetPopups::GetPopupContentText(*asset)};
    }
};
REGISTER_SYSTEM(NavigationElementsAssetItem);

} // namespace
