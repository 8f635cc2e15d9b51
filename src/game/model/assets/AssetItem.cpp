/*
 * Builds ownable things and works out what they cost, earn and reveal. The basics pass down the
 * constructors to AssetItem, which restores the stored parameters first; defaults then fill just
 * the gaps, so a restored thing keeps its own condition and expense rate. Ages and years of
 * ownership are differences of whole world years. Income and the check for fakes draw random
 * numbers, so repeated calls can differ.
 */
#include "game/model/assets/AssetItem.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Person.h"

namespace {

constexpr float VehicleExpensePercent = 2;

int ThisYear() { return WorldDateModule::CurrentDate().TotalYears(); }

void AddIfMissing(Parameters<AssetParameterType>& parameters, AssetParameterType type, float value) {
    if (!parameters.Get(type)) parameters.Add(type, std::make_shared<Parameter>(value, 0, 100));
}

/// The flimsiest homes and the grandest ones are the dearest to keep.
float HomeExpensePercent(RealEstateAssetType type) {
    using enum RealEstateAssetType;
    for (auto demanding : {Caravan, Trailer, BoxHouse, CapitalHouse, HistoricBuilding, Ranch, Manor, Castle})
        if (type == demanding) return 2;
    return 1;
}

float EyeForFakes(const Parameter* talent) {
    float value = talent ? talent->Value() : 0;
    // The limits are strict: 80 gives 25, 81 gives 35. An absent talent counts as 0 and still
    // gives 7.5.
    return value > 80 ? 35 : value > 50 ? 25 : value > 30 ? 15 : 7.5f;
}

} // namespace

AssetItem::AssetItem(AssetItemType kind, AssetBasics basics)
    : BaseObject(std::move(basics.Id)),
      Kind(kind),
      Parameters(std::make_shared<::Parameters<AssetParameterType>>()),
      PresetGuid(std::move(basics.PresetGuid)),
      Title(std::move(basics.Title)),
      EstimatedValue(basics.EstimatedValue) {
    Parameters->Restore(basics.StoredParameters);
    AddIfMissing(*Parameters, AssetParameterType::Condition, basics.Condition);
}

// Compares year numbers, not full twelve months: a thing bought late in one year counts 1 as soon
// as the next begins.
int AssetItem::YearsOwned() const { return ThisYear() - DateOwned.TotalYears(); }

void AssetItem::ChangeOwner(std::string id, WorldDate dateOwned) {
    OwnerId = std::move(id);
    DateOwned = dateOwned;
}

// Keeps the year of making instead of the age, so that Age grows with the calendar: a thing aged 5
// in year 30 stores 25 and is 7 in year 32.
LastingAsset::LastingAsset(AssetItemType kind, AssetBasics basics, appearance::Color color, int age,
                           float expensePercent)
    : AssetItem(kind, std::move(basics)), Color(color), _yearBuilt(ThisYear() - age) {
    AddIfMissing(*Parameters, AssetParameterType::YearlyExpense, expensePercent);
}

int LastingAsset::Age() const { return ThisYear() - _yearBuilt; }

float LastingAsset::YearlyExpense() const {
    // The dereference relies on the constructor having added this parameter. EstimatedValue is
    // constant, so wear does not make a thing cheaper to keep.
    return Parameters->Get(AssetParameterType::YearlyExpense)->NormalizedValue() * EstimatedValue;
}

VehicleAsset::VehicleAsset(AssetItemType kind, AssetBasics basics, appearance::Color color, int age,
                           VehiclePerformance performance)
    : LastingAsset(kind, std::move(basics), color, age, VehicleExpensePercent), VehiclePerformance(performance) {}

CarAsset::CarAsset(AssetBasics basics, CarAssetType type, appearance::Color color, int age,
                   VehiclePerformance performance, float engineCapacity)
    : VehicleAsset(AssetItemType::Car, std::move(basics), color, age, performance),
      Type(type),
      EngineCapacity(engineCapacity) {}

MotorcycleAsset::MotorcycleAsset(AssetBasics basics, MotorcycleAssetType type, appearance::Color color, int age,
                                 VehiclePerformance performance)
    : VehicleAsset(AssetItemType::Motorcycle, std::move(basics), color, age, performance), Type(type) {}

RealEstateAsset::RealEstateAsset(AssetBasics basics, RealEstateAssetType type, appearance::Color color, int age)
    : LastingAsset(AssetItemType::RealEstate, std::move(basics), color, age, HomeExpensePercent(type)), Type(type) {}

JewelryAsset::JewelryAsset(AssetBasics basics, JewelryAssetType type, JewelryAssetMetal metal, JewelryAssetGem gem,
                           float carat, bool fake)
    : AssetItem(AssetItemType::Jewelry, std::move(basics)),
      Type(type),
      Metal(metal),
      Gem(gem),
      Carat(carat),
      Fake(fake) {}

bool JewelryAsset::FakeCheck(const Person& person) const {
    if (!Fake) return false;
    // Smarts 60 and Applied 40 give 25 + 15 = 40 percent. The sum lies between 15 and 70, so even
    // the best eye can miss a fake.
    float chance = EyeForFakes(person.Parameters->Get(ParameterType::Smarts)) +
                   EyeForFakes(person.Skills->Get(SkillType::Applied));
    return engine::Single<engine::Random>().Real(0, 100) <= chance;
}

BusinessAsset::BusinessAsset(AssetBasics basics, ::BusinessType businessType, std::string icon)
    : AssetItem(AssetItemType::Business, std::move(basics)), BusinessType(businessType), Icon(std::move(icon)) {}

float BusinessAsset::IncomeValue() const {
    auto percent = static_cast<float>(engine::Single<engine::Random>().Whole(1, 10));
    // A draw of 5 on a value of 20000 gives 1000, which the condition then scales.
    return EstimatedValue * 0.01f * percent * Condition().NormalizedValue();
}

bool BusinessAsset::MayBelongTo(const Person& person) const {
    // The person's age matters for the two named kinds alone; other businesses pass without a look
    // at the person.
    return (BusinessType != ::BusinessType::StripClub && BusinessType != ::BusinessType::Brothel) || Adults(person);
}
