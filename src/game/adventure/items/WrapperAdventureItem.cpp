/*
 * Shows items as rows in the book, keeps their passive bonuses in step with what is held, and lets
 * consumables be used. Init ties rows and bonuses to the life of AdventureItem entities. Run turns
 * a tap on a row into a popup, whose "use" button leads to UseItem. That applies the bonus,
 * destroys the item and shows the result. Row and button actions run later than they are made, so
 * they hold an entity handle and test it first.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ecs/World.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/model/parameters/Parameter.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace Adventure {
namespace {

/// Each item as an entry of the book: what holding it does, and its use.
class WrapperAdventureItem : public ecs::System {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<AdventureItem>> _items{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    // Built from _blocks, so it has to be declared after it: members are initialised in order of
    // declaration.
    EntityRows _rows{_blocks, {NavigationBlockType::AdventureMain}};
    // Keeps the listener of Init registered as long as this system lives.
    ecs::ListenerToken _holding;

public:
    void Init() override {
        _rows.Follow(_items, [this](ecs::Entity item) { _rows.Add(RowOf(item)); });
        // A restored parameter has its raised maximum already.
        _holding = _items.Listen(
            [](ecs::Entity item) {
                // Only gaining asks for a new item. Losing takes the bonus away from restored
                // items too, because their saved maximum includes it.
                if (item.At<AdventureItem>().NewInstance) SetPassiveBonus(item, 1);
            },
            [](ecs::Entity item) { SetPassiveBonus(item, -1); });
    }

    void Run() override {
        for (ecs::Entity entity : _interactions) {
            const auto& tap = entity.At<NavElementInteraction>();
            // Comes before the cast below, which is unchecked and relies on this type being used
            // for EntityElement rows.
            if (tap.Type != NavigationElementType::AdventureItem) continue;
            if (ecs::Entity item = static_cast<EntityElement&>(*tap.NavElement).Entity) StartInteraction(item);
        }
    }

private:
    static std::shared_ptr<EntityElement> RowOf(ecs::Entity entity) {
        auto row = std::make_shared<EntityElement>(std::set{NavigationElementType::AdventureItem}, entity);
        row->IsEnableAction =
            row->CanDisplayAction = [](ecs::Entity item, NavigationElementType) { return item.Alive(); };
        row->GetButtonDataAction = [](ecs::Entity item, NavigationElementType, INavigationElement&) {
            // A row can be asked for its data when its item is already gone; it then shows as
            // disabled.
            if (!item) return NavigationButtonData{.DisableState = true};
            const auto& items = ItemsSettings::Get();
            const ItemType type = item.At<AdventureItem>().ItemType;
            return NavigationButtonData{.Icon = items.IconOf(type),
                                        .Title = items.ItemTitle(type),
                                        .Description = items.ItemDescription(type),
                                        .ProgressTitle = IslandText("use"),
                                        .CanTransition = ItemsSettings::IsItemConsumable(type)};
        };
        return row;
    }

    // Raises the maximum of one parameter with sign 1 and lowers it with -1. Nothing happens
    // without a passive bonus row or without the castaway's parameters.
    static void SetPassiveBonus(ecs::Entity item, float sign) {
        const ItemBonus* bonus = ItemsSettings::Get().PassiveBonusOf(item.At<AdventureItem>().ItemType);
        const auto* castaway = Island().CastawayEntity().TryGet<CharacterParameters>();
        if (!bonus || !castaway) return;
        const Parameter& old = Island().ValueOf(bonus->ParameterType);
        // The maximum changes by putting in a new Parameter: 80 of 100 with a bonus of 20 becomes
        // 80 of 120. It is built before Remove, while old can still be read. References to the
        // former Parameter must not be kept across this call.
        auto rebuilt = std::make_shared<Parameter>(old.Value(), old.Min, old.Max + sign * bonus->Value);
        castaway->Parameters->Remove(bonus->ParameterType);
        castaway->Parameters->Add(bonus->ParameterType, std::move(rebuilt));
    }

    static void StartInteraction(ecs::Entity item) {
        const auto& items = ItemsSettings::Get();
        const ItemType type = item.At<AdventureItem>().ItemType;
        DefaultPopup popup;
        popup.HeaderText = items.ItemTitle(type);
        popup.Icon = items.IconOf(type);
        // An item with a bonus shows the parameter and its gain, 20 as "+20"; one without shows
        // its description.
        if (const ItemBonus* bonus = items.BonusOf(type))
            popup.InfoTextSettings = {{.Title = ParameterName(bonus->ParameterType),
                                       .Value = "+" + std::to_string(static_cast<int>(MathUtils::ToInt(bonus->Value))),
                                       .LeftValueIcon = AdventureCommonSettings::Get().IconOf(bonus->ParameterType)}};
        else
            popup.ContentText = items.ItemDescription(type);
        popup.ActionsSettings = {Closing(CommonText("back"))};
        // Other items get the "back" button alone, for they work by being held.
        if (ItemsSettings::IsItemConsumable(type))
            popup.ActionsSettings.push_back(Gold(Closing(IslandText("use"), [item] { UseItem(item); })));
        Raise(std::move(popup));
    }

    static void UseItem(ecs::Entity item) {
        // The popup may outlast the item, so the handle is tested again on the press.
        if (!item) return;
        const auto& items = ItemsSettings::Get();
        const ItemType type = item.At<AdventureItem>().ItemType;
        ResultPopup result;
        // The call raises the parameter and returns the bar that shows it, so it must run just
        // once for each use.
        if (const ItemBonus* bonus = items.BonusOf(type))
            result.AddStatusBar(AdventureUtils::IncAndGetBarSettings(
                Island().ValueOf(bonus->ParameterType), bonus->Value, ParameterName(bonus->ParameterType)));
        // The type was copied above because the texts and the icon below still need it after the
        // entity is gone.
        item.Destroy();
        // Sent after the item is destroyed, so that the redrawn screen no longer counts it.
        Island().Send(UpdateCurrentScreen{});
        result.HeaderText = items.ItemTitle(type);
        result.ContentText = items.ItemUseResult(type);
        result.Icon = items.IconOf(type);
        result.EnableCloseButton = true;
        result.AddButton(OkButton());
        Raise(std::move(result));
    }
};
REGISTER_SYSTEM(WrapperAdventureItem);

} // namespace
} // namespace Adventure
