/*
 * Follows belongings, bills and debts through saving and loading. The usual course is to buy, ask
 * for a save, perhaps edit the records and write them again, then start the scene anew and
 * compare. Such a start replaces the world, so what is read afterwards comes from `Model.World()`
 * and a newly fetched `MyEntity`, while the old `Me` serves for its id. Bills are counted apart
 * from things, because either could come back without the other.
 */
#include "engine/Analytics.h"
#include "engine/Json.h"
#include "engine/ui/Stage.h"
#include "game/economy/Bankruptcy.h"
#include "game/economy/Payments.h"
#include "game/economy/assets/AssetSaveData.h"
#include "game/economy/market/AssetLooks.h"
#include "game/economy/things/Shopper.h"
#include "game/health/HealthSystem.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"

using namespace Components;

namespace {

struct StoredThings : Shopper {
    /// The scene starts again from the files; `World` and `Me` are those of before.
    void Reload() {
        engine::Single<ui::Stage>().Load("GameScene");
        Game.Pass(3);
        EXPECT_EQ(Shown("header"), "") << "nothing comes over the start screen";
        Answer(0);
        MyEntity = Model.GetFirst<CharacterComponent>();
    }
    Belongings::List Loaded() const { return Belongings::Of(*Model.World(), Me->Id); }
    float Upkeep() const { return Ownership::UpkeepOf(*Model.World(), Me->Id); }
    // A character with no payer component gets an empty one here and counts as having no bills.
    std::size_t Bills() const { return MyEntity.GetOrAdd<PaymentPayer>().PaymentsId.size(); }

    // Loaded things are new objects, so they are compared as text: the saved record plus the
    // layers of the icon. The map sorts by id and thereby hides the order, which needs its own
    // check.
    static std::map<std::string, std::string> Portraits(const Belongings::List& things) {
        std::map<std::string, std::string> portraits;
        for (const auto& thing : things) {
            Save::AssetSaveData record;
            record.Add(*thing);
            portraits[thing->Id] = json::Write(record) + AssetPicture::TextOf(AssetLooks::GetIconLayers(*thing));
        }
        return portraits;
    }
};

TEST_F(StoredThings, ComeBackAsTheyWereWithOneBillEach) {
    using enum AssetItemType;
    for (AssetItemType kind : {RealEstate, Car, Jewelry, Motorcycle, Business}) Buy(kind);
    // The ring is handed over a year after the five purchases, so the things do not all share one
    // date.
    WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
    Own(Jewelry, 50);
    const auto mine = Mine();
    const auto before = Portraits(mine);
    const float upkeep = Upkeep();
    ASSERT_EQ(before.size(), 6u);
    Ask(SaveDataRequest{});
    Reload();
    EXPECT_EQ(Portraits(Loaded()), before);
    constexpr auto id = [](const Thing& thing) { return thing->Id; };
    EXPECT_TRUE(std::ranges::equal(Loaded(), mine, {}, id, id)) << "in another order";
    EXPECT_FLOAT_EQ(Upkeep(), upkeep);
    EXPECT_EQ(Bills(), 3u);

    // Sent through `Model`, because `Ask` would post to the world from before the load.
    Model.Send(AssetItemSell{Belongings::Of(*Model.World(), Me->Id, Car).front()});
    Game.Settle();
    EXPECT_EQ(Bills(), 2u) << "a sale ends the bill after a load too";
}

TEST_F(StoredThings, ThatMakeNoSenseCostOnlyThemselves) {
    Buy(AssetItemType::Car);
    Buy(AssetItemType::RealEstate);
    Ask(SaveDataRequest{});
    auto& manager = engine::Single<SaveDataManager>();
    auto& record = manager.GetSaveData<Save::AssetSaveData>();
    const float value = record.CarAssets.at(0).EstimatedValue;
    // The car loses its colour, preset and parameters but keeps its value, and must survive with a
    // stand-by picture. The house gets a value below zero and must be dropped, together with its
    // bill.
    record.CarAssets[0].Color = "blue";
    record.CarAssets[0].PresetGuid = "gone";
    record.CarAssets[0].ParametersSave.clear();
    record.RealEstateAssets.at(0).EstimatedValue = -5;
    manager.SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, WorldDateModule::CurrentDate());
    int reports = 0;
    engine::Single<engine::Analytics>().OnEvent = [&](const std::string& event, auto&) {
        reports += event == "HandleError";
    };
    Reload();
    // The handler holds a reference to the local `reports`, so it is taken off before the test
    // ends.
    engine::Single<engine::Analytics>().OnEvent = {};
    ASSERT_EQ(Loaded().size(), 1u);
    EXPECT_EQ(Loaded()[0]->EstimatedValue, value);
    EXPECT_EQ(AssetLooks::GetIconLayers(*Loaded()[0]).First().first, "parcel/shadow");
    EXPECT_EQ(Bills(), 1u);
    EXPECT_EQ(reports, 1);
}

TEST_F(StoredThings, CostNothingWhenAnEarlierVersionHasLostThem) {
    const Thing home = Buy(AssetItemType::RealEstate);
    Buy(AssetItemType::Car);
    Ask(CreatePaymentRequest{.PaymentId = "fee", .OwnerId = "school", .TargetId = Me->Id});
    Ask(SaveDataRequest{});
    auto& manager = engine::Single<SaveDataManager>();
    auto& things = manager.GetSaveData<Save::AssetSaveData>();
    things.RealEstateAssets.clear();
    things.CarAssets.clear();
    // Makes two kinds of orphan: the bill of the home now names no owner, that of the car names a
    // thing that is gone. The fee must stay, although "school" is no belonging either.
    for (auto& owner : manager.GetSaveData<Save::PaymentSaveData>().OwnersSave)
        if (owner.OwnerId == home->Id) owner.OwnerId.clear(); // as the next save of that version had it
    manager.SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, WorldDateModule::CurrentDate());
    Reload();
    EXPECT_EQ(MyEntity.At<PaymentPayer>().PaymentsId, std::vector<std::string>{"fee"});
}

TEST_F(StoredThings, GoWithTheirBillWhenTimeGoesBack) {
    HealthSystem::SetRandomDeathDisableYears(10);
    for (int year = 0; year < 2; ++year) ASSERT_TRUE(Game.AgeUp());
    while (Game.AnswerPopup()) Game.Settle();
    Game.Settle();
    // Bought after the two years and saved, so the car is in the files as well when the player
    // goes back to a time before it.
    Buy(AssetItemType::Car);
    Ask(SaveDataRequest{});
    ASSERT_TRUE(Game.Press("ageMinus"));
    Game.Pass(1);
    ASSERT_TRUE(Game.Press("Go back"));
    Game.Pass(5);
    MyEntity = Model.GetFirst<CharacterComponent>();
    EXPECT_TRUE(Loaded().empty());
    EXPECT_EQ(Bills(), 0u);
}

TEST_F(StoredThings, ADebtGoesOnAfterALoadAndAYearOfGraceIsKept) {
    Ask(CreatePaymentRequest{.PaymentId = "fee", .OwnerId = "school", .TargetId = Me->Id, .YearsOfDebtPayment = 1});
    SetMoney(MyEntity, -5000);
    Game.Settle();
    EXPECT_TRUE(Tells("economy/Bankruptcy", "warning/description"));
    Answer();
    Ask(SaveDataRequest{});
    Reload();
    EXPECT_TRUE(Model.GetFirst<BankruptcyProcess>());
    EXPECT_FALSE(CurrentPopup()) << "a look at the phone is no reason to warn again";
    // Still 1: neither the load nor the debt may use up the year of grace before a year has
    // passed.
    EXPECT_EQ(Model.GetEntities<PaymentOwner>().back().At<PaymentOwner>().Payments.at(0)->YearsOfDebtPayment, 1);
}

} // namespace
