/*
 * Plays whole lives through the game's own screens and checks which medals end up in the permanent
 * tracker. Each fixture wraps one kind of life in the same helper, which tunes a medal's settings,
 * makes sure that it is not there yet and then lets the player repeat an attempt until it is. The
 * order of the wins inside a test matters: a medal stays once it is won, and a later step often
 * lives on what an earlier one left behind, such as a home, a wedding or a date count. The last
 * test looks at how won medals are shown.
 */
#include "Persistence.h"
#include "game/career/whole/WorkingLife.h"
#include "game/economy/things/Shopper.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/meta/achievements/Achieve.h"
#include "game/meta/achievements/AchieveGettedPanel.h"
#include "game/pets/DogOwner.h"
#include "game/pets/DogReproduction.h"
#include "support/Love.h"

using namespace Components;

namespace {

template<class Life> struct Decorated : Life {
    using Nav = NavigationElementType;
    // Its shuffling starts from the default seed in each test, so the order of answers does not
    // depend on which tests ran before.
    Persistence Player;

    // Set as soon as the base life stands, because a single medal may take up to 60 attempts, many
    // of them with a year passed.
    Decorated() { SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true; }

    // Fetches the tracker from the model at each call, so the answer also holds after a new life
    // has begun.
    static bool Has(const std::string& medal) {
        return WasAchieved(*Vitora::Model::Instance().GetPermanentTracker(), medal);
    }
    // Settings are tuned first, and "{}" names no number to change. The check for a medal that
    // came too early is needed because Until asks for the medal before its first attempt: one
    // already there would pass without the attempt ever running.
    void Win(const std::string& medal, std::string_view numbers, const std::function<void()>& attempt) {
        Tune(*SettingsProvider::Get<AchievesSettings>().Get<AchieveSettings>(medal), numbers);
        EXPECT_FALSE(Has(medal)) << medal << " came too early";
        EXPECT_TRUE(Player.Until([&] { return Has(medal); }, attempt)) << medal;
    }
};
using MedalsOfThings = Decorated<Shopper>;
using MedalsOfWork = Decorated<WorkingLife>;
using MedalsOfLove = Decorated<Love>;
using MedalsOfDogs = Decorated<DogOwner>;

// Three fifths of 83333 are 49999.8 and of 90000 are 54000, so the first year must not bring the
// medal and the second home must. The party comes before the donation because both need the same
// home.
TEST_F(MedalsOfThings, ForMoneyAndWhatItBuys) {
    const Thing home = Own(AssetItemType::RealEstate, 83333), jewel = Own(AssetItemType::Jewelry, 900000);
    // The entity picks out the one asset among all entries of that type. A stop that matches
    // nothing is passed over without an error, so only the medal shows whether the way was walked.
    const auto with = [&](const Thing& thing, Nav what) {
        Player.Go({Nav::AssetsScreen, {Nav::AssetItem, Belongings::EntityOf(World, thing->Id)}, what});
    };
    Player.PassYear();
    EXPECT_FALSE(Has("home")) << "three fifths of its value are just too little, and a jewel is no home";
    Own(AssetItemType::RealEstate, 90000);
    Win("home", "{}", [&] { Player.PassYear(); });
    Win("worth", R"({"_countToAchieve": 90000})", [&] { Player.PassYear(); });
    Win("party_caravan", R"({"_partyPlace": "Flat"})", [&] { with(home, Nav::Party); });
    EXPECT_FALSE(Has("party_castle"));
    Win("donated", "{}", [&] { with(home, Nav::Donate); });
    // Selling the jewel of 900000 comes last; after it the smaller money medal must be there and
    // the larger one not.
    Win("no_work", "{}", [&] { with(jewel, Nav::Sell); });
    EXPECT_TRUE(Has("money_100k"));
    EXPECT_FALSE(Has("money_1m"));
}

TEST_F(MedalsOfThings, ForVisits) {
    SetMoney(MyEntity, 900000);
    Win("library", R"({"_visitsCount": 2})", [&] { Player.Go({Nav::CommunityLibrary}); });
    Win("first_class", "{}", [&] { Player.Go({Nav::Vacation}); });
    // Until sets health to 100 before each attempt, so the first condition holds when the year
    // begins, and a stress of up to 100 meets the second.
    Win("thriving", R"({"_conditions": [["Health", "Greather", 50], ["Stress", "Less", 101]]})",
        [&] { Player.PassYear(); });
    Win("years_100", R"({"_occursCount": 3})", [&] { Player.PassYear(); });

    // Both medals below come from the same nose, tried again and again, so limit and period are
    // zeroed for all surgeries.
    for (const auto& surgery : SettingsProvider::Get<PlasticSurgerySettings>()._settingsList)
        surgery->_operationsLimit = surgery->_operationsPeriod = 0;
    for (auto [medal, draw] : {std::pair{"nose", 0.01f}, {"botched", 0.999f}})
        Win(medal, "{}", [&, draw = draw] {
            Player.PassYear(); // surgeons open their doors with the year
            Tap(Nav::NoseJob);
            Answer(0);
            // The draw is fixed only for the operation itself: the year and the tap come before
            // it, and Chance() is put back at the end so that the next attempt starts with
            // ordinary luck.
            DrawsAre(draw);
            Player.AnswerAll();
            Chance() = {};
        });
}

TEST_F(MedalsOfWork, ForAJobAndThoseWhoShareIt) {
    const auto workAYear = [&] {
        Employ("Waiter")->Productivity->Set(60);
        NextYear();
    };
    Win("job", "{}", workAYear);
    EXPECT_FALSE(Has("school"));
    Win("salary", R"({"_countToAchieve": 90000})", workAYear);
    // The ties are set by hand, so the talk with a parent is what the player really does after
    // them. Employ runs again in each attempt, before the co-workers are looked for.
    Win("colleagues", "{}", [&] {
        Employ("Waiter");
        for (ecs::Entity entity : Model.GetAliveNpcEntities())
            if (Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsCoWorker(*Me))
                npc.SetPersonalRelationship(PersonalRelationshipType::Friend);
        Player.Go({Nav::RelationshipsScreen, {Nav::NpcScreen, Parents[0]}, Nav::TalkInteraction});
    });

    // The directory may list several people, so the boss is found in the model first and then
    // chosen there by entity.
    Win("suck_up", R"({"_count": 1})", [&] {
        Employ("Waiter");
        for (ecs::Entity entity : Model.GetAliveNpcEntities())
            if (entity.At<NpcComponent>().Npc->IsBoss())
                Player.Go(
                    {Nav::CurrentOccupationScreen, Nav::ColleaguesDirectory, {Nav::NpcScreen, entity}, Nav::SuckUp});
    });

    // The same 300000 are given in both lives; what differs is that this life has earned wages.
    // The second sum goes to the character the model now holds, not to MyEntity.
    SetMoney(MyEntity, 300000);
    Player.PassYear();
    EXPECT_FALSE(Has("no_work"));
    Game.NewLife();
    Player.AnswerAll();
    SetMoney(Model.GetFirst<CharacterComponent>(), 300000);
    Win("no_work", "{}", [&] { Player.PassYear(); }); // the wages of an earlier life spoil nothing
}

TEST_F(MedalsOfLove, ForDatesAndAMarriage) {
    // Feelings are raised before each tap, so that an earlier date or a passed year cannot spoil
    // the next step.
    const auto withHer = [&](Nav what) {
        Feels(95, 95);
        Player.Go({Nav::RelationshipsScreen, {Nav::NpcScreen, HerEntity}, what});
    };
    SetMoney(MyEntity(), 50000);
    Her->SetPersonalRelationship(Tie::Engaged);
    // Retuned to count dates, this medal forces three of them with one woman, which is what the
    // untuned "dates" must then ignore.
    Win("fights", R"({"_npcCommunicationType": "Date", "_count": 3})", [&] { withHer(Nav::DateInteraction); });
    EXPECT_FALSE(Has("dates")) << "it was always the same woman";
    Win("dates", R"({"_count": 1})", [&] {
        Player.PassYear(); // she has had enough dates for one year
        withHer(Nav::DateInteraction);
    });
    Win("married", "{}", [&] { withHer(Nav::WeddingInteraction); });
    // Tuned without Win, since it must not be won. Its 3 is one more than the 2 of the next medal,
    // so the year passed after the divorce could complete it if an ended marriage went on
    // counting.
    Tune(*SettingsProvider::Get<AchievesSettings>().Get<AchieveSettings>("marriage_25"), R"({"_countToAchieve": 3})");
    Win("marriage_10", R"({"_countToAchieve": 2})", [&] { Player.PassYear(); });
    Win("divorce", "{}", [&] { withHer(Nav::BreakInteraction); });
    Player.PassYear();
    EXPECT_FALSE(Has("marriage_25") || Has("widowed"));
}

TEST_F(MedalsOfDogs, ForADogItsPuppyAndItsCups) {
    Win("dog_1", "{}", [&] { Player.Go({Nav::AssetsScreen, Nav::Shelter, Nav::DogScreen}); });
    const DogPtr dog = Keep(3);
    Keep(3, AnimalSex::Male);
    // Until shifts the birth dates of persons only, so the dog would age with the calendar; here
    // it is three years old again before each tap.
    const auto withDog = [&](Nav what) {
        SetBars(*dog, 100);
        dog->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(3);
        Player.Go({Nav::AssetsScreen, {Nav::DogScreen, EntityOf(dog)}, what});
    };
    SettingsProvider::Get<DogsReproductionSystemSettings>().Factors = {.BaseChance = -1};
    Win("puppy", "{}", [&] {
        withDog(Nav::FindRandomPartnerForDog);
        Player.PassYear();
    });
    // Two cups are given by hand, yet Win still expects no champion until the exposition has been
    // visited.
    for (auto cup : {DogChampionshipCup::CountryGoldenCup, DogChampionshipCup::WorldGoldenCup})
        Dogs::Award(*dog, cup, 1900);
    SetMoney(MyEntity, 900000);
    Win("champion", "{}", [&] { withDog(Nav::DogExposition); });
}

TEST_F(MedalsOfThings, SlideInOneByOneAndStandInTheList) {
    auto& panel = *engine::Single<ui::Stage>().FindOf<AchieveGettedPanel>();
    const auto title = [&] { return *panel.Find<ui::Text>("title")->Value; };
    SetMoney(MyEntity, 2000000);
    const TrackPair got{TrackPairKey::LifeEventType, LifeEventType::MoneyGot};
    Model.GetTracker()->Track(got);
    EXPECT_FALSE(Has("money_100k")) << "only a batch wakes them";
    Model.GetTracker()->TrackMany<TrackPair>({got, got});
    // Three medals come at once and queue for the panel. The title is read in the middle of each
    // turn of 10, at 5, 15 and 25, and after 30 the icon must be gone.
    for (const char* expected : {"Something put by", "Two commas", "Without lifting a finger"}) {
        Game.Pass(5);
        EXPECT_EQ(title(), expected);
        Game.Pass(5);
    }
    EXPECT_FALSE(panel.Find("icon")->Active);

    // A tracked medal that the settings do not know must add neither a row nor a point: four are
    // tracked, but the screen says 3.
    Model.GetPermanentTracker()->Track(AchieveDone{"of an older version"});
    Game.Press("menu");
    Game.Settle();
    ASSERT_TRUE(Walk({Nav::AchievesScreen}));
    const std::size_t all = SettingsProvider::Get<AchievesSettings>()._settingsList.size();
    EXPECT_EQ(Rows(Nav::Achieve).size(), all);
    EXPECT_EQ(Model.GetCurrentNavPoint()->GetScreenData().Description, "3/" + std::to_string(all));
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

} // namespace
