/*
 * Plays through the tiles on the screen of a dog, from pressing the row to the last popup, and
 * checks money, bars, limits and the dogs owned afterwards. Two parameterised suites run shared
 * checks over a table of tiles, and the tests after them cover the rules of single tiles. Random
 * draws are fixed just before the answer that uses them and freed afterwards. A tile counts as
 * finished when no popup and no request entity is left, since a leftover one would keep its queue
 * open.
 */
#include "DogOwner.h"
#include "game/core/ContentCheck.h"
#include "game/model/TextEnriching.h"
#include "game/pets/DogReproduction.h"
#include "game/pets/interactions/DogExposition.h"
#include "game/pets/interactions/DogInteraction.h"
#include "game/pets/interactions/PlayWithDog.h"

using namespace Components;

namespace {

struct WithMyDog : DogOwner {
    /// Every mating brings a litter.
    static void AlwaysPuppies() {
        // The factors are replaced as a whole, so those not named here fall back to their
        // defaults.
        SettingsProvider::Get<DogsReproductionSystemSettings>().Factors = {.BaseChance = -1};
        // Equal bounds make each litter exactly four, which the counts of dogs in the tests below
        // rely on.
        for (DogPreset& preset : SettingsProvider::Get<DogsCommonSettings>()._presets) preset.PuppiesAmount = {4, 4};
    }
    // Fixes the draws for one answer only. Without the reset at the end, later answers would go on
    // with the same draw.
    void AnswerDrawing(float draw, int place = -1) {
        DrawsAre(draw);
        Answer(place);
        Chance() = {};
    }
};

struct TileCase {
    DogCommunicationType Type;
    int Limit = 0; ///< of a year, where the tile itself has one
    // Costs means that the tile refuses somebody with too little money. Cancels means that the
    // first answer is a way out.
    bool Costs = false, Cancels = false;
};

struct EveryDogTile : WithMyDog, testing::WithParamInterface<TileCase> {
    // Mine below reads this to choose the age of the dog, so it has to be declared first.
    const Nav Tile = DogInteraction::ElementOf(GetParam().Type);
    // Selling needs a puppy, so that tile gets age 0 and the others age 3. The two parent ids
    // belong to no dog here, but without ids the row for selling could not be pressed.
    DogPtr Mine = Keep(Tile == Nav::SellPuppy ? 0 : 3, AnimalSex::Female, Breed::Labrador, {"gone", "gone too"});

    EveryDogTile() {
        // A male beside the female gives the mating tile somebody to choose, and the limit test a
        // second dog.
        Keep(3, AnimalSex::Male);
        OpenDog(Mine);
    }
};

TEST_P(EveryDogTile, LeavesNoQueueOpenHoweverItEnds) {
    ASSERT_TRUE(PressRow(Tile));
    // This tile opens no popup that could be closed. It leads straight to another screen.
    if (Tile == Nav::TravelWithDog) {
        Game.Pass(1);
        EXPECT_EQ(Here(), Nav::Travel);
        EXPECT_TRUE(IsOver());
        return;
    }
    // Each way out is tried on a freshly opened tile, which is why the loop ends by pressing the
    // row again. Leaving through the break keeps the popup from the round before. Either way a
    // popup is open for the steps that follow.
    for (const char* way : {"close", "dismiss", "cancel"}) {
        if (way != std::string("cancel"))
            EXPECT_TRUE(Game.Press(way)) << way;
        else if (GetParam().Cancels)
            Answer(0);
        else
            break;
        Game.Settle();
        EXPECT_TRUE(IsOver() && Here() == Nav::DogScreen && Money() == 10000 && Dogs::IsMine(*Mine)) << way;
        ASSERT_TRUE(PressRow(Tile));
    }
    if (GetParam().Costs) {
        // With 1 left the choice can be made but not paid. The first answer brings the message,
        // the second closes it, and the 1 must still be there. Then the money is given back and
        // the tile opened again for the last part.
        SetMoney(MyEntity, 1);
        ChooseFirsts();
        Answer();
        EXPECT_TRUE(Tells("pets/" + reflect::NameOf(Tile), "not_enough_money"));
        Answer();
        EXPECT_TRUE(IsOver() && Money() == 1);
        SetMoney(MyEntity, 10000);
        ASSERT_TRUE(PressRow(Tile));
    }
    AgreeToAll();
    EXPECT_TRUE(IsOver());
    EXPECT_TRUE(Model.GetEntities<DogCommunication>().empty() && Model.GetEntities<GenerateDogId>().empty());
}

struct LimitedDogTile : EveryDogTile {};

TEST_P(LimitedDogTile, KeepsItsLimitForEachDog) {
    for (int time = 0; time < GetParam().Limit; ++time) {
        ASSERT_TRUE(PressRow(Tile)) << time;
        ChooseFirsts();
        Answer();
        // A training that fails is not counted, so this draw has to succeed or the limit would
        // never be reached.
        if (Tile == Nav::TrainTheDog) AnswerDrawing(0.3f);
        DrawsAre(0.999f); // no scene comes of it
        AgreeToAll();
        Chance() = {};
    }
    EXPECT_EQ(DogInteraction::TimesToday(GetParam().Type, *Mine), GetParam().Limit);
    // At the limit these two rows can no longer be pressed. The others still open, but only to say
    // that it was too much.
    const bool locks = Tile == Nav::LearnCommands || Tile == Nav::RecordTikTokWithDog;
    const std::string words = "pets/" + reflect::NameOf(Tile),
                      tooMuch = Tile == Nav::PlayWithDog ? "too_much" : "too_much/text";
    ASSERT_EQ(PressRow(Tile), !locks);
    if (!locks) {
        EXPECT_TRUE(Tells(words, tooMuch));
        Answer();
    }
    EXPECT_TRUE(IsOver());
    // The other dog has used up nothing, so the same tile must work for it on the same day.
    OpenDog(Dogs::Mine().back());
    ASSERT_TRUE(PressRow(Tile));
    EXPECT_TRUE(locks || !Tells(words, tooMuch));
}

std::vector<TileCase> DogTiles(int leastLimit) {
    using enum DogCommunicationType;
    std::vector<TileCase> tiles{{MateDogs},
                                {FindPartnerForDog, 0, true},
                                {FindRandomPartnerForDog, 0, false, true},
                                {DogExposition, 0, true, true},
                                {TravelWithDog},
                                {SellPuppy, 0, false, true},
                                {TrainTheDog, 2, true},
                                {PlayWithDog, 3, false, true},
                                {SendDogToShelter, 0, false, true},
                                {LearnCommands, 2},
                                {RecordTikTokWithDog, 3, false, true},
                                {TakeToVet, 2, true}};
    // With 0 the whole table stays for the first suite. With 1 only the five tiles that have a
    // limit of their own remain.
    std::erase_if(tiles, [&](const TileCase& tile) { return tile.Limit < leastLimit; });
    return tiles;
}
std::string NameOfTile(const testing::TestParamInfo<TileCase>& test) { return reflect::NameOf(test.param.Type); }
INSTANTIATE_TEST_SUITE_P(Dogs, EveryDogTile, testing::ValuesIn(DogTiles(0)), NameOfTile);
INSTANTIATE_TEST_SUITE_P(Dogs, LimitedDogTile, testing::ValuesIn(DogTiles(1)), NameOfTile);

TEST_F(WithMyDog, TheVetCostsAndHealsWhateverTheWords) {
    engine::Single<LocalizationProvider>().Load("es");
    auto dog = Keep(3);
    EXPECT_FALSE(dog->Name.empty());
    OpenDog(dog);
    PressRow(Nav::TakeToVet);
    // Read from the popup before the answer, so that the sum taken can be compared with the one
    // that was shown, in Spanish as well.
    const float price = std::stof(All<InfoPriceView>().at(1)->GetValueText());
    AnswerDrawing(0.5f, 1);
    EXPECT_GE(price, 180);
    EXPECT_EQ(Money(), 10000 - price);
    EXPECT_FLOAT_EQ(Level(dog, ParameterType::Health), 62);
}

TEST_F(WithMyDog, APuppyAndAnOldDogHaveLinesOfTheirOwn) {
    for (auto [age, key] :
         {std::pair{0, "main_description/Puppy"}, {3, "main_description"}, {12, "main_description/Old"}}) {
        const DogPtr dog = Keep(age);
        OpenDog(dog);
        // A draw of 0 picks the first line of the list, which is the [0] compared below.
        DrawsAre(0);
        ASSERT_TRUE(PressRow(Nav::PlayWithDog));
        EXPECT_EQ(Shown(), TextEnriching::EnrichText(LocalizationProvider::GetAll({"pets/PlayWithDog"}, key)[0], *dog));
        Answer(0);
    }
}

TEST_F(WithMyDog, ATrainerIsPaidForAFailureButNotForBeingSentAway) {
    auto dog = Keep(3);
    OpenDog(dog);
    PressRow(Nav::TrainTheDog);
    Answer(0);
    EXPECT_LT(Money(), 10000);
    // The price was taken with the answer before, and leaving now gives it back.
    Escape();
    EXPECT_EQ(Money(), 10000);

    PressRow(Nav::TrainTheDog);
    Answer(0);
    // This draw makes the training fail. The money stays spent and the dog is less happy, but the
    // attempt does not count towards the limit.
    AnswerDrawing(0.99f);
    EXPECT_LT(Money(), 10000);
    EXPECT_EQ(Level(dog, ParameterType::Happiness), 45);
    EXPECT_EQ(DogInteraction::TimesToday(DogCommunicationType::TrainTheDog, *dog), 0);
}

TEST_F(WithMyDog, ALessonTriesTheFirstCommandThatIsNotKnown) {
    auto dog = Keep(3);
    dog->Commands = {CommandType::Shake};
    OpenDog(dog);
    PressRow(Nav::LearnCommands);
    // A lesson succeeds when the draw is below the chance, which lies between these two tries:
    // 0.865 fails and 0.855 succeeds. Shake is known already, so Sit is the one learned.
    AnswerDrawing(0.865f);
    EXPECT_EQ(dog->Commands.size(), 1u);
    AnswerDrawing(0.999f);
    PressRow(Nav::LearnCommands);
    AnswerDrawing(0.855f);
    EXPECT_EQ(dog->Commands.back(), CommandType::Sit);
    EXPECT_EQ(Level(dog, ParameterType::Training), 53);
}

TEST_F(WithMyDog, AGoodVideoCountsOnceAndCheersUsBoth) {
    auto dog = Keep(3);
    Dogs::Bar(*dog, ParameterType::Happiness).Set(75); // two rows hold it
    SetExactly(My(ParameterType::Happiness), 50);
    OpenDog(dog);
    PressRow(Nav::RecordTikTokWithDog);
    ChooseFirsts();
    DrawsAre(0.999f);
    AgreeToAll();
    // 82 is 75 + 7, so only one of the two rows was applied. Our own bar goes up by the same 7,
    // from 50 to 57.
    EXPECT_EQ(Level(dog, ParameterType::Happiness), 82);
    EXPECT_NEAR(My(ParameterType::Happiness).Value(), 57, 0.01);
    EXPECT_EQ(DogInteraction::TimesToday(DogCommunicationType::RecordTikTokWithDog, *dog), 1);
}

TEST_F(WithMyDog, ACupPaysAndUsesUpTheSecondEntry) {
    auto dog = Keep(3);
    OpenDog(dog);
    EXPECT_FALSE(Game.Press("trophies"));
    Dogs::Award(*dog, DogChampionshipCup::CountryGoldenCup, 1);
    Dogs::Award(*dog, DogChampionshipCup::WorldGoldenCup, 1);
    PressRow(Nav::DogExposition);
    // The first show ends in tenth place, so four names appear: the three winners and ours.
    Choose({0, 2});
    AnswerDrawing(0.5f);
    EXPECT_EQ(All<InfoTextView>().size(), 4u) << "the podium, and we";
    EXPECT_NE(LastDiaryLine().find("10th"), std::string::npos);
    AnswerDrawing(0.999f);

    PressRow(Nav::DogExposition);
    Choose({0, 0});
    AnswerDrawing(0.5f);
    // Two entry fees, 1500 and 50, and a prize of 400. The points are 58 * 96 / 10 = 556.8,
    // rounded to 557.
    EXPECT_EQ(Money(), 10000 - 1500 - 50 + 400);
    EXPECT_EQ(dog->Trophies.back()->DogPoints, 557) << "58 * (50 + 46) / 10";
    // Two shows have made three visits, so the next press only brings the message that it was too
    // much.
    EXPECT_EQ(Visits::Today("DogExposition"), 3);
    EXPECT_EQ(Tracked(LifeEventType::AbsoluteChampion), 1);
    EXPECT_EQ(Tracked(LifeEventType::DogGot), 0);
    AnswerDrawing(0.999f);
    PressRow(Nav::DogExposition);
    EXPECT_TRUE(Tells("pets/DogExposition", "too_much/text"));
    Answer();
    ASSERT_TRUE(Game.Press("trophies"));
    Game.Settle();
    // The two cups awarded at the start and the one just won.
    EXPECT_EQ(OnScreen<ListRow>().size(), 3u);
}

TEST_F(WithMyDog, ALitterIsMineAtOnceAndSellingTakesAPuppyAway) {
    AlwaysPuppies();
    auto mother = Keep(3, AnimalSex::Female, Breed::Poodle), father = Keep(3, AnimalSex::Male, Breed::Dachshund);
    OpenDog(father);
    PressRow(Nav::MateDogs);
    ChooseFirsts();
    Answer();
    ASSERT_TRUE(CurrentPopup()->Shows<DogReproductionResultPopup>());
    // A list taken before the selling, so its places stay fixed: 0 and 1 are the parents, 2 to 5
    // the puppies. Answer 0 sells dogs[2], answer 1 keeps dogs[3] under the name typed in.
    const auto dogs = Dogs::Mine();
    ASSERT_EQ(dogs.size(), 2u + 4);
    EXPECT_EQ(dogs.back()->Breed, Breed::Doxiepoo);
    EXPECT_EQ(dogs.back()->MotherId, mother->Id);
    Answer();
    Answer(0);
    EXPECT_GT(Money(), 10000);
    EXPECT_FALSE(Dogs::IsMine(*dogs[2]));
    All<ui::Input>().at(0)->Type("Max");
    Answer(1);
    EXPECT_EQ(dogs[3]->Name, "Max");
    EXPECT_FALSE(HeadlessGame::FindButton("close")) << "every puppy gets an answer";
    EXPECT_EQ(Tracked(LifeEventType::DogGot), 0) << "medals count who stays";
    while (CurrentPopup()) Answer(1);
    EXPECT_EQ(Tracked(LifeEventType::DogGot), std::ssize(dogs) - 2);
    EXPECT_TRUE(IsOver());
    EXPECT_FALSE(PressRow(Nav::MateDogs)) << "she is nobody's mate any more this year";

    father->ReproductionCount = 3;
    OpenDog(Keep(3));
    PressRow(Nav::MateDogs);
    ChooseFirsts();
    Answer();
    EXPECT_TRUE(CurrentPopup()->Shows<DogReproductionResultPopup>()) << "only she is asked whether it is enough";
    // The game ends while the popup of the second litter is still open, and the next one starts
    // from the same disk. One of the 6 dogs was sold and another was kept since, so 6 plus the 4
    // new puppies are expected.
    engine::Single<ui::Stage>().Quit();

    HeadlessGame next(2, Game.Disk());
    next.Settle();
    EXPECT_EQ(Dogs::Mine().size(), dogs.size() + 4);
}

TEST_F(WithMyDog, TheBreedersPartnerIsOfTheBreedChosenLastAndLeavesAFatherOnePuppy) {
    AlwaysPuppies();
    auto dog = Keep(3, AnimalSex::Male);
    OpenDog(dog);
    PressRow(Nav::FindPartnerForDog);
    Choose({0, 3});
    // Changing the first dropdown makes the breed chosen before it invalid, so this answer must
    // not charge anything.
    All<DropdownWithTitle>()[0]->Dropdown.Choose(2);
    Answer();
    EXPECT_EQ(Money(), 10000) << "another size wants another choice of breed";
    Choose({2, 1});
    Answer();
    EXPECT_EQ(Money(), 9750);
    Answer();
    // The litter has four puppies, but with a partner from a breeder the owner of the father gets
    // one. With the father that makes two dogs.
    ASSERT_EQ(Dogs::Mine().size(), 2u);
    EXPECT_EQ(Dogs::Mine().back()->Breed, Breed::Sheprador);
    AgreeToAll();
    dog->ReproductionCount = 3;
    PressRow(Nav::FindRandomPartnerForDog);
    EXPECT_NE(Shown().find(dog->Name), std::string::npos);
    EXPECT_EQ(All<ActionButtonView>().size(), 1u);
}

TEST_F(WithMyDog, WhatMakesALitterLessLikelyAddsUp) {
    const auto& factors = SettingsProvider::Get<DogsReproductionSystemSettings>().Factors;
    auto dog = Keep(3), same = Keep(3), tiny = Keep(3, AnimalSex::Male, Breed::Chihuahua);
    // Two dogs of one breed lower the chance of failure from 35 to 15.
    EXPECT_EQ(factors.ChanceOfFailure(*dog, *same), 35 - 10 - 10);
    Me->AnimalsIds = {dog->Id};
    SetBars(*dog, 40);
    // The parts are simply added, here to 110, and the sum is not cut at 100.
    EXPECT_EQ(factors.ChanceOfFailure(*dog, *tiny), 35 + 30 + 30 + 15);
}

TEST_F(WithMyDog, APuppyFetchesMoreForItsParentsCups) {
    auto father = Keep(3, AnimalSex::Male), mother = Keep(3);
    Dogs::Award(*father, DogChampionshipCup::WorldGoldenCup, 1);
    Dogs::Award(*mother, DogChampionshipCup::WorldSilverCup, 1);
    auto puppy = Keep(0, AnimalSex::Male, Breed::Labrador, {mother->Id, father->Id});
    // This puppy has no parent ids, so its row cannot be pressed. The one made before it names
    // both parents.
    OpenDog(Keep(0));
    EXPECT_FALSE(PressRow(Nav::SellPuppy)) << "nobody knows its parents";
    OpenDog(puppy);
    PressRow(Nav::SellPuppy);
    EXPECT_NE(PopupWords().find("World silver cup"), std::string::npos);
    Answer();
    Game.Pass(1);
    // With a world cup on each side the puppy brings twice its price.
    EXPECT_EQ(Money(), static_cast<float>(10000 + 2 * puppy->Price));
    EXPECT_EQ(Here(), Nav::AssetsScreen);
}

TEST_F(WithMyDog, GivingItAwayCostsAQuarterOfMyHappiness) {
    auto dog = Keep(3);
    SetExactly(My(ParameterType::Happiness), 80);
    OpenDog(dog);
    PressRow(Nav::SendDogToShelter);
    AgreeToAll();
    Game.Pass(1);
    // A share and not a fixed sum: a quarter of 80 is 20, which leaves 60, where 25 points would
    // leave 55.
    EXPECT_NEAR(My(ParameterType::Happiness).Value(), 60, 0.01);
    EXPECT_EQ(Here(), Nav::AssetsScreen);
    EXPECT_FALSE(Dogs::IsMine(*dog) || EntityOf(dog).Has<ShelterComponent>());
}

TEST(DogContent, ListsOfUnequalLengthAndAShowWithoutThreePrizesAreRefused) {
    engine::Runtime fresh;
    // One missing category gives two faults, because the list is compared with two lists of texts.
    SettingsProvider::Get<PlayWithDogSettings>().Categories.pop_back();
    SettingsProvider::Get<DogExpositionSettings>().Expositions[1].Prizes.pop_back();
    auto faults = ContentFaults::All();
    // Sorted so that the comparison does not depend on the order in which the checks run.
    std::ranges::sort(faults);
    EXPECT_EQ(faults, (std::vector<std::string>{
                          "DogExposition.json: Prizes: are not those of the places 1, 2 and 3",
                          "PlayWithDog.json: Categories: is not as long as the texts \"agelog_category\"",
                          "PlayWithDog.json: Categories: is not as long as the texts \"content_category\""}));
}

} // namespace
