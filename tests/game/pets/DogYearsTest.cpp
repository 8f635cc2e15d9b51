/*
 * Follows dogs through the turn of a year, their death, a step back in time and a change of heir.
 * YearOfADog covers the numbers: it runs only the dog's own system for one year with every draw
 * alike, so bars, costs and chances of death can be computed. The DogYears tests play the whole
 * game instead and read what the popups, screens and diary show. A dog dies there by a
 * KillDogComponent message, followed by Settle and the popups it brings.
 */
#include "DogOwner.h"
#include "game/health/DeathSystem.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/model/parameters/ParameterBoost.h"
#include "support/Life.h"
#include "support/samples/Romance.h"

namespace {

using DogYears = DogOwner;

/// A year in which every draw is the same, for one dog of a character who has 100.
struct YearOfADog {
    Life Lived{1, {"DogLifeSystem"}};
    // The member has the name of its type, so the type needs the leading colons here.
    std::shared_ptr<::Dog> Dog;

    // The age is the one reached at the end of the year, so the dog is born one year later than
    // that. YearOfADog(1, ...) starts with a newborn and ends with an adult.
    YearOfADog(int age, float bars, float draw, bool isStolen = false) {
        Lived.Begin();
        Dog = WorldGenerator::GenerateDog(AnimalSex::Male, Breed::Labrador,
                                          WorldDateModule::CurrentDate() - WorldDate::FromYears(age - 1));
        DogOwner::SetBars(*Dog, bars);
        // Generated expenses vary, so a fixed 250 makes the bill exact. The count of 3 is there to
        // see it return to 0.
        Dog->AnnualExpenses = 250;
        Dog->ReproductionCount = 3;
        ecs::Entity entity = PostDog(Lived.World, Dog);
        if (isStolen) entity.Put(StolenDogComponent{});
        Lived.Self()->AnimalsIds = {Dog->Id};
        DogOwner::SetMoney(Lived.All<CharacterComponent>()[0], 100);
        // Scripted only after the dog is made, so that making it uses none of these draws. The
        // list is long because it has to serve all that the year draws.
        Chance().Script(std::vector<float>(20000, draw));
        Lived.LiveOneYear();
    }
};

TEST(DogYear, GrowsCostsAndDrifts) {
    YearOfADog year(1, 50, 0.999f);
    EXPECT_EQ(year.Dog->Appearance, "dog:Labrador/Adult/3");
    // The full 250 is taken even from someone who has 100, and the money goes below zero.
    EXPECT_EQ(DogOwner::Money(year.Lived.All<CharacterComponent>()[0]), -150);
    EXPECT_EQ(year.Dog->ReproductionCount, 0);
    // Health gains 2 and loses 2. Training loses 0.54 twice and ends at 48.92.
    EXPECT_FLOAT_EQ(DogOwner::Level(year.Dog, ParameterType::Health), 50 + 2 - 2);
    EXPECT_FLOAT_EQ(DogOwner::Level(year.Dog, ParameterType::Happiness), 46);
    EXPECT_FLOAT_EQ(DogOwner::Level(year.Dog, ParameterType::Training), 50 - 0.54f * 2);
}

TEST(DogYear, EndsByAgeAndHealth) {
    struct Case {
        int Age;
        float Bars, Draw;
        bool Dies;
    };
    // Each pair encloses a chance: about 2 in 100 at five years, and between 22 and 24 in 100 at
    // ten, with full bars. With bars of 10 a ten-year-old dies even on a draw of 0.99.
    for (Case test : {Case{5, 100, 0.019f, true},
                      {5, 100, 0.021f, false},
                      {10, 100, 0.22f, true},
                      {10, 100, 0.24f, false},
                      {10, 10, 0.99f, true}}) {
        YearOfADog year(test.Age, test.Bars, test.Draw);
        EXPECT_EQ(year.Lived.All<DeathAnimalComponent>().size(), test.Dies) << test.Age << " " << test.Draw;
        EXPECT_EQ(year.Lived.Self()->AnimalsIds.empty(), test.Dies);
    }
}

TEST(DogYear, AStolenDogGrowsUpCostsNothingAndIsOneDayNoLongerExpected) {
    YearOfADog first(1, 100, 0.999f, true);
    EXPECT_EQ(first.Dog->Appearance, "dog:Labrador/Adult/3");
    EXPECT_EQ(first.Dog->ReproductionCount, 0);
    for (bool dies : {false, true}) {
        // A draw of 0.1 would end a ten-year-old's life and 0.9 would not. For a stolen dog the
        // low draw removes its id and its mark without a death to tell of.
        YearOfADog year(10, 100, dies ? 0.1f : 0.9f, true);
        EXPECT_TRUE(year.Lived.All<DeathAnimalComponent>().empty()) << "nobody tells";
        EXPECT_EQ(year.Lived.Self()->AnimalsIds.empty(), dies);
        EXPECT_EQ(year.Lived.All<StolenDogComponent>().empty(), dies);
        EXPECT_EQ(DogOwner::Money(year.Lived.All<CharacterComponent>()[0]), 100);
    }
}

TEST_F(DogYears, OnlyMineTheStolenAndTheDeadOutlastAYear) {
    auto mine = Keep(0), stolen = Keep(0), gone = Keep(0), dead = Keep(0);
    EntityOf(stolen).Put(StolenDogComponent{});
    EntityOf(dead).Put(DeadAnimalComponent{});
    // Setting the list anew disowns the other two: one is then kept by its dead mark, the other by
    // nothing.
    Me->AnimalsIds = {mine->Id, stolen->Id};
    ecs::Entity onSale = Model.GetFirst<KennelComponent>();
    OpenAssets();
    EXPECT_FALSE(PressRow(Nav::DogScreen, stolen));
    BeginYear();
    EXPECT_TRUE(EntityOf(mine) && EntityOf(stolen) && EntityOf(dead));
    EXPECT_FALSE(EntityOf(gone) || onSale.Alive());
    // The three that stay, five in the new shelter stock, and six kennel puppies with both parents
    // each.
    EXPECT_EQ(Model.GetDogsEntities().size(), 3u + 5 + 6 * 3);
}

TEST_F(DogYears, ADeadDogIsMournedAndKeepsTheAgeThatItReached) {
    auto dog = Keep(7);
    OpenDog(dog);
    SetExactly(My(ParameterType::Happiness), 80);
    // The second message must change nothing. The two answers below would not be enough if the
    // death were told twice.
    for (int twice = 0; twice < 2; ++twice) Model.Send(KillDogComponent{dog->Id});
    Game.Settle();
    EXPECT_NE(LastDiaryLine().find(dog->Name), std::string::npos);
    Answer();
    EXPECT_TRUE(Tells("pets/DeadAnimal", "result"));
    EXPECT_LE(My(ParameterType::Happiness).Value(), 75);
    Answer();
    Game.Pass(1);
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Here(), Nav::AssetsScreen);

    PassYear();
    ASSERT_TRUE(Tap(Nav::DeadNpcDirectory));
    ASSERT_TRUE(PressRow(Nav::DeadAnimalScreen));
    // A year has passed since the death, and the page still says 7, not 8.
    EXPECT_EQ(All<InfoTextView>().at(0)->GetValueText(), "7");
}

TEST_F(DogYears, DogsThatDieWithTheirOwnerAreToldFirst) {
    // The dogs are killed first, but all the deaths wait for the same Settle, so the order of the
    // popups is what is tested. Each dog takes two, the news and the result.
    for (const DogPtr& dog : {Keep(3), Keep(4)}) Model.Send(KillDogComponent{dog->Id});
    Death::Kill(MyEntity, DeathType::Old);
    Game.Settle();
    for (int dog = 0; dog < 2; ++dog) {
        EXPECT_EQ(Shown("header"), CommonText("death_of_the_animal"));
        Answer();
        EXPECT_TRUE(Tells("pets/DeadAnimal", "result"));
        Answer();
    }
    EXPECT_EQ(Shown("header"), CommonText("you_dead_pp_title"));
    Answer();
    EXPECT_TRUE(CurrentPopup()->Shows<DeathPopup>());
}

TEST_F(DogYears, AYearBackADeadDogLivesWithWhatItHadThen) {
    auto dog = Keep(0);
    dog->LearnCommand(CommandType::Sit);
    Dogs::Award(*dog, DogChampionshipCup::CityGoldenCup, 900);
    // Low bars can kill a dog at any draw, so they are filled before the years pass.
    SetBars(*dog, 100);
    dog->BirthDate += WorldDate::FromYears(2); // a puppy never dies by chance
    PassYear();
    PassYear();
    // Learned after the year that the game goes back to. Sit and the cup came before that point,
    // so only they may survive the return.
    dog->LearnCommand(CommandType::Stay);
    Model.Send(KillDogComponent{dog->Id});
    Game.Settle();
    Answer(0);
    ASSERT_TRUE(Game.Press("ageMinus"));
    Game.Pass(1);
    ASSERT_TRUE(Game.Press("Go back"));
    Game.Pass(5);
    ASSERT_EQ(Dogs::Mine().size(), 1u);
    EXPECT_EQ(Dogs::Mine()[0]->Commands, std::vector{CommandType::Sit});
    EXPECT_EQ(Dogs::Mine()[0]->Worth(), 3);
    EXPECT_TRUE(Model.GetEntities<DeadAnimalComponent>().empty());
}

TEST(DogHeir, GetsNoDogsAndTheyLeaveWithTheYear) {
    Romance game;
    auto& model = Vitora::Model::Instance();
    ecs::Entity heir = game.HaveKids(1).at(0);
    std::vector<ecs::Entity> dogs;
    for (int i = 0; i < 2; ++i) {
        auto dog = WorldGenerator::GenerateDog(AnimalSex::Male, Breed::Beagle, WorldDateModule::CurrentDate());
        dogs.push_back(PostDog(*model.World(), dog));
        model.GetCharacter()->AnimalsIds.push_back(dog->Id);
    }
    dogs[1].Put(StolenDogComponent{});
    // The heir takes over while both dogs are still in the world. They are already nobody's, and
    // the next year removes them, the stolen one too.
    heir.Put(SuccessionRequest{});
    game.Settle();
    ASSERT_TRUE(heir.Has<CharacterComponent>());
    EXPECT_TRUE(Dogs::Mine().empty());
    ASSERT_TRUE(game.AgeUp());
    EXPECT_FALSE(dogs[0].Alive() || dogs[1].Alive());
}

TEST_F(DogYears, ABoosterHelpsADog) {
    auto dog = Keep(3);
    EventSystem::Send(Messages::ParameterBooster_OnClick(ParameterType::Health, dog->Id));
    Game.Pass(5);
    // Keep starts the bar at 50, so the booster has to add between 5 and 20.
    EXPECT_GE(Level(dog, ParameterType::Health), 55);
    EXPECT_LE(Level(dog, ParameterType::Health), 70);
}

} // namespace
