/*
 * Fills the world with the shops of one year and draws the things they sell. `GenerateAssets`
 * hands each dealer of the settings to one `Stocking`, which posts the open shop, draws its stock
 * through `GenerateAsset` or `GenerateCarAsset`, makes the shop the owner and posts each thing. A
 * draw may fail and yield null; such a thing is skipped, so a shop can end up with fewer things
 * than the settings ask for.
 */
#include "game/economy/assets/AssetGenerator.h"

#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/ui/facade/Application.h"

#include <cmath>
#include <set>

using namespace Components;

namespace {

/// Of a draw that may fail. Then the thing is left out: no settings make a year hang.
constexpr int MostTries = 100;

// An empty list gives a default value instead of an invalid index. For preset pointers that is
// null, which `GenerateAsset` turns into no thing and `Add` then drops.
template<class T> T AnyOf(const std::vector<T>& candidates) {
    return candidates.empty() ? T{} : candidates[static_cast<std::size_t>(Chance().Whole(int(candidates.size())))];
}

AssetBasics BasicsOf(const AssetPreset& preset, float value) {
    return {.PresetGuid = preset.Guid,
            .Title = preset.Title(),
            .EstimatedValue = value,
            .Condition = Chance().Real(50, 100)};
}

/// What cars, motorcycles and homes draw alike.
struct LastingDraw {
    // Members are initialised in the order they are declared below, so the random draws run
    // colour, age, value, condition. Moving a member changes that sequence.
    LastingDraw(const LastingPreset& preset, const AssetPalette& palette)
        : Color(AnyOf(palette)),
          Age(Chance().Whole(preset.AgeMin, preset.AgeMax)),
          Basics(BasicsOf(preset, Chance().Real(preset.EstimatedValueMin, preset.EstimatedValueMax))) {}

    appearance::Color Color;
    int Age;
    AssetBasics Basics;
};

VehiclePerformance PerformanceOf(const VehiclePreset& preset) {
    return {preset.EnginePower, preset.MaxSpeed, preset.Controllability};
}

std::shared_ptr<AssetItem> MakeMotorcycle(const MotorcyclePreset& preset) {
    LastingDraw drawn(preset, SettingsProvider::Get<MotorcycleSettings>().MotorcycleColors);
    return std::make_shared<MotorcycleAsset>(std::move(drawn.Basics), preset.MotorcycleType, drawn.Color, drawn.Age,
                                             PerformanceOf(preset));
}

std::shared_ptr<AssetItem> MakeHome(const RealEstatePreset& preset) {
    LastingDraw drawn(preset, SettingsProvider::Get<RealEstateSettings>().Colors);
    return std::make_shared<RealEstateAsset>(std::move(drawn.Basics), preset.RealEstateType, drawn.Color, drawn.Age);
}

std::shared_ptr<AssetItem> MakeBusiness(const BusinessPreset& preset) {
    AssetBasics basics = BasicsOf(preset, preset.EstimatedValue.GetRandom());
    // Replaces the condition between 50 and 100 that `BasicsOf` has drawn, because a business
    // preset brings its own range.
    basics.Condition = preset.StartConditionRange.GetRandom();
    return std::make_shared<BusinessAsset>(std::move(basics), preset.BusinessType, preset.Icon.Value());
}

// Metal and gem are drawn once, carat and value again on each try, until the value reaches
// `minimalCost`. With a metal at 100 to 200, a gem at 1000 to 2000 per carat and 0.5 carat, the
// value lies between 600 and 1200. If the range stays below the minimum, all tries fail and the
// result is null.
std::shared_ptr<AssetItem> MakeJewel(const JewelryPreset& preset, float minimalCost, bool isFake) {
    const auto& settings = SettingsProvider::Get<JewelrySettings>();
    JewelryAssetMetal metal = AnyOf(preset.Metals);
    JewelryAssetGem gem = AnyOf(preset.Gems);
    auto priceOf = [isFake](const auto* row) { return !row ? FloatRange() : isFake ? row->FakePrice : row->Price; };
    FloatRange forMetal = priceOf(settings.Find(metal)), forCarat = priceOf(settings.Find(gem));
    for (int tries = 0; tries < MostTries; ++tries) {
        // Carats are kept to two decimals, so 0.127 becomes 0.13. Without a gem they are zero and
        // the metal alone makes the price.
        float carat = gem == JewelryAssetGem::None ? 0 : std::round(settings.GemCarat.GetRandom() * 100) / 100;
        float value = Chance().Real(forMetal.Min + carat * forCarat.Min, forMetal.Max + carat * forCarat.Max);
        if (value < minimalCost) continue;
        AssetBasics basics = BasicsOf(preset, value);
        if (isFake) basics.Title = StringUtils::Format(CommonText("fake_jewelry_prefix"), {basics.Title});
        return std::make_shared<JewelryAsset>(std::move(basics), preset.JewelryAssetType, metal, gem, carat, isFake);
    }
    return nullptr;
}

/// Opens the shops of one year.
class Stocking {
public:
    // Keeps references to both arguments, which must outlive it. One object has to serve all shops
    // of a year, because `_madePresets` is shared between them.
    Stocking(ecs::World& world, const std::string& worldId) : _world(world), _worldId(worldId) {}

    void Open(const Dealer& dealer) {
        std::string name = CommonText(dealer.Name), description = CommonText(dealer.Description);
        auto open = std::make_shared<AssetDealer>(name, description, dealer.Icon, dealer.Kind());
        _world.Post(AssetDealerComponent{_worldId, open});
        for (const auto& asset : StockOf(dealer)) {
            // The shop's new id marks the thing as its stock, which is what `AssetDealer::InStock`
            // compares. It is set before the post, so the thing enters the world with its owner.
            asset->ChangeOwner(open->Id, {});
            _world.Post(AssetItemComponent{_worldId, asset});
        }
    }

private:
    Belongings::List StockOf(const Dealer& dealer) {
        Belongings::List stock;
        const std::vector<const AssetPreset*> presets = dealer.Presets();
        if (presets.empty()) return stock;
        const auto* jeweler = dynamic_cast<const Jeweler*>(&dealer);
        const auto* carDealer = dynamic_cast<const CarDealer*>(&dealer);
        if (jeweler) AddRings(*jeweler, stock);
        // Rings that made it into the stock count towards the total: with 10 things asked for and
        // 2 rings present, 8 more draws follow. `std::ssize` is signed, so more rings than things
        // asked for simply end the loop. A failed draw still uses up its turn.
        for (auto left = AssetsSettings::Get().GenerateAssets - std::ssize(stock); left > 0; --left)
            Add(carDealer ? AnotherCar(*carDealer, stock)
                          : WorldGenerator::GenerateAsset(AnyOf(presets), dealer.MinimalCost,
                                                          jeweler && jeweler->IsFakeDealer),
                stock);
        return stock;
    }

    /// Who wants to propose always finds some.
    void AddRings(const Jeweler& jeweler, Belongings::List& stock) {
        std::vector<const AssetPreset*> rings;
        for (const JewelryPreset& preset : jeweler._presets)
            if (preset.JewelryAssetType == JewelryAssetType::Ring) rings.push_back(&preset);
        for (int left = SettingsProvider::Get<JewelrySettings>().GenerateRings; left > 0; --left)
            Add(WorldGenerator::GenerateAsset(AnyOf(rings), jeweler.MinimalCost, jeweler.IsFakeDealer), stock);
    }

    // Draws both the model and the colour again after a clash. `StockOf` has checked that there
    // are presets, without which the dereference would hit null. A car drawn at condition 55 for a
    // dealer with a minimum of 70 is raised to 70.
    static std::shared_ptr<AssetItem> AnotherCar(const CarDealer& dealer, const Belongings::List& stock) {
        for (int tries = 0; tries < MostTries; ++tries) {
            const auto& preset = static_cast<const CarPreset&>(*AnyOf(dealer.Presets()));
            auto car = WorldGenerator::GenerateCarAsset(preset, stock);
            if (!car) continue;
            if (car->Condition().Value() < dealer.MinimalCondition) car->Condition().Set(dealer.MinimalCondition);
            return car;
        }
        return nullptr;
    }

    void Add(std::shared_ptr<AssetItem> asset, Belongings::List& stock) {
        if (!asset) return;
        // The second game shows no home, car or jewel twice.
        bool once = _eachOnce && asset->Kind != AssetItemType::Motorcycle && asset->Kind != AssetItemType::Business;
        // `insert` reports false for a preset that some shop of this year already shows, and the
        // thing is then dropped without a replacement.
        if (!once || _madePresets.insert(asset->PresetGuid).second) stock.push_back(std::move(asset));
    }

    ecs::World& _world;
    const std::string& _worldId;
    const bool _eachOnce = Vitora::Application::Part() == PartVT::VT2;
    std::set<std::string> _madePresets;
};

} // namespace

std::shared_ptr<AssetItem> WorldGenerator::GenerateAsset(const AssetPreset* preset, float minimalCost, bool isFake) {
    // The empty list means that there is no other car to clash with, so a car made this way does
    // not fail over its colour.
    if (auto* car = dynamic_cast<const CarPreset*>(preset)) return GenerateCarAsset(*car, {});
    if (auto* motorcycle = dynamic_cast<const MotorcyclePreset*>(preset)) return MakeMotorcycle(*motorcycle);
    if (auto* home = dynamic_cast<const RealEstatePreset*>(preset)) return MakeHome(*home);
    if (auto* business = dynamic_cast<const BusinessPreset*>(preset)) return MakeBusiness(*business);
    if (auto* jewel = dynamic_cast<const JewelryPreset*>(preset)) return MakeJewel(*jewel, minimalCost, isFake);
    return nullptr;
}

// Compares class and colour, not the model: beside a red car of class A, a red one of another
// class A model is refused, but a red one of a different class is made.
std::shared_ptr<CarAsset> WorldGenerator::GenerateCarAsset(const CarPreset& preset, const Belongings::List& cars) {
    LastingDraw drawn(preset, SettingsProvider::Get<CarSettings>().CarColors);
    for (const auto& other : cars)
        if (auto* car = other->As<CarAsset>(); car && car->Type == preset.CarType && car->Color == drawn.Color)
            return nullptr;
    return std::make_shared<CarAsset>(std::move(drawn.Basics), preset.CarType, drawn.Color, drawn.Age,
                                      PerformanceOf(preset), preset.EngineCapacity);
}

void WorldGenerator::GenerateAssets(ecs::World& world, const std::string& worldId) {
    Stocking stocking(world, worldId);
    for (const Dealer* dealer : AssetsSettings::Dealers()) stocking.Open(*dealer);
    // These are plain `Dealer` objects without presets, so they open with an empty stock and serve
    // only as menu entries.
    if (Vitora::Application::Part() != PartVT::VT1) return;
    for (const Dealer& dealer : AssetsSettings::Get().ComingSoonDealers) stocking.Open(dealer);
}
