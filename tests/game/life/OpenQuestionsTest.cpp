/*
 * Checks that what waits for the player, or has already been told, is kept when the life is built
 * anew from its save. The first test raises a question, quits, and starts again from the same
 * disk, once to answer it and once more to see it gone. The second goes to the island and back
 * within one game, where yearly prices, a dog's filed mating, a bankruptcy and a death must go on
 * without being drawn or announced again.
 */
#include "engine/Analytics.h"
#include "game/activities/common/Offers.h"
#include "game/career/school/EducationEvents.h"
#include "game/economy/Bankruptcy.h"
#include "game/health/HealthComponents.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/DogReproduction.h"
#include "game/pets/Dogs.h"
#include "game/pets/shops/ChangeAnimalName.h"
#include "game/save/OpenQuestion.h"
#include "support/IslandGame.h"
#include "support/samples/Romance.h"

#include "engine/ui/Stage.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

// The dog is three years old and has to be entered twice to be mine: as an entity in the world and
// by its id in my list.
std::shared_ptr<Dog> NewDog(const Romance& game, AnimalSex sex) {
    auto dog =
        WorldGenerator::GenerateDog(sex, Breed::Labrador, WorldDateModule::CurrentDate() - WorldDate::FromYears(3));
    PostDog(*game.Model.World(), dog);
    game.Me().AnimalsIds.push_back(dog->Id);
    return dog;
}

std::size_t CountOpenQuestions() { return Vitora::Model::Instance().GetEntities<OpenQuestion>().size(); }

TEST(OpenQuestions, OutlastARestartUntilTheyAreAnswered) {
    const std::map<std::string, std::function<void(Romance&)>> cases{
        {"whom I love",
         [](Romance& game) {
             // The year that follows makes me 18, and that raises the question.
             game.SetAge(game.Me(), 17);
             game.PassYear();
         }},
        {"who pays for my daughter",
         [](Romance& game) {
             game.Her->FamilyRelationship = FamilyRelationshipType::Kid;
             game.HerEntity.Put(EducationEnrollmentRequest{EducationType::University, {}});
             game.Settle();
         }},
        {"what my dog is called", [](Romance& game) {
             game.Model.Send(ChangeAnimalNameComponent{NewDog(game, AnimalSex::Male)->Id, "Home."});
             game.Settle();
         }}};
    for (const auto& [name, raise] : cases) {
        SCOPED_TRACE(name);
        std::shared_ptr<engine::MemoryDisk> disk;
        {
            Romance game;
            raise(game);
            ASSERT_EQ(CountOpenQuestions(), 1u);
            engine::Single<ui::Stage>().Quit();
            disk = game.Disk();
        }
        // Two starts from one disk: in the first the question opens again and is answered, in the
        // second it must stay away. So the answer, too, has to be stored by the time the first of
        // them quits.
        for (bool isOpen : {true, false}) {
            Romance game(disk);
            EXPECT_EQ(game.Popup() != nullptr, isOpen) << game.Standing();
            game.ClosePopups();
            EXPECT_EQ(CountOpenQuestions(), 0u);
            EXPECT_EQ(game.Faults(), std::vector<std::string>());
            engine::Single<ui::Stage>().Quit();
        }
    }
}

/// The life is built anew from its save, but the player has not been away.
TEST(OpenQuestions, ATripToTheIslandIsNoNewStart) {
    Romance game;
    Castaway island(game);
    auto thereAndBack = [&] {
        island.Land();
        island.Press("leave");
        game.Pass(5);
    };
    SettingsProvider::Get<DogsReproductionSystemSettings>().Factors = {.BaseChance = -1};
    const auto mother = NewDog(game, AnimalSex::Female), father = NewDog(game, AnimalSex::Male);
    game.Model.Send(DogReproductionRequest{mother->Id, father->Id, Romance::Nav::MateDogs});
    game.Settle();
    game.ClosePopups();
    ASSERT_TRUE(mother->ReproductionFiled);
    // The range is so wide that a new draw would hardly hit the same price, so equal prices mean
    // that this year's was kept.
    const float price = YearlyPrice("haircut", FloatRange{0, 1e6f});
    thereAndBack();
    EXPECT_EQ(YearlyPrice("haircut", FloatRange{0, 1e6f}), price);
    const auto same = Dogs::On(Dogs::Find(*game.Model.World(), mother->Id));
    // The pointer from before the trip still holds the old dog. That the new one differs shows
    // that the world was really rebuilt, so its flag and count came through the save.
    ASSERT_TRUE(same && same != mother);
    EXPECT_TRUE(same->ReproductionFiled);
    EXPECT_EQ(same->ReproductionCount, mother->ReproductionCount);

    game.MyEntity().Put(Wallet{std::make_shared<BankAccount>(-5000.f, -10000.f)});
    game.Settle();
    EXPECT_TRUE(game.Popup()) << "the bank warns";
    game.ClosePopups();
    thereAndBack();
    // The bankruptcy goes on after the trip, but its warning was already given and must not come
    // up a second time.
    EXPECT_TRUE(game.MyEntity().Has<BankruptcyProcess>());
    EXPECT_FALSE(game.Popup()) << game.Standing();

    int deaths = 0;
    engine::Single<engine::Analytics>().OnEvent = [&](const auto& event, auto&) { deaths += event == "LifeEnds"; };
    Death::Kill(game.MyEntity(), DeathType::Old);
    game.Settle();
    const std::string told = game.Shown();
    thereAndBack();
    // The same page is shown again, but the end of the life was reported once, before the trip,
    // and not again on the way back.
    EXPECT_EQ(game.Shown(), told);
    EXPECT_EQ(deaths, 1);
    // The handler refers to the local `deaths`, so it is removed before that variable goes out of
    // scope.
    engine::Single<engine::Analytics>().OnEvent = {};
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

} // namespace
