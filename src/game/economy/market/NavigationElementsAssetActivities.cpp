/*
 * Supplies the buttons on the screen of a thing the player owns, and opens the popup or the outing
 * behind each. The navigation asks which types are handled, whether each can be shown, how it
 * looks and what a click does, and every answer starts from the thing on the current main point.
 * Selling, repairing and donating only ask for confirmation here; the button posts a request that
 * Assets carries out. Driving and partying take effect at once. Giving leads on to another list
 * instead of running an action.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Visits.h"
#include "game/economy/Bankruptcy.h"
#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/market/AssetPopup.h"
#include "game/model/assets/Belongings.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupExtensions.h"

#include <algorithm>

using namespace Components;

namespace {

/// What can be done with the thing whose screen is open.
class NavigationElementsAssetActivities : public ecs::System, public INavigationElement {
    using Self = NavigationElementsAssetActivities;
    using Type = NavigationElementType;
    using Thing = std::shared_ptr<AssetItem>;
    using Action = void (Self::*)(const Thing&, const ui::Sprite& icon);

    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    // Registering and button data use the blocks whether active or not; finding the open thing
    // uses only the active ones.
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    /// A gift has none: it leads on to the list of people.
    const std::map<Type, Action> _actions{{Type::Gift, nullptr},         {Type::Sell, &Self::Sell},
                                          {Type::Repair, &Self::Repair}, {Type::Drive, &Self::Drive},
                                          {Type::Donate, &Self::Donate}, {Type::Party, &Self::Party}};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }

    std::set<Type> Types() override {
        std::set<Type> types;
        // The types come from the keys of _actions, so a new activity needs an entry there to be
        // offered at all.
        for (const auto& [type, action] : _actions) types.insert(type);
        return types;
    }
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }

    bool CanDisplay(Type type) override {
        Thing asset = OpenThing();
        if (!asset) return false;
        if (type == Type::Gift || type == Type::Sell) return true;
        // Repair goes by the condition alone, whatever the kind: at 0.99 it is offered, at a full
        // 1 it is not.
        if (type == Type::Repair) return asset->Condition().NormalizedValue() < 1;
        // The rest, Drive, Donate and Party, are offered only if the settings of the thing's kind
        // list them.
        return std::ranges::count(AssetKind::Of(asset->Kind).Actions, type) > 0;
    }

    std::optional<NavigationButtonData> GetButtonData(Type type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        Thing asset = OpenThing();
        if (!asset) return data;
        // Only Gift moves to another screen. This has to agree with OnClick, which returns true
        // only for a type without an action.
        data.CanTransition = type == Type::Gift;
        if (type == Type::Repair) {
            data.Title = AssetsText::About(*asset, "repair/title");
            data.Icon = AssetKind::Of(asset->Kind).RepairIcon;
        }
        if (type == Type::Drive && asset->Kind == AssetItemType::Motorcycle) {
            data.Title = AssetsText::Get("ride/title");
            data.Icon = AssetsSettings::Get().MotoDrive.Value();
        }
        // The licence is asked of cars and motorcycles alike. It comes after the motorcycle's
        // title and icon are set, so a locked ride keeps them and only its description changes.
        if (type == Type::Drive && !Me().HaveDrivingLicense) {
            data.DisableState = true;
            data.Description = AssetsText::Get("locked/drive");
        }
        return data;
    }

    bool OnClick(Type type) override {
        // Checked anew on the click, since the thing may have changed since the button was drawn.
        // It also makes sure that OpenThing below has something to hand to the action.
        if (!CanDisplay(type)) return false;
        Action action = _actions.at(type);
        // GetButtonData returns data on each of its paths, so the optional can be read directly. A
        // disabled button runs nothing, and the click still returns false.
        if (auto button = GetButtonData(type); action && !button->DisableState)
            (this->*action)(OpenThing(), button->Icon);
        return !action;
    }

private:
    Character& Me() const { return *_characters.First().At<CharacterComponent>().Character; }

    /// None unless it is the character's.
    Thing OpenThing() const {
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
        Thing asset = point ? Belongings::On(NavigationUtils::EntityOf(*point)) : nullptr;
        // Ownership is part of the lookup, so a thing still in a shop has none of these
        // activities. Character presence is tested first because Me() needs one.
        return asset && !_characters.Empty() && asset->OwnerId == Me().Id ? asset : nullptr;
    }

    void Sell(const Thing& asset, const ui::Sprite& icon) {
        // The sale is posted before the step back. The sum shown below and the sum ProcessSale
        // pays both come from Bankruptcy::SalePrice; keep them on that one function so that they
        // agree.
        auto sell = AssetPopups::Button(Home(), AssetsText::Get("sell/btn"), AssetItemSell{asset}, NavigationBack{});
        sell.ActionButtonSoundType = ActionButtonSoundType::Sell;
        Home().Post(ShowPopup(DefaultPopup{
            .HeaderText = AssetsText::Get("sell/title"),
            .Icon = icon,
            .ActionsSettings = {sell},
            .InfoPriceSettings = {AssetPopups::PriceLine("sell/description", Bankruptcy::SalePrice(Home(), *asset))}}));
    }

    void Repair(const Thing& asset, const ui::Sprite& icon) {
        // The modifier is drawn afresh each time the popup opens, then the price travels inside
        // AssetItemRepair, so the sum shown is the sum charged. A value of 10000 with a modifier
        // of 0.05 makes 500.
        float price = AssetsSettings::Get().RepairPriceModifier.GetRandom() * asset->EstimatedValue;
        const auto* business = asset->As<BusinessAsset>();
        std::string name = business ? AssetsText::BusinessName(business->BusinessType) : asset->Title;
        // UpdateCurrentScreen is posted after the repair, as a thing back in full condition no
        // longer offers this button.
        auto repair = AssetPopups::Button(Home(), AssetsText::About(*asset, "repair/btn"),
                                          AssetItemRepair{asset, price}, UpdateCurrentScreen{});
        repair.TooDear = !_characters.First().At<Wallet>().Money->Affords(price);
        Home().Post(
            ShowPopup(DefaultPopup{.HeaderText = AssetsText::About(*asset, "repair/title"),
                                   .ContentText = AssetsText::About(*asset, "repair/description", {name}),
                                   .Icon = icon,
                                   .ActionsSettings = {repair},
                                   .InfoPriceSettings = {AssetPopups::PriceLine("confirm_purchase_pp/price", price)}}));
    }

    // Nothing goes back from here: Assets shows a result popup after the donation, and its button
    // does that. IgnoreConfirmKey belongs to the view, not to the popup's data, so it is set
    // through SetupComplete.
    void Donate(const Thing& asset, const ui::Sprite& icon) {
        Home().Post(
            ShowPopup(DefaultPopup{.HeaderText = AssetsText::Get("donate/confirm/title"),
                                   .ContentText = AssetsText::Get("donate/confirm/description"),
                                   .Icon = icon,
                                   .ActionsSettings = {AssetPopups::Button(
                                       Home(), AssetsText::Get("donate/confirm/btn"), AssetItemDonation{asset})},
                                   .SetupComplete = [](DefaultPopupView& view) { view.IgnoreConfirmKey = true; }}));
    }

    void Party(const Thing& home, const ui::Sprite& icon) {
        Enjoy(*home, "Party", "party/agelog");
        // The cast is used without a test, so Party may be listed only among the actions of a kind
        // whose things are RealEstateAsset.
        Visits::TrackEvent("Party", {{TrackPairKey::RealEstateAssetType, home->As<RealEstateAsset>()->Type}});
        Tell(*home, "party/title", "party/description", icon);
    }

    void Drive(const Thing& vehicle, const ui::Sprite& icon) {
        Enjoy(*vehicle, "Drive", "drive/agelog");
        Tell(*vehicle, vehicle->Kind == AssetItemType::Motorcycle ? "ride/title" : "drive/title", "drive/description",
             icon);
    }

    /// Each further time on one date gives a point less.
    void Enjoy(const AssetItem& asset, const std::string& visitId, std::string_view diaryKey) {
        // With a Joy of 3 the first time gives 3, then 2, then 1, and from the fourth on nothing,
        // as the max keeps it from falling below zero. The count goes by visitId, so a car and a
        // motorcycle share "Drive", and all homes share "Party".
        float joy = AssetKind::Of(asset.Kind).Joy - static_cast<float>(Visits::Today(visitId));
        Me().Parameters->Get(ParameterType::Happiness)->Inc(std::max(0.f, joy));
        Me().AgeLog.AddRecord(AssetsText::About(asset, diaryKey, {asset.Title}));
        // Must come after Today has been read; otherwise the first outing would already count
        // against itself and lose a point.
        Visits::Track(visitId);
    }

    void Tell(const AssetItem& asset, std::string_view headerKey, std::string_view key, const ui::Sprite& icon) {
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        std::string header = AssetsText::Get(headerKey);
        PopupExtensions::PopupOk(Home(), header, AssetsText::About(asset, key, {asset.Title}), icon);
    }
};
REGISTER_SYSTEM(NavigationElementsAssetActivities);

} // namespace
