/*
 * Buys and adopts dogs through the shop screens, and checks how the shops are stocked. The fixture
 * tests open a shop with LookAtFirst, which stops at the dog's preview, and go on with one Answer
 * for each popup: agreeing twice settles the purchase, a third answer leads to the name field.
 * Money, ownership and the diary are checked between those steps, so the number of answers
 * matters. The DogStock tests leave the screens out and work on a bare Life with scripted draws or
 * a loaded save.
 */
#include "DogOwner.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/pets/DogSaveData.h"
#include "game/pets/shops/DogShopSettings.h"
#include "game/pets/shops/DogStock.h"
#include "game/services/RewardVideo.h"
#include "support/Life.h"

namespace {

struct DogShops : DogOwner {
    /// Up to its preview.
    DogPtr LookAtFirst(Nav shop) {
        // The checks in here are EXPECT because the method returns a dog, and ASSERT works only in
        // functions that return nothing.
        OpenAssets();
        EXPECT_TRUE(PressRow(shop));
        auto dog = Dogs::On(NavigationUtils::EntityOf(*OnScreen<NavigationButton>().at(0)->Point()));
        EXPECT_TRUE(PressRow(Nav::DogScreen, dog));
        return dog;
    }
    // Passes the three popups before the name field and types, but does not confirm. The caller
    // can still change something before the Answer that submits the name.
    void Rename(const std::string& name) {
        for (int popup = 0; popup < 3; ++popup) Answer();
        All<ui::Input>().at(0)->Type(name);
    }
};

TEST_F(DogShops, ADogIsMineWhenItIsPaidAndGetsItsNameIntoTheDiary) {
    auto dog = LookAtFirst(Nav::Kennel);
    EXPECT_TRUE(Dogs::Find(*Model.World(), dog->MotherId) && Dogs::Find(*Model.World(), dog->FatherId));
    Answer();
    Answer();
    EXPECT_EQ(Money(), static_cast<float>(10000 - dog->Price));
    // The sale takes the shop's mark off the same entity, so the dog the test holds is the one
    // that is now owned.
    EXPECT_TRUE(Dogs::IsMine(*dog) && !EntityOf(dog).Has<KennelComponent>());
    EXPECT_EQ(Tracked(LifeEventType::DogGot), 1);
    Answer();
    // Outer spaces are cut off and angle brackets become look-alikes, so a typed name cannot act
    // as markup: " <b>Rex " turns into "‹b›Rex".
    All<ui::Input>().at(0)->Type(" <b>Rex ");
    Answer();
    Game.Pass(3);
    EXPECT_EQ(dog->Name, "‹b›Rex");
    EXPECT_NE(LastDiaryLine().find(dog->Name), std::string::npos);
    EXPECT_FALSE(PressRow(Nav::DogScreen, dog)) << "it has left the kennel's list";
    OpenDog(dog);
    EXPECT_EQ(Here(), Nav::DogScreen);
}

TEST_F(DogShops, WithoutAVideoTheDiaryGetsTheOldName) {
    auto dog = LookAtFirst(Nav::Shelter);
    const std::string name = dog->Name;
    Rename("Rex");
    // The videos go after the name is typed and before it is confirmed, so the confirmation finds
    // none and the dog keeps its old name.
    for (ecs::Entity video : Model.GetEntities<RewardVideo>()) video.Destroy();
    Answer();
    EXPECT_EQ(dog->Name, name);
    EXPECT_NE(LastDiaryLine().find(name), std::string::npos);
}

TEST_F(DogShops, CancellingOrTooLittleMoneyChangesNothing) {
    SetMoney(MyEntity, 5);
    // Each row backs out one popup later: at the preview, at the next question, and after agreeing
    // twice with only 5 in hand. Only the first row spells out its type, since the braced rows
    // cannot be deduced on their own.
    for (std::vector<int> answers : {std::vector{0}, {1, 0}, {1, 1, 0}}) {
        LookAtFirst(Nav::Kennel);
        for (int answer : answers) Answer(answer);
        EXPECT_TRUE(IsOver() && Me->AnimalsIds.empty());
        EXPECT_EQ(Money(), 5);
    }
    SetAge(*Me, 17);
    OpenAssets();
    PressRow(Nav::Kennel);
    EXPECT_TRUE(Tells("pets/Kennel", "kennel_content"));
    EXPECT_EQ(Here(), Nav::AssetsScreen);
}

TEST_F(DogShops, TheShelterGivesOneDogAYearAndWantsAHomeForMoreThanTwo) {
    // With three dogs and no home of one's own the shelter refuses. Once the home is handed over
    // below, the same owner gets a fourth dog.
    for (int i = 0; i < 3; ++i) Keep(3);
    LookAtFirst(Nav::Shelter);
    Answer();
    EXPECT_TRUE(Tells("pets/Shelter", "content/dont_have_own_place"));
    Answer();

    Ownership::HandOver(*Model.World(), WorldGenerator::GenerateAsset(AssetsSettings::FindPreset("home-lake-castle")),
                        Me.get());
    auto dog = LookAtFirst(Nav::Shelter);
    for (int answer : {1, 1, 0, 0}) Answer(answer);
    EXPECT_TRUE(Dogs::IsMine(*dog));
    // The shelter still opens and lists its dogs in the same year. The refusal comes when a dog is
    // pressed, in place of its preview.
    LookAtFirst(Nav::Shelter);
    EXPECT_TRUE(Tells("pets/Shelter", "content/next_year_coming"));
}

TEST_F(DogShops, AGameThatIsQuitOverTheReceiptKeepsTheDogWithTheBill) {
    auto dog = LookAtFirst(Nav::Kennel);
    Answer();
    Answer();
    engine::Single<ui::Stage>().Quit();

    // A second game starts from the first one's disk. Price and dog must both be there, so that
    // quitting at this point neither loses the dog nor refunds the money.
    HeadlessGame next(2, Game.Disk());
    next.Settle();
    EXPECT_EQ(Money(Vitora::Model::Instance().GetFirst<CharacterComponent>()), static_cast<float>(10000 - dog->Price));
    ASSERT_EQ(Dogs::Mine().size(), 1u);
    EXPECT_EQ(Dogs::Mine()[0]->Id, dog->Id);
}

TEST(DogStock, ASlotTakesTheHighestThresholdBelowItsRoll) {
    Life life;
    // Without kennel slots the one scripted draw goes to the shelter's only slot.
    SettingsProvider::Get<KennelSettings>().GenerationSettings.GenerationSlots.clear();
    SettingsProvider::Get<ShelterSettings>().GenerationSettings.GenerationSlots = {
        {{{Breed::None, 20, {2, 2}}, {Breed::Corgi, 60, {2, 2}}}}};
    // The results fit a whole roll from 0 to 99. 0.615 counts as 61, above 60, and gives the
    // corgi; 0.605 counts as 60, which is not above 60, and falls to None at 20, so no dog comes.
    // 0.215 also lands on None. 0.205 counts as 20 with no threshold below it, and a dog still
    // comes.
    for (auto [roll, dogs] : {std::pair{0.615f, 1u}, {0.605f, 0u}, {0.215f, 0u}, {0.205f, 1u}}) {
        Chance().Script({roll});
        DogStock::Make(life.World);
        EXPECT_EQ(life.All<ShelterComponent>().size(), dogs) << roll;
        for (ecs::Entity dog : life.All<ShelterComponent>()) {
            EXPECT_EQ(Dogs::On(dog)->Age().TotalMonths(), 24);
            // Each roll has to start from an empty shelter, or its count would include the dog
            // before.
            dog.Destroy();
        }
    }
}

TEST(DogStock, ALifeFromBeforeThereWereDogsGetsShopsAndANewLifeOnlyItsOwn) {
    SaveDataLoaded saved;
    {
        Life old;
        old.Begin();
        saved = old.Saved();
    }
    Life life(2, {"DogsCreationSystem"});
    life.Load(saved, {});
    ASSERT_EQ(life.All<KennelComponent>().size(), 6u);
    // A dead dog is planted here to show that beginning a new life clears away what the loaded one
    // left.
    life.All<ShelterComponent>().at(0).Put(DeadAnimalComponent{});
    life.Begin();
    EXPECT_EQ(life.All<GlobalDogsShopsComponent>().size(), 1u);
    // Five dogs in the shelter, and six puppies in the kennel that each bring a mother and a
    // father: 5 + 18 = 23.
    EXPECT_EQ(life.All<DogComponent>().size(), 5u + 6 * 3);
    EXPECT_TRUE(life.All<DeadAnimalComponent>().empty() && life.All<GenerateDogId>().empty());
}

} // namespace
