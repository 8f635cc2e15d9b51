/*
 * Gathers from the settings, in one value, everything in which the kinds of things differ, so that
 * other code such as `AssetDealer` can ask for a kind instead of switching over it. Each call
 * reads the settings again and returns a fresh copy. Fields that a branch does not name keep the
 * defaults of the header.
 */
#include "game/economy/assets/AssetKind.h"

#include "game/economy/assets/AssetsSettings.h"

AssetKind AssetKind::Of(AssetItemType type) {
    using Nav = NavigationElementType;
    // Shared by homes, cars and motorcycles. Jewels take a penalty from their own settings, and a
    // business keeps the default of zero.
    const float fastSellStress = AssetsSettings::Get().FastSellStressPenalty;
    switch (type) {
    case AssetItemType::RealEstate: {
        const auto& homes = SettingsProvider::Get<RealEstateSettings>();
        // The keys are views that own no text, so they must point to something that lasts, as
        // these literals do. The designated names have to stay in the order in which the struct
        // declares them.
        return {.Key = "real_estate",
                .TypeKey = "real_estate",
                .DealerKey = "assets_dealer/broker",
                .SellKey = "realestate",
                .DealerElement = Nav::RealEstateBroker,
                .OwningAge = homes.RealEstateOwningAge,
                .GiftBonus = homes.GiftBonus,
                .FastSellStress = fastSellStress,
                .RepairIcon = homes.RepairRealEstateIcon,
                .Actions = {Nav::Donate, Nav::Party},
                .Joy = homes.PartyHappinessInc,
                .DonationRelief = homes.DonationStressPenalty,
                .DonationJoy = homes.DonationHappinessReward};
    }
    // Cars and motorcycles share the drive action, so `Joy` is here what a ride gives, where for a
    // home it is what a party gives. Neither names donation values, which stay at their defaults.
    case AssetItemType::Car: {
        const auto& cars = SettingsProvider::Get<CarSettings>();
        return {.Key = "car",
                .TypeKey = "car_asset",
                .DealerKey = "assets_dealer/car_dealer",
                .SellKey = "cars",
                .DealerElement = Nav::CarDealer,
                .OwningAge = cars.CarOwningAge,
                .GiftBonus = cars.GiftBonus,
                .FastSellStress = fastSellStress,
                .RepairIcon = cars.RepairCarIcon,
                .Actions = {Nav::Drive},
                .Joy = cars.CarRideHappinessInc};
    }
    case AssetItemType::Motorcycle: {
        const auto& motorcycles = SettingsProvider::Get<MotorcycleSettings>();
        return {.Key = "motorcycle",
                .TypeKey = "motorcycle_asset",
                .DealerKey = "assets_dealer/motorcycle_dealer",
                .SellKey = "motorcycles",
                .DealerElement = Nav::MotorcycleDealer,
                .OwningAge = motorcycles.MotorcycleOwningAge,
                .GiftBonus = motorcycles.GiftBonus,
                .FastSellStress = fastSellStress,
                .RepairIcon = motorcycles.RepairMotoIcon,
                .Actions = {Nav::Drive},
                .Joy = motorcycles.MotorcycleRideHappinessInc};
    }
    // Jewels can be donated but offer nothing like a drive or a party, so `Joy` stays zero.
    case AssetItemType::Jewelry: {
        const auto& jewels = SettingsProvider::Get<JewelrySettings>();
        return {.Key = "jewelry",
                .TypeKey = "jewelry_asset",
                .DealerKey = "assets_dealer/jeweler",
                .SellKey = "jewelry",
                .DealerElement = Nav::Jeweler,
                .OwningAge = jewels.JewelryOwningAge,
                .GiftBonus = jewels.GiftBonus,
                .FastSellStress = jewels.FastSellStressPenalty,
                .RepairIcon = jewels.RepairJewelryIcon,
                .Actions = {Nav::Donate},
                .DonationRelief = jewels.DonationStressPenalty,
                .DonationJoy = jewels.DonationHappinessReward};
    }
    // Without an owning age `AssetDealer::OnClick` refuses everybody, which fits a dealer that has
    // no door.
    case AssetItemType::Business:
        return {.Key = "businessAsset",
                .TypeKey = "businessAsset",
                .DealerKey = "",
                .SellKey = "business",
                .DealerElement = Nav::BusinessDealer,
                .RepairIcon = SettingsProvider::Get<BusinessSettings>().RepairBusinessIcon.Value()};
    case AssetItemType::None:
        break;
    }
    // Reached for `None` and for a value outside the enumeration. `DealerElement` keeps its
    // default, the coming-soon element, and that is how shops without a kind find their place in
    // the menu.
    return {.Key = "", .TypeKey = "", .DealerKey = "asset_type/coming_soon", .SellKey = ""};
}
