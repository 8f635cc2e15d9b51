/*
 * Turns the things that people own into save entries and back. On saving, the setter walks the
 * world and `Add` sorts each thing into the list of its kind. On loading, `Restore` checks each
 * entry, rebuilds the thing with its old id, gives it back to its owner and orders the result by
 * date. It returns the things and does not put them into the world itself.
 */
#include "game/economy/assets/AssetSaveData.h"

#include "game/economy/assets/AssetsSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <set>

using namespace Components;

namespace {

constexpr float DearestThing = 1e9f;
constexpr int OldestThing = 10000;
constexpr appearance::Color PlainColor{0.72f, 0.7f, 0.74f, 1};

// Writes eight hex digits in the order red, green, blue, alpha: (1, 0.5, 0, 1) becomes FF8000FF,
// as 0.5 * 255 is 127.5 and rounds to 128. The clamp keeps a channel from spilling into its
// neighbour's digits, and the buffer has room for the closing zero.
std::string ColorToSave(const appearance::Color& color) {
    // Unsigned, because a channel of 255 shifted by 24 does not fit into a signed 32-bit number.
    auto step = [](float channel) { return static_cast<unsigned>(std::lround(std::clamp(channel, 0.f, 1.f) * 255)); };
    char text[9];
    std::snprintf(text, sizeof text, "%08X",
                  step(color.R) << 24 | step(color.G) << 16 | step(color.B) << 8 | step(color.A));
    return text;
}

appearance::Color ColorFromSave(std::string_view text) {
    std::uint32_t number = 0;
    // Parsing must use up all eight characters, so a prefix such as 0x or a stray letter leads to
    // the plain colour instead of half a number.
    if (text.size() != 8 || std::from_chars(text.begin(), text.end(), number, 16).ptr != text.end()) return PlainColor;
    // The shift binds tighter than the mask. From FF8000FF, a shift of 16 leaves FF80 and the mask
    // keeps 80, which is 128 / 255 or about 0.502.
    auto channel = [number](int shift) { return static_cast<float>(number >> shift & 255) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

/// Appends an entry with all that its kind shares with others.
template<class Entry, class Asset> Entry& AppendEntry(std::vector<Entry>& list, const Asset& asset) {
    // The reference that is returned holds only until the next entry is added to the same list,
    // since the vector may then move its contents.
    Entry& entry = list.emplace_back();
    // Filled by position, so the values must follow the order of the fields in `AssetSave`.
    static_cast<Save::AssetSave&>(entry) = {asset.PresetGuid,
                                            asset.Id,
                                            asset.Title,
                                            asset.OwnerId,
                                            asset.DateOwned,
                                            asset.EstimatedValue,
                                            asset.Parameters->SaveList()};
    if constexpr (std::derived_from<Asset, LastingAsset>) {
        entry.Type = asset.Type;
        entry.Age = asset.Age();
        entry.Color = ColorToSave(asset.Color);
    }
    if constexpr (std::derived_from<Asset, VehicleAsset>) {
        entry.EnginePower = asset.EnginePower;
        entry.MaxSpeed = asset.MaxSpeed;
        entry.Controllability = asset.Controllability;
    }
    return entry;
}

// Sets no condition, unlike a new draw, but hands over the stored parameters, and keeps the old id
// so that references by id still match. Owner and date are not part of it; `Restore` sets them
// afterwards.
AssetBasics StoredBasics(const Save::AssetSave& save) {
    return {.PresetGuid = save.PresetGuid,
            .Title = save.Name,
            .EstimatedValue = save.EstimatedValue,
            .StoredParameters = save.ParametersSave,
            .Id = save.ObjectGuid};
}

std::shared_ptr<AssetItem> ThingOf(const Save::CarAssetSave& save) {
    return std::make_shared<CarAsset>(StoredBasics(save), save.Type, ColorFromSave(save.Color), save.Age,
                                      VehiclePerformance{save.EnginePower, save.MaxSpeed, save.Controllability},
                                      save.EngineCapacity);
}

std::shared_ptr<AssetItem> ThingOf(const Save::MotorcycleAssetSave& save) {
    return std::make_shared<MotorcycleAsset>(StoredBasics(save), save.Type, ColorFromSave(save.Color), save.Age,
                                             VehiclePerformance{save.EnginePower, save.MaxSpeed, save.Controllability});
}

std::shared_ptr<AssetItem> ThingOf(const Save::JewelryAssetSave& save) {
    return std::make_shared<JewelryAsset>(StoredBasics(save), save.Type, save.Metal, save.Gem, save.Carat, save.Fake);
}

std::shared_ptr<AssetItem> ThingOf(const Save::BusinessAssetSave& save) {
    // The icon of the current settings wins. The saved one serves when the preset is gone or its
    // id now belongs to another kind, as the cast gives null in both cases.
    const auto* preset = dynamic_cast<const BusinessPreset*>(AssetsSettings::FindPreset(save.PresetGuid));
    return std::make_shared<BusinessAsset>(StoredBasics(save), save.Type, preset ? preset->Icon.Value() : save.Icon);
}

std::shared_ptr<AssetItem> ThingOf(const Save::RealEstateAssetSave& save) {
    return std::make_shared<RealEstateAsset>(StoredBasics(save), save.Type, ColorFromSave(save.Color), save.Age);
}

// Both limits are inclusive. A value that is not a number fails the comparisons and is refused
// too. Entries without an `Age` skip the first check at compile time.
template<class Entry> bool MakesSense(const Entry& save) {
    if constexpr (requires { save.Age; })
        if (save.Age < 0 || save.Age > OldestThing) return false;
    return save.EstimatedValue >= 0 && save.EstimatedValue <= DearestThing && !save.ObjectGuid.empty();
}

class SetSaveDataAsset : public SaveSetter<Save::AssetSaveData> {
    ecs::Filter<ecs::Inc<AssetItemComponent>> _things{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};

    void Fill(Save::AssetSaveData& record) override {
        std::set<std::string> people;
        // The ids are collected first, as the owner of a thing may be anyone in the world. What a
        // shop owns is thereby left out, which fits shops that are made anew every year.
        for (ecs::Entity entity : _people) people.insert(entity.At<PersonComponent>().Person->Id);
        for (ecs::Entity entity : _things)
            if (const auto thing = Belongings::On(entity); thing && people.contains(thing->OwnerId)) record.Add(*thing);
    }
};
REGISTER_SAVE_SETTER(SetSaveDataAsset);

} // namespace

void Save::AssetSaveData::Add(const AssetItem& asset) {
    if (const auto* car = asset.As<CarAsset>()) AppendEntry(CarAssets, *car).EngineCapacity = car->EngineCapacity;
    if (const auto* motorcycle = asset.As<MotorcycleAsset>()) AppendEntry(MotorcycleAssets, *motorcycle);
    if (const auto* home = asset.As<RealEstateAsset>()) AppendEntry(RealEstateAssets, *home);
    if (const auto* business = asset.As<BusinessAsset>()) {
        BusinessAssetSave& entry = AppendEntry(BusinessAssets, *business);
        entry.Type = business->BusinessType;
        entry.Icon = business->Icon;
    }
    if (const auto* jewel = asset.As<JewelryAsset>()) {
        JewelryAssetSave& entry = AppendEntry(JewerlyAssets, *jewel);
        entry.Type = jewel->Type;
        entry.Metal = jewel->Metal;
        entry.Gem = jewel->Gem;
        entry.Carat = jewel->Carat;
        entry.Fake = jewel->Fake;
    }
}

Belongings::List Save::AssetSaveData::Restore() const {
    Belongings::List things;
    auto restore = [&things](const auto& entries) {
        for (const auto& entry : entries) {
            // A bad entry costs only itself: it is reported by name and the rest still load.
            if (MakesSense(entry))
                things.emplace_back(ThingOf(entry))->ChangeOwner(entry.OwnerId, entry.DateOwned);
            else
                CommonUtils::SendHandledError("The saved asset \"" + entry.Name + "\" makes no sense and is left out");
        }
    };
    // As the shops open: what was bought in one year stands in their order.
    restore(JewerlyAssets);
    restore(BusinessAssets);
    restore(CarAssets);
    restore(RealEstateAssets);
    restore(MotorcycleAssets);
    // Stability keeps the order of the calls above among equal dates. A home of an earlier date
    // comes before a ring and a car that share a later one, and of those two the ring comes first.
    std::ranges::stable_sort(things, {}, [](const auto& thing) { return thing->DateOwned; });
    return things;
}
