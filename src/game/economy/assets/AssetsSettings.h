/*
 * Holds the figures by which things are stocked, priced, given and repaired, with one settings
 * type per kind and one for what they share. The types for the kinds own their dealers, and the
 * dealers own the presets. AssetsSettings joins them again: its static lookups collect pointers to
 * the dealers of all five kinds and search their presets by guid. Those pointers lead into the
 * vectors kept here, so they hold only while these lists stay unchanged.
 */
#pragma once

#include "game/economy/assets/AssetPresets.h"
#include "game/economy/assets/AssetsText.h"
#include "game/model/looks/FacePicture.h"

// A forward declaration is enough, as Check takes the faults by reference.
class ContentFaults;

using AssetPalette = std::vector<appearance::Color>;

struct CarSettings : Settings::Base {
    FIELDS(CarSettings, CarOwningAge, GiftBonus, CarRideHappinessInc, CarColors, RepairCarIcon, CarDealers)
    std::int32_t CarOwningAge = 18;
    float GiftBonus = 3, CarRideHappinessInc = 4;
    // Together with the classes a dealer offers, these must yield enough different cars for his
    // stock; see Check.
    AssetPalette CarColors;
    ui::Sprite RepairCarIcon;
    std::vector<CarDealer> CarDealers;

    void Check(ContentFaults& faults) const;
};

struct MotorcycleSettings : Settings::Base {
    FIELDS(MotorcycleSettings, MotorcycleOwningAge, GiftBonus, MotorcycleRideHappinessInc, MotorcycleColors,
           RepairMotoIcon, MotorcycleDealers)
    std::int32_t MotorcycleOwningAge = 18;
    float GiftBonus = 3, MotorcycleRideHappinessInc = 4;
    // Check reports an empty palette.
    AssetPalette MotorcycleColors;
    ui::Sprite RepairMotoIcon;
    std::vector<MotorcycleDealer> MotorcycleDealers;

    void Check(ContentFaults& faults) const;
};

struct RealEstateSettings : Settings::Base {
    FIELDS(RealEstateSettings, RealEstateOwningAge, GiftBonus, PartyHappinessInc, DonationStressPenalty,
           DonationHappinessReward, Colors, RepairRealEstateIcon, RealEstateBrokers)
    std::int32_t RealEstateOwningAge = 18;
    float GiftBonus = 5, PartyHappinessInc = 4;
    FloatRange DonationStressPenalty, DonationHappinessReward;
    AssetPalette Colors;
    ui::Sprite RepairRealEstateIcon;
    std::vector<RealEstateBroker> RealEstateBrokers;

    void Check(ContentFaults& faults) const;
};

/// Prices are for one carat.
struct GemSettings {
    FIELDS(GemSettings, Gem, Color, Price, FakePrice)
    JewelryAssetGem Gem = JewelryAssetGem::None;
    appearance::Color Color;
    // Which of the two ranges counts depends on whether the jeweller deals in fakes.
    FloatRange Price, FakePrice;
};

struct MetalSettings {
    FIELDS(MetalSettings, Metal, Color, Price, FakePrice)
    JewelryAssetMetal Metal = JewelryAssetMetal::Silver;
    appearance::Color Color;
    // Counted once for the whole piece, whereas the price of a gem is multiplied by its carats.
    FloatRange Price, FakePrice;
};

struct JewelrySettings : Settings::Base {
    FIELDS(JewelrySettings, GenerateRings, JewelryOwningAge, GiftBonus, FastSellStressPenalty, DonationStressPenalty,
           DonationHappinessReward, RepairJewelryIcon, GemCarat, Jewelers, DefaultWeddingRing, GemsSettings,
           MetalsSettings)
    std::int32_t GenerateRings = 2, JewelryOwningAge = 13;
    float GiftBonus = 2, FastSellStressPenalty = 2;
    FloatRange DonationStressPenalty, DonationHappinessReward;
    ui::Sprite RepairJewelryIcon;
    // The upper end also serves in Check, to find the dearest piece that can be made.
    FloatRange GemCarat{0.01f, 2};
    std::vector<Jeweler> Jewelers;
    // Belongs to no jeweller, so FindPreset and Check each deal with it separately.
    JewelryPreset DefaultWeddingRing;
    std::vector<GemSettings> GemsSettings;
    std::vector<MetalSettings> MetalsSettings;

    /// None where the table lacks the row.
    const GemSettings* Find(JewelryAssetGem gem) const;
    const MetalSettings* Find(JewelryAssetMetal metal) const;
    void Check(ContentFaults& faults) const;
};

struct BusinessSettings : Settings::Base {
    FIELDS(BusinessSettings, Dealers, RepairBusinessIcon)
    std::vector<BusinessDealer> Dealers;
    DividedResources<ui::Sprite> RepairBusinessIcon;

    void Check(ContentFaults& faults) const;
};

/// What holds for all things. Each kind has settings, and a file, of its own.
struct AssetsSettings : Settings::Base {
    FIELDS(AssetsSettings, GenerateAssets, SellPriceModifier, GiftBonusHappinessModifier, GiftBonusValue,
           RepairPriceModifier, RepairValue, MotoDrive, TimeToGetUsedToAsset, FastSellStressPenalty,
           LastItemSellPenalty, FakeGiftInsultRelationThreshold, FakeGiftFightRelationThreshold, ComingSoonDealers)
    std::int32_t GenerateAssets = 10; ///< the stock of one dealer
    // The giver's share of a gift's value: at 0.5, a gift worth 16 raises the relationship by 16
    // and the giver's happiness by 8.
    float SellPriceModifier = 0.6f, GiftBonusHappinessModifier = 0.5f;
    // GiftBonusValue does two jobs: a random draw from it is added to the value of a gift, and its
    // ends then limit the sum.
    FloatRange GiftBonusValue, RepairPriceModifier, RepairValue;
    DividedResources<ui::Sprite> MotoDrive;
    std::int32_t TimeToGetUsedToAsset = 1; ///< years; an earlier sale is stressful
    float FastSellStressPenalty = 5;
    FloatRange LastItemSellPenalty;
    // With 80 and 40, a relationship of 85 ends in an insult, 60 may end in a fight, and 40 or
    // less in a break. The first must stay above the second, or the middle case vanishes.
    float FakeGiftInsultRelationThreshold = 80, FakeGiftFightRelationThreshold = 40;
    // Dealers leaves these out, so their presets are not found by guid.
    std::vector<Dealer> ComingSoonDealers;

    static const AssetsSettings& Get() { return SettingsProvider::Get<AssetsSettings>(); }
    /// Jewellers, then dealers in businesses, cars, homes and motorcycles.
    static std::vector<const Dealer*> Dealers();
    /// None when nobody makes it any more.
    static const AssetPreset* FindPreset(const std::string& guid);
};
