#pragma once

#include "engine/ui/Controls.h"
#include "game/core/Range.h"
#include "game/model/DividedResources.h"
#include "game/model/assets/AssetTypes.h"

/// One model that a dealer sells. Things are drawn from it.
struct AssetPreset {
    FIELDS(AssetPreset, Guid, Layers)
    virtual ~AssetPreset() = default;

    std::string Guid;               ///< saves name it, so it never changes
    std::vector<ui::Sprite> Layers; ///< back to front

    /// In the language that is spoken.
    std::string Title() const;
};

struct LastingPreset : AssetPreset {
    FIELDS_OF(LastingPreset, AssetPreset, EstimatedValueMin, EstimatedValueMax, AgeMin, AgeMax)
    float EstimatedValueMin = 0, EstimatedValueMax = 0;
    std::int32_t AgeMin = 0, AgeMax = 0; ///< the upper end is never drawn
};

struct VehiclePreset : LastingPreset {
    FIELDS_OF(VehiclePreset, LastingPreset, EnginePower, MaxSpeed, Controllability)
    float EnginePower = 0, MaxSpeed = 0, Controllability = 0;
};

struct CarPreset : VehiclePreset {
    FIELDS_OF(CarPreset, VehiclePreset, CarType, EngineCapacity)
    CarAssetType CarType = CarAssetType::A;
    float EngineCapacity = 0;
};

struct MotorcyclePreset : VehiclePreset {
    FIELDS_OF(MotorcyclePreset, VehiclePreset, MotorcycleType)
    MotorcyclePreset() { AgeMax = 20; }
    MotorcycleAssetType MotorcycleType = MotorcycleAssetType::Chopper;
};

struct RealEstatePreset : LastingPreset {
    FIELDS_OF(RealEstatePreset, LastingPreset, RealEstateType)
    RealEstateAssetType RealEstateType = RealEstateAssetType::Caravan;
};

struct JewelryPreset : AssetPreset {
    FIELDS_OF(JewelryPreset, AssetPreset, JewelryAssetType, Metals, Gems)
    ::JewelryAssetType JewelryAssetType = ::JewelryAssetType::Necklace;
    std::vector<JewelryAssetMetal> Metals;
    std::vector<JewelryAssetGem> Gems;
};

struct BusinessPreset : AssetPreset {
    FIELDS_OF(BusinessPreset, AssetPreset, EstimatedValue, BusinessType, StartConditionRange, Tier, Icon)
    FloatRange EstimatedValue;
    ::BusinessType BusinessType = ::BusinessType::NailSalon;
    FloatRange StartConditionRange;
    std::int32_t Tier = 0;
    DividedResources<ui::Sprite> Icon;
};

/// A shop as the settings know it; `AssetDealer` is the one that is open this year. This base sells nothing.
struct Dealer {
    FIELDS(Dealer, Name, Description, Icon, Background, MinimalCost, MinimalCondition, PriceTier)
    virtual ~Dealer() = default;

    std::string Name, Description; ///< keys of the common texts
    ui::Sprite Icon, Background;
    float MinimalCost = 0;      ///< of a jewel
    float MinimalCondition = 0; ///< of a car
    AssetItemPriceTier PriceTier = AssetItemPriceTier::Cheap;

    virtual AssetItemType Kind() const { return AssetItemType::None; }
    virtual std::vector<const AssetPreset*> Presets() const { return {}; }
    /// None when it is not sold here.
    const AssetPreset* PresetByGuid(const std::string& guid) const;
};

template<class Preset, AssetItemType Sells> struct DealerOf : Dealer {
    FIELDS_OF(DealerOf, Dealer, _presets)
    std::vector<Preset> _presets;

    AssetItemType Kind() const override { return Sells; }
    std::vector<const AssetPreset*> Presets() const override {
        std::vector<const AssetPreset*> all;
        for (const Preset& preset : _presets) all.push_back(&preset);
        return all;
    }
};

using CarDealer = DealerOf<CarPreset, AssetItemType::Car>;
using MotorcycleDealer = DealerOf<MotorcyclePreset, AssetItemType::Motorcycle>;
using RealEstateBroker = DealerOf<RealEstatePreset, AssetItemType::RealEstate>;

struct Jeweler : DealerOf<JewelryPreset, AssetItemType::Jewelry> {
    FIELDS_OF(Jeweler, DealerOf, BackgroundLayers, IsFakeDealer)
    std::vector<ui::Sprite> BackgroundLayers; ///< the last one is the showcase
    bool IsFakeDealer = false;
};

/// It has no door: the gangs offer its businesses to members of one rank.
struct BusinessDealer : DealerOf<BusinessPreset, AssetItemType::Business> {
    FIELDS_OF(BusinessDealer, DealerOf, GangRank)
    std::int32_t GangRank = 0;
};
