/*
 * Holds the saved form of the things people own, with one plain record type for each kind. The
 * kinds share a base with identity, owner, date and value, and add figures of their own.
 * AssetSaveData gathers them in one list per kind: Add takes a thing in, and Restore gives the
 * things back as a list, which the creation system puts into the world.
 */
#pragma once

#include "game/model/assets/Belongings.h"
#include "game/save/StateHolder.h"

/// What people own: a family lives on it for generations. The stock of dealers is not kept.
namespace Save {

// The owner is kept as an id and not as a pointer, so a record stands on its own and the link is
// found again by comparing ids.
struct AssetSave {
    FIELDS(AssetSave, PresetGuid, ObjectGuid, Name, OwnerId, DateOwned, EstimatedValue, ParametersSave)
    std::string PresetGuid, ObjectGuid, Name, OwnerId;
    WorldDate DateOwned;
    float EstimatedValue = 0;
    std::vector<ParameterSaveData> ParametersSave;
};

struct CarAssetSave : AssetSave {
    FIELDS_OF(CarAssetSave, AssetSave, Type, Age, Color, EnginePower, MaxSpeed, Controllability, EngineCapacity)
    CarAssetType Type{};
    std::int32_t Age = 0;
    std::string Color; ///< RRGGBBAA
    float EnginePower = 0, MaxSpeed = 0, Controllability = 0, EngineCapacity = 0;
};

struct MotorcycleAssetSave : AssetSave {
    FIELDS_OF(MotorcycleAssetSave, AssetSave, Type, Age, Color, EnginePower, MaxSpeed, Controllability)
    MotorcycleAssetType Type{};
    std::int32_t Age = 0;
    std::string Color;
    float EnginePower = 0, MaxSpeed = 0, Controllability = 0;
};

struct JewelryAssetSave : AssetSave {
    FIELDS_OF(JewelryAssetSave, AssetSave, Type, Metal, Gem, Carat, Fake)
    JewelryAssetType Type{};
    JewelryAssetMetal Metal{};
    JewelryAssetGem Gem{};
    float Carat = 0;
    bool Fake = false;
};

struct BusinessAssetSave : AssetSave {
    FIELDS_OF(BusinessAssetSave, AssetSave, Type, Icon)
    BusinessType Type{};
    std::string Icon; ///< serves only when the preset is gone
};

struct RealEstateAssetSave : AssetSave {
    FIELDS_OF(RealEstateAssetSave, AssetSave, Type, Age, Color)
    RealEstateAssetType Type{};
    std::int32_t Age = 0;
    std::string Color;
};

// The lists are split by kind because a vector stores its elements by value: a CarAssetSave put
// among plain AssetSave entries would lose its engine figures. No world id is kept, so whoever
// restores must supply it.
struct AssetSaveData : SaveRecord<AssetSaveData> {
    FIELDS(AssetSaveData, CarAssets, MotorcycleAssets, JewerlyAssets, BusinessAssets, RealEstateAssets)
    std::vector<CarAssetSave> CarAssets;
    std::vector<MotorcycleAssetSave> MotorcycleAssets;
    std::vector<JewelryAssetSave> JewerlyAssets;
    std::vector<BusinessAssetSave> BusinessAssets;
    std::vector<RealEstateAssetSave> RealEstateAssets;

    void Add(const AssetItem& asset);
    /// An entry that makes no sense is reported and left out.
    Belongings::List Restore() const;
};

} // namespace Save
