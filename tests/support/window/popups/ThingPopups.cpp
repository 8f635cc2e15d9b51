/*
 * Shows things for sale and the finances. The things follow the path of the game: a preset is
 * found by its id, an asset is generated from it and AssetPopups describes it. The finances are
 * typed in.
 */
#include "support/window/PopupSamples.h"

#include "game/economy/FinancesPopup.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/market/AssetPopup.h"

namespace {

ShowPopup OnSale(const std::string& presetGuid) {
    AssetPopup popup = AssetPopups::Describe(WorldGenerator::GenerateAsset(AssetsSettings::FindPreset(presetGuid)));
    // Set after Describe, so that the one button to buy replaces whatever actions the description
    // came with.
    popup.ActionsSettings = {{.Title = AssetsText::Get("buy")}};
    return ShowPopup(popup);
}

POPUP_SAMPLE(ThingCar) { return OnSale("car-quillon-skylark"); }
POPUP_SAMPLE(ThingMotorcycle) { return OnSale("motorcycle-rookery-long-fork"); }
POPUP_SAMPLE(ThingHome) { return OnSale("home-lake-castle"); }
POPUP_SAMPLE(ThingJewel) { return OnSale("jewel-promise-ring"); }
POPUP_SAMPLE(ThingBusiness) { return OnSale("business-cinema"); }

POPUP_SAMPLE(Finances) {
    FinancesPopup popup;
    // The amounts are ready-made text and are not added up or compared by this sample.
    popup.InfoPriceSettings = {{.Title = "In the bank", .Value = "12,480"},
                               {.Title = "Comes in each year", .Value = "38,200"},
                               {.Title = "Goes out each year", .Value = "1,750"},
                               {.Title = "What my things are worth", .Value = "164,900"}};
    popup.ActionsSetting = {.Title = "OK"};
    return ShowPopup(popup);
}

} // namespace
