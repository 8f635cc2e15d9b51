/*
 * Starts a new life, gives the character five assets generated from presets, and clicks through
 * the navigation to the screen that the given name leads to. Show needs no earlier call, since it
 * begins the life itself. The assets are handed over before the first click, so the screens open
 * with them already owned.
 */
#include "support/samples/SampleThings.h"

#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"

const std::vector<std::string> SampleThings::Names = {"mine", "one",         "shops", "shops-locked",
                                                      "cars", "motorcycles", "homes", "jewels"};

void SampleThings::Show(const std::string& name) {
    using enum NavigationElementType;
    const auto& model = Vitora::Model::Instance();
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    NewLife();
    // "shops-locked" takes the same clicks as "shops"; only the shorter life, 15 instead of 30,
    // sets the two apart.
    Live(name == "shops-locked" ? 15 : 30);
    for (const char* preset : {"home-timber-cottage", "car-tolly-button", "motorcycle-gnatt-coastline",
                               "jewel-drop-earrings", "business-launderette"})
        Ownership::HandOver(*model.World(), WorldGenerator::GenerateAsset(AssetsSettings::FindPreset(preset)),
                            model.GetCharacter().get());

    const std::map<std::string, std::vector<NavigationElementType>> ways = {
        {"mine", {AssetsScreen}},
        {"one", {AssetsScreen, AssetItem}},
        {"shops", {AssetsScreen, Shopping}},
        {"shops-locked", {AssetsScreen, Shopping}},
        {"cars", {AssetsScreen, Shopping, CarDealer}},
        {"motorcycles", {AssetsScreen, Shopping, MotorcycleDealer}},
        {"homes", {AssetsScreen, Shopping, RealEstateBroker}},
        {"jewels", {AssetsScreen, Shopping, Jeweler}}};
    // A name without an entry in the map makes at() throw, so a new one in Names needs its way
    // here too.
    for (NavigationElementType entry : ways.at(name)) {
        model.SendPointClickOfType(entry);
        Pass(1);
    }
}
