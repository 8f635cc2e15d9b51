/*
 * Builds popups about one thing from what the thing says of itself, and posts them to the world.
 * Picture and words come first, then Describe adds facts, sums and condition, and callers put in
 * their own buttons. What is shown depends on the kind of thing, tested by casts, and on whether
 * the player's character owns it. Nothing here changes the thing: a button only posts requests for
 * other code to carry out.
 */
#include "game/economy/market/AssetPopup.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsText.h"
#include "game/economy/assets/Ownership.h"
#include "game/economy/market/AssetLooks.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace AssetPopups {

AssetPopup Showing(const std::shared_ptr<const AssetItem>& asset, std::string header, std::string content) {
    const auto* jewel = asset->As<JewelryAsset>();
    return {.HeaderText = std::move(header),
            .ContentText = std::move(content),
            .BackgroundIcon = AssetLooks::GetJewelryBackgroundIcon(*asset),
            .Layers = AssetLooks::GetIconLayers(*asset, jewel && jewel->Fake),
            .AssetItem = asset};
}

AssetPopup Describe(const std::shared_ptr<const AssetItem>& asset) {
    AssetPopup popup = Showing(asset, Extensions::Capitalize(asset->Title), GetPopupContentText(*asset));
    // Showing tells GetIconLayers when a jewel is fake. The layers are made anew here without that
    // flag, so in this popup a fake is drawn by the same rule as a real one.
    popup.Layers = AssetLooks::GetIconLayers(*asset);
    popup.InfoTextSettings = GetPopupInfoText(*asset);
    popup.InfoPriceSettings = GetPopupInfoPrice(*asset);
    popup.InfoBarSettings = {
        {.Title = AssetsText::Get("parameter/condition"), .Value = asset->Condition().NormalizedValue()}};
    return popup;
}

std::string GetPopupContentText(const AssetItem& asset) {
    if (const auto* car = asset.As<CarAsset>()) return AssetsText::CarClass(car->Type);
    if (const auto* motorcycle = asset.As<MotorcycleAsset>()) return AssetsText::MotorcycleClass(motorcycle->Type);
    if (const auto* home = asset.As<RealEstateAsset>()) return AssetsText::RealEstateType(home->Type);
    if (const auto* jewel = asset.As<JewelryAsset>()) return AssetsText::JewelryType(jewel->Type);
    // Whatever matched no cast above is called a business, so a new kind of thing needs its own
    // line before this one.
    return CommonText("business");
}

namespace {
bool IsMine(const AssetItem& asset) {
    // With no current character nothing counts as owned, and the lines meant for owners are left
    // out.
    auto me = Vitora::Model::Instance().GetCharacter();
    return me && me->Id == asset.OwnerId;
}
} // namespace

std::vector<InfoTextSettings> GetPopupInfoText(const AssetItem& asset) {
    std::vector<InfoTextSettings> lines;
    auto add = [&lines](const std::string& parameter, const StringUtils::Argument& value) {
        lines.push_back({.Title = AssetsText::Get("parameter/" + parameter), .Value = value.Text});
    };
    if (const auto* lasting = asset.As<LastingAsset>()) add("age", lasting->Age());
    if (const auto* jewel = asset.As<JewelryAsset>()) {
        add("metal", AssetsText::JewelryMetal(jewel->Metal));
        // A jewel without a gem gets no carat line either. Carats keep two decimals: 1.5 is shown
        // as 1.50.
        if (jewel->Gem != JewelryAssetGem::None) {
            add("gem", AssetsText::JewelryGem(jewel->Gem));
            add("carat", StringUtils::Format("{0:F2}", {jewel->Carat}));
        }
    }
    if (IsMine(asset)) add("years_owned", asset.YearsOwned());
    if (const auto* vehicle = asset.As<VehicleAsset>()) {
        add("engine", vehicle->EnginePower);
        add("speed", vehicle->MaxSpeed);
        add("controllability", vehicle->Controllability);
    }
    return lines;
}

std::vector<InfoPriceSettings> GetPopupInfoPrice(const AssetItem& asset) {
    std::vector<InfoPriceSettings> lines;
    if (const auto* business = asset.As<BusinessAsset>())
        lines.push_back(PriceLine("parameter/average_income", business->IncomeValue()));
    lines.push_back(PriceLine("parameter/estimated_value", asset.EstimatedValue));
    // The owner sees the upkeep that Ownership works out in this world; for a thing that is not
    // the player's, the sum is its own yearly expense.
    if (const auto* lasting = asset.As<LastingAsset>())
        lines.push_back(PriceLine("parameter/annual_expense",
                                  IsMine(asset) ? Ownership::UpkeepOf(*Vitora::Model::Instance().World(), asset)
                                                : lasting->YearlyExpense()));
    return lines;
}

InfoPriceSettings PriceLine(std::string_view key, float money) {
    return {.Title = AssetsText::Get(key), .Value = MathUtils::ToMoneyString(money)};
}

void RepairResultPopup(ecs::World& world, const std::shared_ptr<AssetItem>& asset) {
    // The condition is read at this moment, so the repair must already have been applied; Assets
    // raises it before calling.
    AssetPopup popup = Describe(asset);
    popup.ActionsSettings = {Button(world, CommonText("ok"))};
    world.Post(ShowPopup(std::move(popup)));
}

void Gift(ecs::World& world, const std::shared_ptr<AssetItem>& asset, const std::shared_ptr<Npc>& npc,
          ui::Sprite icon) {
    // The wording is fitted to the person first. The thing and the name go in afterwards through
    // StringUtils::Format, so they are not put through the enriching themselves.
    auto words = [&npc](const std::string& key) { return TextEnriching::EnrichText(CommonText(key + "/Asset"), *npc); };
    std::string header = words("communication_make_gift");
    // Asked before the question is built: a thing this person may not have ends with the locked
    // text, and no AssetItemGift can be posted from here.
    if (!asset->MayBelongTo(*npc)) return PopupExtensions::PopupOk(world, header, AssetsText::Get("locked/gift"), icon);
    const std::string question = words("communication_gift_screentitle");
    const std::string name = ScreenUtils::AtHome(*npc, npc->GetFirstName());
    // On a click the gift is posted before the navigation, and the popup is hidden last. The
    // requests are copied into the action because the click comes after this call has returned.
    world.Post(ShowPopup(
        DefaultPopup{.HeaderText = header,
                     .ContentText = StringUtils::Format(question, {AssetsText::ItemText(*asset), name}),
                     .Icon = std::move(icon),
                     .ActionsSettings = {Button(world, StringUtils::Format(words("communication_accept"), {name}),
                                                AssetItemGift{asset, npc},
                                                NavigationInstantChangePoint{NavigationElementType::AssetsScreen})}}));
}

} // namespace AssetPopups
