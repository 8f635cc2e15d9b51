#pragma once

#include "game/model/BaseObject.h"
#include "game/model/assets/AssetTypes.h"
#include "game/model/looks/FacePicture.h"
#include "game/model/parameters/Parameters.h"

class Person;

/// What every thing is made with.
struct AssetBasics {
    std::string PresetGuid, Title;
    float EstimatedValue = 0;
    float Condition = 100;
    /// Those of a stored thing; what is missing begins as in a new one.
    std::vector<Save::ParameterSaveData> StoredParameters{};
    std::string Id = BaseObject::NewId();
};

/// Anything that can be owned besides money. It is in the world for as long as an entity carries it, and belongs to the
/// person or dealer that `OwnerId` names.
class AssetItem : public BaseObject {
public:
    const AssetItemType Kind;
    const std::shared_ptr<::Parameters<AssetParameterType>> Parameters;
    const std::string PresetGuid, Title;
    const float EstimatedValue; ///< neither age nor condition lowers it
    std::string OwnerId;        ///< empty for a thing that is about to go
    WorldDate DateOwned;

    /// From 0 to 100.
    Parameter& Condition() const { return *Parameters->Get(AssetParameterType::Condition); }
    int YearsOwned() const;
    /// For things that are being made or restored. One that is in the world changes hands by `Ownership::HandOver`.
    void ChangeOwner(std::string id, WorldDate dateOwned);
    virtual bool MayBelongTo(const Person&) const { return true; }

    /// None when it is of another kind.
    template<class T> const T* As() const { return dynamic_cast<const T*>(this); }

protected:
    AssetItem(AssetItemType kind, AssetBasics basics);
};

/// Cars, motorcycles and homes: they have an age and a colour, and cost something every year.
class LastingAsset : public AssetItem {
public:
    const appearance::Color Color;

    int Age() const;
    float YearlyExpense() const;

protected:
    LastingAsset(AssetItemType kind, AssetBasics basics, appearance::Color color, int age, float expensePercent);

private:
    int _yearBuilt;
};

struct VehiclePerformance {
    float EnginePower = 0, MaxSpeed = 0, Controllability = 0;
};

class VehicleAsset : public LastingAsset, public VehiclePerformance {
protected:
    VehicleAsset(AssetItemType kind, AssetBasics basics, appearance::Color color, int age,
                 VehiclePerformance performance);
};

class CarAsset : public VehicleAsset {
public:
    CarAsset(AssetBasics basics, CarAssetType type, appearance::Color color, int age, VehiclePerformance performance,
             float engineCapacity);

    const CarAssetType Type;
    const float EngineCapacity;
};

class MotorcycleAsset : public VehicleAsset {
public:
    MotorcycleAsset(AssetBasics basics, MotorcycleAssetType type, appearance::Color color, int age,
                    VehiclePerformance performance);

    const MotorcycleAssetType Type;
};

class RealEstateAsset : public LastingAsset {
public:
    RealEstateAsset(AssetBasics basics, RealEstateAssetType type, appearance::Color color, int age);

    const RealEstateAssetType Type;
};

class JewelryAsset : public AssetItem {
public:
    JewelryAsset(AssetBasics basics, JewelryAssetType type, JewelryAssetMetal metal, JewelryAssetGem gem, float carat,
                 bool fake);

    const JewelryAssetType Type;
    const JewelryAssetMetal Metal;
    const JewelryAssetGem Gem;
    const float Carat;
    const bool Fake;

    /// Whether this person notices a fake; drawn anew at each look.
    bool FakeCheck(const Person& person) const;
};

class BusinessAsset : public AssetItem {
public:
    BusinessAsset(AssetBasics basics, ::BusinessType businessType, std::string icon);

    const ::BusinessType BusinessType;
    const std::string Icon;

    /// Another amount at every call.
    float IncomeValue() const;
    /// The houses of the night life are for adults only.
    bool MayBelongTo(const Person& person) const override;
};

namespace Components {

struct AssetItemComponent {
    std::string WorldId;
    std::shared_ptr<::AssetItem> AssetItem;
};

} // namespace Components
