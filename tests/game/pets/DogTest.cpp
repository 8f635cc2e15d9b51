/*
 * Checks dogs as data, without walking through menus: growing up, prices and bars, trophies,
 * texts, saving and the content check. Most tests start a fresh engine::Runtime and build their
 * dogs with DogAged. Where chance plays a part, Chance is scripted with one repeated value, which
 * pins a result to the end of its range or to one side of a limit. The save test uses two lives,
 * one to write and one to load.
 */
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/animals/DogSettings.h"
#include "game/pets/AnimalUtils.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/DogSaveData.h"
#include "game/ui/popups/DefaultPopup.h"
#include "support/Life.h"

#include <gtest/gtest.h>

namespace {

// The birth date is counted back from the current date, so the runtime or life must exist before
// this is called. Sex and name are fixed, which lets the text test expect "Rex" and "He".
std::shared_ptr<Dog> DogAged(int months, Breed breed = Breed::Labrador) {
    return WorldGenerator::GenerateDog(AnimalSex::Male, breed,
                                       WorldDateModule::CurrentDate() - WorldDate::FromMonths(months), {}, "Rex");
}

void GiveCup(Dog& dog, DogChampionshipCup cup) {
    dog.Trophies.push_back(std::make_shared<DogTrophy>(BaseObject::NewId()));
    dog.Trophies.back()->Initialize(DogTrophyType::Of(cup), 200, dog);
}

TEST(Dog, GrowsUpAndOldByItsBreed) {
    engine::Runtime fresh;
    EXPECT_EQ(DogAged(11)->Maturity(), Maturity::Puppy);
    EXPECT_EQ(DogAged(12)->Maturity(), Maturity::Adult);
    // Nine years make a Labrador old, while a Chihuahua of the same age is still an adult.
    EXPECT_EQ(DogAged(9 * 12)->Maturity(), Maturity::Old);
    EXPECT_EQ(DogAged(9 * 12, Breed::Chihuahua)->Maturity(), Maturity::Adult);
    // An old dog uses the adult pictures, and a number as far out as 99 still ends at an existing
    // one, 3.
    EXPECT_EQ(DogsCommonSettings::Get().GetPreset(Breed::Corgi).GetAppearance(Maturity::Old, 99), "dog:Corgi/Adult/3");
}

TEST(Dog, PriceAndBarsLieBetweenTheirBounds) {
    engine::Runtime fresh;
    struct Case {
        float Draw;
        int Years, Price, Expenses;
        float Health, Happiness, Training;
    };
    // For a base of 1000 the lowest draw gives a price of 700 at birth and 350 at ten years; at
    // twenty nothing is left even with the highest draw. Expenses run from 70 to 130 whatever the
    // age. With the lowest draw a puppy starts at 32 of 80 health, twice the 16 of an older dog,
    // and the highest draw reaches the full 80, 50 and 60.
    for (const Case& test :
         {Case{0, 0, 700, 70, 32, 35, 0}, {0, 10, 350, 70, 16, 17.5f, 0}, {1, 20, 0, 130, 80, 50, 60}}) {
        // Draws left over from the case before would shift this one, so the chance is reset before
        // it is scripted.
        Chance() = {};
        Chance().Script(std::vector<float>(8, test.Draw));
        EXPECT_NEAR(AnimalUtils::GetPriceOfAnimal(1000, test.Years), test.Price, 1);
        EXPECT_NEAR(AnimalUtils::GetAnnualExpensesOfAnimal(1000), test.Expenses, 1);
        auto bars = AnimalUtils::GetParametersOfDog(80, 50, 60, test.Years == 0);
        EXPECT_FLOAT_EQ(bars[ParameterType::Health]->Value(), test.Health);
        EXPECT_FLOAT_EQ(bars[ParameterType::Happiness]->Value(), test.Happiness);
        EXPECT_FLOAT_EQ(bars[ParameterType::Training]->Value(), test.Training);
    }
}

TEST(Dog, AQuarterBringACupFromTheirPast) {
    engine::Runtime fresh;
    // The limit lies at 0.25: 0.245 still brings cups and 0.255 brings none. Every draw has the
    // same value, so it decides both whether there are cups and what they are worth.
    for (auto [draw, worth] : {std::pair{0.005f, 1}, {0.245f, 7}, {0.255f, 0}}) {
        Chance() = {};
        Chance().Script(std::vector<float>(20, draw));
        auto dog = WorldGenerator::GenerateDog(AnimalSex::Female, Breed::Poodle, {}, {"mum", "dad"}, {}, true);
        EXPECT_EQ(dog->Worth(), worth);
        EXPECT_FALSE(dog->Name.empty());
        // Joining the two ids checks in one go that both are kept and that mother and father are
        // not swapped.
        EXPECT_EQ(dog->MotherId + dog->FatherId, "mumdad");
    }
}

TEST(Dog, IsToldOfInPlaceFourAndInItsShop) {
    engine::Runtime fresh;
    auto dog = DogAged(36, Breed::FrenchBulldog);
    EXPECT_EQ(TextEnriching::EnrichText("%Name:4% is a %Breed:4%. %Pron:4:1% snores.", *dog),
              "Rex is a French Bulldog. He snores.");
    DefaultPopup preview = AnimalUtils::GetPrepareBuyPopup(*dog, NavigationElementType::Shelter, {}, {});
    for (const char* known : {"Rex", "aged 3"})
        EXPECT_NE(preview.ContentText.find(known), std::string::npos) << preview.ContentText;
    EXPECT_EQ(preview.InfoTextSettings.size(), 3u);
    EXPECT_TRUE(LocalizationProvider::Missed().empty());
}

TEST(Dog, IsAChampionOnlyWithAllThreeGolds) {
    engine::Runtime fresh;
    auto puppy = DogAged(0, Breed::Dorgi);
    auto tracked = [&] {
        // A new tracker for each call makes the result the full number of tracks, not the growth
        // since the last call.
        Tracker tracker;
        AnimalUtils::Track(tracker, NavigationElementType::Kennel, puppy.get());
        return tracker.GetTracks<TrackPair>().size();
    };
    GiveCup(*puppy, DogChampionshipCup::CityGoldenCup);
    GiveCup(*puppy, DogChampionshipCup::WorldGoldenCup);
    // Two golds add nothing yet. The third adds exactly one track, which makes four.
    EXPECT_EQ(tracked(), 3u) << "a dog, a mix, a puppy";
    GiveCup(*puppy, DogChampionshipCup::CountryGoldenCup);
    EXPECT_EQ(tracked(), 4u);
}

TEST(Dog, ComesBackFromASaveAndGoesWithItsWorld) {
    SaveDataLoaded saved;
    std::string text;
    {
        Life life;
        life.Begin();
        PostDog(life.World, DogAged(5)).Put(ShelterComponent{});
        for (auto dog : {DogAged(30), DogAged(40, Breed::Chigi)}) {
            GiveCup(*dog, DogChampionshipCup::CountrySilverCup);
            dog->LearnCommand(CommandType::Fetch);
            PostDog(life.World, dog).Put(StolenDogComponent{});
            life.Self()->AnimalsIds.push_back(dog->Id);
        }
        PostDog(life.World, DogAged(150)).Put(DeadAnimalComponent{"asleep"});
        saved = life.Saved();
        // The text is taken before the broken entry is added. The loaded life must therefore write
        // the same text again, which shows that the bad entry was dropped and the good dogs were
        // not.
        text = saved.Get<Save::DogSaveData>()->ToText();
        Save::DogSave& broken = saved.Get<Save::DogSaveData>()->Dogs.emplace_back();
        broken.Breed = Breed::AnyMixedBreed;
    }
    Life life(2, {"DogsCreationSystem"});
    life.Load(saved, {});
    EXPECT_EQ(life.Saved().Get<Save::DogSaveData>()->ToText(), text) << "only the one of no breed is lost";
    const Vitora::Model& model = Vitora::Model::Instance();
    EXPECT_EQ(model.GetCharacterDogsEntities().size(), 2u);
    auto mineAged = [&](int months) {
        return model.GetFirstOrDefaultCharacterDogEntity(
            [=](ecs::Entity dog) { return dog.At<DogComponent>().Dog->Age().TotalMonths() == months; });
    };
    EXPECT_FALSE(mineAged(5)) << "the shelter's dog is not mine";
    const Dog& first = *mineAged(30).At<DogComponent>().Dog;
    EXPECT_EQ(first.Worth(), 5);
    // Only the start is compared, because the picture's number is drawn by chance.
    EXPECT_TRUE(first.Appearance.starts_with("dog:Labrador/Adult/"));

    // A new life in the same world must not inherit the dead or stolen dogs of the loaded one.
    life.Begin();
    EXPECT_TRUE(life.All<DeadAnimalComponent>().empty() && life.All<StolenDogComponent>().empty());
}

TEST(Dog, TheContentCheckMissesABreed) {
    engine::Runtime fresh;
    // A copy, so that taking a breed out does not reach the settings other code reads.
    DogsCommonSettings settings = DogsCommonSettings::Get();
    settings._presets.pop_back();
    // One missing preset gives two faults, as Chigi is also the mix of Corgi and Chihuahua. The
    // expected list stands in parentheses because the macro would otherwise split it at its
    // commas.
    EXPECT_EQ(ContentFaults::Of(settings, "DogsCommonSettings"),
              (std::vector<std::string>{"DogsCommon.json: BreedType: Corgi and Chihuahua have no mix",
                                        "DogsCommon.json: _presets: Chigi is missing"}));
}

} // namespace
