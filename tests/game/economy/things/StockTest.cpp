/*
 * Checks what the shops sell: the names of things, the rules by which stock is generated, the
 * faults reported for bad settings, and what a player meets when buying. The `Stock` tests
 * generate assets into a bare world and read each shop as the belongings of its dealer. The
 * content test spoils one setting at a time and expects both a named fault and a generation that
 * still returns. The `Shopper` tests need the whole game, since they age the player and look at
 * the entries on the screen.
 */
#include "game/core/ContentCheck.h"
#include "game/economy/assets/AssetsText.h"
#include "game/economy/market/AssetLooks.h"
#include "game/economy/things/Shopper.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/LaunchSettings.h"

using namespace Components;

namespace {

/// The shops alone.
struct Stock : testing::Test {
    engine::Runtime Fresh;
    ecs::World World;

    Stock() { LocalizationProvider::Load("en"); }
    /// In the order of `AssetsSettings::Dealers`.
    std::vector<Belongings::List> Open() {
        // Has to come first: the world is empty until then, and the query below would find no
        // dealer.
        WorldGenerator::GenerateAssets(World, "world");
        std::vector<Belongings::List> shops;
        for (ecs::Entity entity : ecs::Query<ecs::Inc<AssetDealerComponent>>(World))
            shops.push_back(Belongings::Of(World, entity.At<AssetDealerComponent>().Dealer->Id));
        return shops;
    }
};

TEST_F(Stock, IsNamedInTheOrderOfEachLanguage) {
    using Kind = JewelryAssetType;
    using Gem = JewelryAssetGem;
    auto jewel = [](Kind kind, Gem gem) {
        return AssetsText::JewelryString(JewelryAsset({}, kind, JewelryAssetMetal::RoseGold, gem, 1, false));
    };
    // Loading a language changes what `jewel` answers from then on, so the names are collected
    // before the next language is loaded.
    auto names = [&](const char* language) {
        LocalizationProvider::Load(language);
        // Each kind is tried with and without a gem, as the two may need different texts.
        for (Kind kind : reflect::ValuesOf<Kind>())
            for (Gem gem : {Gem::None, Gem::Amber}) EXPECT_NE(jewel(kind, gem), "") << reflect::NameOf(kind);
        return std::vector{jewel(Kind::Ring, Gem::Ruby), jewel(Kind::Earrings, Gem::None),
                           AssetsText::CarClass(CarAssetType::B),
                           AssetsText::MotorcycleClass(MotorcycleAssetType::Road)};
    };
    using Names = std::vector<std::string>;
    // The languages order the words differently: English sets metal and gem before the noun,
    // Spanish after it. A pair of earrings has no article in English but takes "unos" in Spanish,
    // so one pattern with swapped words would not do for both.
    EXPECT_EQ(names("en"), (Names{"a rose gold ruby ring", "rose gold earrings", "B-class car", "Road motorcycle"}));
    EXPECT_EQ(names("es"), (Names{"un anillo de oro rosa con rubí", "unos pendientes de oro rosa",
                                  "Coche del segmento B", "Moto de carretera"}));
}

TEST_F(Stock, FillsEveryShopByItsRules) {
    auto shops = Open();
    auto dealers = AssetsSettings::Dealers();
    // The loop below uses one index for both lists, so a difference in length must stop the test
    // here.
    ASSERT_EQ(shops.size(), dealers.size());
    for (std::size_t i = 0; i < shops.size(); ++i) {
        SCOPED_TRACE(dealers[i]->Name);
        ASSERT_EQ(shops[i].size(), 10u);
        // Filled anew for each shop. Two cars may share a type or a colour but not both: a second
        // A in the same colour makes `emplace` return false.
        std::set<std::pair<CarAssetType, std::string>> cars;
        for (const auto& thing : shops[i]) {
            EXPECT_EQ(thing->Kind, dealers[i]->Kind());
            EXPECT_GE(thing->EstimatedValue, dealers[i]->MinimalCost);
            // A float holds every whole number up to 2^24, which is 16,777,216. At that value
            // adding 1 changes nothing, so the limit stays a little below.
            EXPECT_LT(thing->EstimatedValue, 16e6f) << "above it a float loses small sums";
            if (const auto* car = thing->As<CarAsset>()) {
                EXPECT_TRUE(cars.emplace(car->Type, car->Color.ToText()).second);
                EXPECT_GE(car->Condition().Value(), dealers[i]->MinimalCondition);
            }
        }
        // The cast is null for other dealers. A jeweller's first two places must hold rings, both
        // fake or both real as the dealer is.
        if (const auto* jeweler = dynamic_cast<const Jeweler*>(dealers[i]))
            for (std::size_t ring : {0, 1}) {
                EXPECT_EQ(shops[i][ring]->As<JewelryAsset>()->Type, JewelryAssetType::Ring);
                EXPECT_EQ(shops[i][ring]->As<JewelryAsset>()->Fake, jeweler->IsFakeDealer);
            }
    }
    // Goes through the presets themselves, because one without a title might not be among the ten
    // things on sale.
    for (const Dealer* dealer : dealers)
        for (const AssetPreset* preset : dealer->Presets()) EXPECT_NE(preset->Title(), "") << preset->Guid;
}

TEST_F(Stock, OfTheSecondGameRepeatsNothingAndTintsOnlyFakes) {
    // Set before `Open`, since the stock is generated there and must already belong to the second
    // part.
    engine::Single<LaunchSettings>().VitoraVersion = PartVT::VT2;
    ASSERT_EQ(Vitora::Application::Part(), PartVT::VT2);
    SettingsProvider::Get<AssetsSettings>().ComingSoonDealers.emplace_back();
    auto shops = Open();
    EXPECT_EQ(shops.size(), AssetsSettings::Dealers().size()) << "it promises nothing";
    // One set for the whole town: a preset sold in one shop may not turn up in another either.
    // Motorcycles and businesses are exempt.
    std::set<std::string> presets;
    for (const auto& shop : shops)
        for (const auto& thing : shop)
            if (thing->Kind != AssetItemType::Motorcycle && thing->Kind != AssetItemType::Business) {
                EXPECT_TRUE(presets.insert(thing->PresetGuid).second) << thing->PresetGuid;
            }
    const AssetItem& jewel = *shops.front().front();
    // The same jewel is drawn twice. White is the neutral tint, so the plain picture keeps its own
    // colours, and the flag alone must change the first layer.
    EXPECT_EQ(AssetLooks::GetIconLayers(jewel).First().second, "#FFFFFF");
    EXPECT_NE(AssetLooks::GetIconLayers(jewel, true).First().second, "#FFFFFF");
}

TEST(StockContent, ThatCannotWorkIsNamedAndHangsNothing) {
    struct Case {
        const char* Fault;
        void (*Spoil)(CarSettings&, JewelrySettings&);
    };
    // Each case pairs the start of the expected message with the damage that causes it. The two
    // about `Guid` differ: one is empty, the other is valid but shared by two dealers.
    const Case cases[] = {
        {"Car.json: CarColors", [](CarSettings& cars, JewelrySettings&) { cars.CarColors.resize(1); }},
        {"Car.json: Guid", [](CarSettings& cars, JewelrySettings&) { cars.CarDealers[0]._presets[0].Guid = ""; }},
        {"Car.json: Guid",
         [](CarSettings& cars, JewelrySettings&) { cars.CarDealers[1]._presets[0] = cars.CarDealers[0]._presets[0]; }},
        {"Jewelry.json: MinimalCost",
         [](CarSettings&, JewelrySettings& jewels) { jewels.Jewelers[0].MinimalCost = 1e7f; }},
        {"Jewelry.json: MetalsSettings",
         [](CarSettings&, JewelrySettings& jewels) { jewels.MetalsSettings.resize(8); }}};
    for (const Case& test : cases) {
        // A new runtime for each case, made before the settings are spoiled, keeps the damage of
        // one case out of the next.
        engine::Runtime fresh;
        ecs::World world;
        test.Spoil(SettingsProvider::Get<CarSettings>(), SettingsProvider::Get<JewelrySettings>());
        auto faults = ContentFaults::All();
        ASSERT_FALSE(faults.empty()) << test.Fault;
        EXPECT_TRUE(faults.front().starts_with(test.Fault)) << faults.front();
        // Nothing is expected of the result. The check is that generation comes to an end with
        // such settings.
        WorldGenerator::GenerateAssets(world, "world");
    }
}

TEST_F(Shopper, FindsNewStockEveryYearAndKeepsWhatIsBought) {
    SettingsProvider::Get<AssetsSettings>().ComingSoonDealers.emplace_back().Name = "coming_soon";
    // The declarators run from left to right, so the purchase is over before the next cheapest car
    // is chosen.
    Thing car = Buy(AssetItemType::Car), unsold = CheapestOnSale(AssetItemType::Car);
    const std::size_t dealers = Model.GetCurrentNavBlock()->GetPointsOfType(Nav::CarDealer).size();
    const int age = car->As<CarAsset>()->Age();
    ASSERT_TRUE(Game.AgeUp());
    Game.Settle();
    // The pointer keeps the object alive, so its id can still be used to show that its entity has
    // left the world.
    EXPECT_FALSE(Belongings::EntityOf(World, unsold->Id));
    EXPECT_EQ(Mine(), Belongings::List{car});
    EXPECT_EQ(car->As<CarAsset>()->Age(), age + 1);
    EXPECT_EQ(car->YearsOwned(), 1);
    EXPECT_EQ(Model.GetCurrentNavBlock()->GetPointsOfType(Nav::CarDealer).size(), dealers);

    auto soon = Entry(Nav::ComingSoonDealer);
    ASSERT_TRUE(soon);
    EXPECT_TRUE(soon->GetButtonData().WorkInProgressState);
    EXPECT_FALSE(soon->GetButtonData().DisableState);
}

TEST_F(Shopper, WhoIsAChildEntersOnlyTheJewellersAndGetsNoHouseOfTheNight) {
    SetAge(*Me, 13);
    EXPECT_FALSE(Entry(Nav::Jeweler)->GetButtonData().DisableState);
    SetAge(*Me, 17);
    for (Nav dealer : {Nav::CarDealer, Nav::MotorcycleDealer, Nav::RealEstateBroker}) {
        EXPECT_TRUE(Entry(dealer)->GetButtonData().DisableState);
        EXPECT_NE(Entry(dealer)->GetButtonData().Description.find("18"), std::string::npos);
    }
    Thing brothel = Make(AssetItemType::Business, 1000);
    // Two ways to an owner are tried at 17. The direct hand-over refuses; then the owner is
    // written by hand and the request must refuse too. At 18 the same request with the same object
    // goes through, so age was the obstacle.
    EXPECT_FALSE(Ownership::HandOver(World, brothel, Me.get()));
    brothel->ChangeOwner(Me->Id, {});
    Ask(GenerateAssetItemRequest{"", brothel});
    EXPECT_TRUE(Mine().empty());
    SetAge(*Me, 18);
    Ask(GenerateAssetItemRequest{"", brothel});
    EXPECT_EQ(Mine().size(), 1u);
}

} // namespace
