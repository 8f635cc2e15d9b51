/*
 * Checks the settings of the kinds of things and looks up dealers, presets and price rows in them.
 * The checks report faults in the content, such as missing or repeated guids, too few colours or
 * prices that cannot be reached. They lean on the lookups: a guid counts as unique when FindPreset
 * leads back to the very preset under test. FindPreset in turn walks the list that Dealers puts
 * together from the settings of each kind.
 */
#include "game/economy/assets/AssetsSettings.h"

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"

#include <algorithm>
#include <set>

REGISTER_SETTINGS(AssetsSettings);
REGISTER_SETTINGS(CarSettings);
REGISTER_SETTINGS(MotorcycleSettings);
REGISTER_SETTINGS(RealEstateSettings);
REGISTER_SETTINGS(JewelrySettings);
REGISTER_SETTINGS(BusinessSettings);
// AssetsSettings declares no Check, so it is registered as settings but not here.
REGISTER_CONTENT_CHECK(CarSettings);
REGISTER_CONTENT_CHECK(MotorcycleSettings);
REGISTER_CONTENT_CHECK(RealEstateSettings);
REGISTER_CONTENT_CHECK(JewelrySettings);
REGISTER_CONTENT_CHECK(BusinessSettings);

namespace {

// Compares addresses, not contents. FindPreset returns the first match, so of two presets with one
// guid the earlier passes and the later is reported. An empty guid ends the check at once.
void CheckGuid(ContentFaults& faults, const AssetPreset& preset) {
    if (preset.Guid.empty()) return faults.Add("Guid", "a preset has none");
    faults.Require(AssetsSettings::FindPreset(preset.Guid) == &preset, "Guid", preset.Guid + " is used twice");
}

// Takes a list of any dealer type, because each kind keeps its dealers in a vector of its own
// type.
void CheckGuids(ContentFaults& faults, const auto& dealers) {
    for (const auto& dealer : dealers)
        for (const AssetPreset& preset : dealer._presets) CheckGuid(faults, preset);
}

// Tests each metal of the preset with each of its gems, because a single pair that stays below the
// minimal cost is already a fault.
void CheckJewel(ContentFaults& faults, const JewelrySettings& jewelry, const JewelryPreset& preset, float minimalCost,
                bool fake) {
    // A missing row counts as 0. That lets a piece without a gem be priced by its metal alone.
    auto dearest = [fake](const auto* row) { return !row ? 0 : fake ? row->FakePrice.Max : row->Price.Max; };
    faults.Require(!preset.Metals.empty() && !preset.Gems.empty(), preset.Guid, "lists no metal or no gem");
    for (JewelryAssetGem gem : preset.Gems)
        faults.Require(gem == JewelryAssetGem::None || jewelry.Find(gem), "GemsSettings",
                       "no row for " + reflect::NameOf(gem));
    for (JewelryAssetMetal metal : preset.Metals) {
        faults.Require(jewelry.Find(metal), "MetalsSettings", "no row for " + reflect::NameOf(metal));
        // The best case must reach the minimal cost. With a metal of at most 300, a gem of at most
        // 100 per carat and 2 carats, the limit is 300 + 2 * 100 = 500, so a minimal cost of 600
        // is reported.
        for (JewelryAssetGem gem : preset.Gems)
            faults.Require(dearest(jewelry.Find(metal)) + jewelry.GemCarat.Max * dearest(jewelry.Find(gem)) >=
                               minimalCost,
                           "MinimalCost", "out of reach for " + preset.Guid + " in " + reflect::NameOf(metal));
    }
}

} // namespace

void CarSettings::Check(ContentFaults& faults) const {
    faults.Require(!CarDealers.empty(), "CarDealers", "nobody sells cars");
    CheckGuids(faults, CarDealers);
    std::set<std::string> colors;
    // Gathered as text in a set, so a colour listed twice counts once.
    for (const appearance::Color& color : CarColors) colors.insert(color.ToText());
    // No two cars of a class stand on one yard in the same colour.
    for (const CarDealer& dealer : CarDealers) {
        std::set<CarAssetType> classes;
        for (const CarPreset& preset : dealer._presets) classes.insert(preset.CarType);
        // Each class can use each colour once: 2 classes and 5 colours give 10 different cars,
        // enough for a stock of 10, while 4 colours give 8 and are reported. A dealer without
        // presets passes.
        faults.Require(classes.empty() ||
                           std::ssize(classes) * std::ssize(colors) >= AssetsSettings::Get().GenerateAssets,
                       "CarColors", "too few for the stock of " + dealer.Name);
    }
}

void MotorcycleSettings::Check(ContentFaults& faults) const {
    CheckGuids(faults, MotorcycleDealers);
    faults.Require(!MotorcycleColors.empty(), "MotorcycleColors", "there are none");
}

void RealEstateSettings::Check(ContentFaults& faults) const {
    CheckGuids(faults, RealEstateBrokers);
    faults.Require(!Colors.empty(), "Colors", "there are none");
}

void JewelrySettings::Check(ContentFaults& faults) const {
    faults.Require(!Jewelers.empty(), "Jewelers", "nobody sells jewellery");
    CheckGuids(faults, Jewelers);
    faults.Require(Find(JewelryAssetMetal::Steel), "MetalsSettings", "no row for Steel, the ring of who has no money");
    // The ring stands outside the jewellers' presets, so CheckGuids does not reach it. A
    // jeweller's preset with the same guid would be found first, and the ring reported.
    CheckGuid(faults, DefaultWeddingRing);
    // With a minimal cost of 0, this is mainly about the rows for its metals and gems.
    CheckJewel(faults, *this, DefaultWeddingRing, 0, false);
    for (const Jeweler& jeweler : Jewelers)
        for (const JewelryPreset& preset : jeweler._presets)
            CheckJewel(faults, *this, preset, jeweler.MinimalCost, jeweler.IsFakeDealer);
}

void BusinessSettings::Check(ContentFaults& faults) const { CheckGuids(faults, Dealers); }

std::string AssetPreset::Title() const { return LocalizationProvider::GetRandom({"economy/AssetTitles"}, Guid); }

// The result points into the dealer's own presets and is not to be freed by the caller.
const AssetPreset* Dealer::PresetByGuid(const std::string& guid) const {
    for (const AssetPreset* preset : Presets())
        if (preset->Guid == guid) return preset;
    return nullptr;
}

const GemSettings* JewelrySettings::Find(JewelryAssetGem gem) const {
    auto row = std::ranges::find(GemsSettings, gem, &GemSettings::Gem);
    // Gem None gives null even if the table has a row for it, so callers can treat null as "no gem
    // to pay for".
    return row == GemsSettings.end() || gem == JewelryAssetGem::None ? nullptr : &*row;
}

const MetalSettings* JewelrySettings::Find(JewelryAssetMetal metal) const {
    auto row = std::ranges::find(MetalsSettings, metal, &MetalSettings::Metal);
    return row == MetalsSettings.end() ? nullptr : &*row;
}

std::vector<const Dealer*> AssetsSettings::Dealers() {
    std::vector<const Dealer*> all;
    // Binds each element as a Dealer by reference, so the stored addresses are those of the
    // settings' own elements and not of copies.
    auto add = [&all](const auto& dealers) {
        for (const Dealer& dealer : dealers) all.push_back(&dealer);
    };
    add(SettingsProvider::Get<JewelrySettings>().Jewelers);
    add(SettingsProvider::Get<BusinessSettings>().Dealers);
    add(SettingsProvider::Get<CarSettings>().CarDealers);
    add(SettingsProvider::Get<RealEstateSettings>().RealEstateBrokers);
    add(SettingsProvider::Get<MotorcycleSettings>().MotorcycleDealers);
    return all;
}

// Goes through the dealers in the order of Dealers and tries the default wedding ring last, as no
// dealer's list has to contain it.
const AssetPreset* AssetsSettings::FindPreset(const std::string& guid) {
    for (const Dealer* dealer : Dealers())
        if (const AssetPreset* preset = dealer->PresetByGuid(guid)) return preset;
    const JewelryPreset& ring = SettingsProvider::Get<JewelrySettings>().DefaultWeddingRing;
    return ring.Guid == guid ? &ring : nullptr;
}
