/*
 * Plays supply trips and nights through the headless game and checks what they cost, what they
 * tell and when they may come again. A test narrows the encounters and sets up the camp with the
 * fixture's helpers, then sets out or goes to sleep, answers the popups and compares the
 * castaway's values and the text shown. Flags and counters carry over from one trip or night to
 * the next, so several tests play a second one on purpose.
 */
#include "game/adventure/beyond/Beyond.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/trip/TripForSuppliesSettings.h"
#include "game/services/RewardVideo.h"
#include "game/ui/popups/DefaultPopup.h"

namespace Adventure::Testing {
namespace {

using Trips = Beyond;
using TripKind = TripForSuppliesEncounterType;

TEST_F(Trips, ALockedToolLeadsToTheShopAndBackToTheSameChoice) {
    const auto& tracks = Only(TripKind::AnimalFootprints);
    Cast({});
    Pack({});
    SetAll(50);
    Trip();
    Answer(2);
    Escape();
    ASSERT_TRUE(Says(Story(), tracks.Text, "content")) << "without a hunter, living or dead, nothing happens";
    ASSERT_TRUE(Answers().at(1)->Locked());

    // The locked answer leaves no popup open, yet the encounter has to wait underneath. The knife
    // packed meanwhile unlocks the same answer after the way back. Endurance then falls from 50 to
    // 20: the trip costs 30, once, although the choice was shown twice.
    Answer(1);
    EXPECT_FALSE(Popup());
    Pack({ItemType::Knife});
    Press("back");
    Frames(Patience);
    ASSERT_TRUE(Says(Story(), tracks.Text, "content"));
    EXPECT_FALSE(Answers().at(1)->Locked());
    Answer(1);
    Escape();
    EXPECT_EQ(Of(Value::Endurance), 20);
    EXPECT_TRUE(AllHome());
}

TEST_F(Trips, ADeadHunterCanBeMournedOrRevivedAndTheChoiceComesAgain) {
    Only(TripKind::TrapsForSmallAnimals);
    Cast({Trade::Hunter});
    // The hunter is dead before the trip begins, so the second answer leads to a popup without
    // answers. Escaping from that must bring the choice back, now with the second answer locked.
    Island().SpecsEntities().front().Put(Components::DeadNpcComponent{});
    Trip();
    Answer(1);
    ASSERT_TRUE(Popup() && Answers().empty());
    Escape();
    Frames(Patience);
    EXPECT_TRUE(Answers().at(1)->Locked());
}

TEST_F(Trips, APaidOptionCostsGemsFourTimesAndThenAVideo) {
    // 45 gems pay for four trips at 10 and leave 5. The fifth button shows no price and takes the
    // video, so 5 are still there after the loop.
    InGameShop::AddGems(45);
    for (int trip = 0; trip < 5; ++trip) {
        Only(TripKind::CrabPots);
        SetAll(40);
        Trip();
        EXPECT_EQ(Answers().at(2)->IconValue(), trip < 4 ? "10" : "");
        // Fetched while the choice is open and pressed before a frame has run. The press must be
        // refused, or one trip would pay out twice.
        ButtonWithIconView& other = *Answers().at(0);
        Answers().at(2)->Button.Press();
        EXPECT_FALSE(other.Button.Press()) << "one trip has one result";
        Frames(trip < 4 ? Patience : 60);
        EXPECT_GE(Of(Value::Supplies), 65);
        EXPECT_EQ(Of(Value::Endurance), 10);
        ReadOn();
        EXPECT_TRUE(AllHome());
    }
    EXPECT_EQ(InGameShop::GemCount(), 5);

    // With 5 gems left the price of 10 cannot be met. The answer leads to the gems instead, and
    // supplies that stay at 40 show that nothing was gained on the way.
    Only(TripKind::CrabPots);
    SetAll(40);
    Trip();
    Answer(2);
    Press("back");
    Frames(Patience);
    EXPECT_EQ(Answers().size(), 3u) << "back from the page of the gems";
    EXPECT_EQ(Of(Value::Supplies), 40);
}

TEST_F(Trips, WithoutAVideoTheNoticeLeadsBackHoweverItIsClosed) {
    Only(TripKind::CrabPots);
    // Stands for four paid trips, so the third answer asks for a video, as on the fifth trip of
    // the test above.
    AdventureGlobalState::Instance().TripForSuppliesAdsCounter = 4;
    Trip();
    for (const std::string& way : {CommonText("ok"), std::string("close")}) {
        // Emptied before each answer, so that both ways of closing the notice start without a
        // video to show.
        for (ecs::Entity video : ecs::Query<ecs::Inc<Components::RewardVideo>>(*Island().World())) video.Destroy();
        Answer(2);
        ASSERT_TRUE(Showing<DefaultPopup>());
        Press(way);
        EXPECT_EQ(Answers().size(), 3u) << way;
    }
}

TEST_F(Trips, TheBoarIsKilledOrSpared) {
    for (auto [answer, supplies, mind] : {std::tuple{0, 75, 40}, {1, 50, 60}}) {
        Keep(Only(TripKind::LittleBoar)._options[1]._results, Tone::Positive);
        SetAll(50);
        Trip();
        Answer(1);
        // This encounter asks twice, and the 30 endurance is taken only with the second answer.
        // Killing brings 25 supplies and costs 10 mind; sparing brings 10 mind and no supplies.
        EXPECT_EQ(Of(Value::Endurance), 50);
        Answer(answer);
        EXPECT_EQ(std::tuple(Of(Value::Endurance), Of(Value::Supplies), Of(Value::Mind)),
                  std::tuple(20, supplies, mind));
        ReadOn();
        EXPECT_TRUE(AllHome());
    }
}

TEST_F(Trips, SomeDrawsDependOnWhoIsAlong) {
    const struct {
        TripKind Type;
        int Option;
        std::optional<Trade> With;
        float Mind;
        const char* Result;
    } cases[]{
        {TripKind::SmallBanditCamp, 0, Trade::Hunter, 50, "result/0/VeryNegative"},
        {TripKind::SmallBanditCamp, 0, Trade::Military, 50, "result/0/Positive"},
        {TripKind::AnimalFootprints, 3, Trade::Hunter, 19.9f, "result/3/Negative"},
        {TripKind::AnimalFootprints, 3, Trade::Hunter, 20, "result/3/Neutral"},
        {TripKind::AnimalFootprints, 3, {}, 19.9f, "result/3/Neutral"},
    };
    for (const auto& draw : cases) {
        const auto& trip = Only(draw.Type);
        // Both specialists are in the camp in every case, so only the one taken along can make the
        // difference.
        Cast({Trade::Hunter, Trade::Military});
        SetAll(90);
        // Set after SetAll, which would overwrite it. 19.9 and 20 lie on either side of the limit:
        // with the hunter the lowest roll is negative below 20 and neutral at 20, and without
        // company it is neutral even at 19.9.
        Island().ValueOf(Value::Mind).Set(draw.Mind);
        Trip(draw.With);
        // Scripted only once the trip is open, so that the roll of 0 is left for the result of the
        // answer.
        Chance().Script({0});
        Answer(draw.Option);
        EXPECT_TRUE(Says(Story(), trip.Text, draw.Result)) << draw.Result;
        ReadOn();
    }
}

TEST_F(Trips, TheDayHasOneVideoForEnergy) {
    const TextResource& words = TripForSuppliesSettings::Get()._text;
    // At 5 the trip offers the video, which adds 30 and makes 35. The second trip of the same day
    // must come without that button.
    Island().ValueOf(Value::Endurance).Set(5);
    Trip();
    Press(words("offer_ads"));
    Frames(60);
    EXPECT_EQ(Of(Value::Endurance), 35);
    Press("confirm");
    Answer(0);
    ReadOn();

    Trip();
    EXPECT_FALSE(HeadlessGame::FindButton(words("offer_ads")));
    Press(CommonText("back"));
    Escape();
    EXPECT_TRUE(AllHome());
}

TEST_F(Trips, TheLuggageIsFoundOnceAndThenNothingIsLeftToMeet) {
    Keep(Only(TripKind::TheLuggageCompartmentOfYourPlane)._options[0]._results, Tone::Positive);
    Trip();
    Answer(0);
    EXPECT_EQ(Rows().size(), 2u);
    ReadOn();
    EXPECT_TRUE(Island().Holds(ItemType::Boots));

    // Cleared so that the rule against the same encounter twice in a row cannot be what stops the
    // trip. The luggage itself is used up, and a trip that meets nothing leaves the endurance at
    // 50.
    Run().LastTripForSuppliesEncounterType.reset();
    SetAll(50);
    Trip();
    EXPECT_TRUE(AllHome());
    EXPECT_EQ(Of(Value::Endurance), 50);
}

class Nights : public Beyond {
protected:
    using Night = NightEncounterType;
    // The popup is looked for before ReadOn answers it away. Without one the result is empty,
    // because LastNightEncounterType may still name an earlier night.
    static std::optional<Night> SleepThrough() {
        SetAll(90);
        Island().ValueOf(CampParameterType::Mood).Set(90);
        Sleep();
        const bool told = Showing<NightEncounterPopup>();
        ReadOn();
        return told ? Run().LastNightEncounterType : std::optional<Night>();
    }
};

TEST_F(Nights, ASetTrapIsTheNewsOfOneNight) {
    // The first night is not narrowed, so the trap set by day must win against the other
    // encounters. The second is narrowed to the trap alone and must still bring nothing.
    Keep(Only(TripKind::TrapsForBigAnimals)._options[0]._results, Tone::Positive);
    Trip();
    Answer(0);
    ReadOn();
    EXPECT_EQ(SleepThrough(), Night::TrapsForBigAnimals);
    Only(Night::TrapsForBigAnimals);
    EXPECT_EQ(SleepThrough(), std::nullopt);
    EXPECT_FALSE(Run().DayStepOwed) << "the day comes also without a night";
}

TEST_F(Nights, SomeNeverComeAgainAndNoneComesTwiceInARow) {
    for (auto [type, tone, again] : {std::tuple{Night::PreyInFishingNets, Tone::Positive, true},
                                     {Night::PreyInFishingNets, Tone::Neutral, false},
                                     {Night::SurvivorsBelongingsWashedAshore, Tone::Positive, false}}) {
        // The second night is empty because the only encounter allowed was also the last one.
        // Clearing the last type lifts that rule, so the third night shows whether the result
        // itself has ended the encounter.
        Keep(Only(type)._results, tone);
        EXPECT_EQ(SleepThrough(), type);
        EXPECT_EQ(SleepThrough(), std::nullopt);
        Run().LastNightEncounterType.reset();
        EXPECT_EQ(SleepThrough().has_value(), again);
    }
}

TEST_F(Nights, TheHighestRollSparesASmallCampAndAFullStore) {
    // Told is the key of the expected text. Where it is null the text names the dead, so the story
    // is searched for a first name instead.
    const struct {
        Night Type;
        std::vector<Trade> Specialists;
        float Store;
        const char* Told;
        std::size_t Dead;
    } cases[]{
        {Night::Murder, {Trade::Medic}, 0.5f, "result/negative", 0},
        {Night::SharkAttack, {Trade::Medic}, 0.5f, "result/verynegative", 1},
        {Night::TheTide, {}, 0.71f, "result/negative", 0},
        {Night::FireInTheCamp, {}, 0.69f, "result/verynegative", 0},
        {Night::HordsOfCrabs, {Trade::Medic}, 0.5f, "result/positive", 0},
        {Night::AnimalsAttack, {Trade::Medic, Trade::Hunter}, 0.5f, nullptr, 1},
    };
    for (const auto& night : cases) {
        SCOPED_TRACE(reflect::NameOf(night.Type));
        Cast(night.Specialists);
        SetAll(90);
        Island().ValueOf(Value::Supplies).SetValueNormalized(night.Store);
        // Kept from before the night: the dead leave NpcEntities but remain entities with a
        // DeadNpcComponent, so the lost one can still be found in this list.
        const auto before = Island().NpcEntities();
        // Sent directly instead of sleeping, so that no draw chooses the type and the roll of
        // 0.999 is left for the result.
        Island().Send(NightEncounterComponent{night.Type});
        Chance().Script({0.999f});
        Frames(Patience);
        EXPECT_EQ(before.size() - Island().NpcEntities().size(), night.Dead);
        EXPECT_EQ(Island().SpecsEntities().size(), night.Specialists.size());
        if (night.Told) {
            EXPECT_TRUE(Says(Story(), Encounters::All().Find(night.Type)->Text, night.Told)) << Story();
        } else {
            const auto lost = std::ranges::find_if(before, &ecs::Entity::Has<Components::DeadNpcComponent>);
            EXPECT_NE(Story().find(SurvivorOf(*lost).FirstName), std::string::npos) << Story();
        }
        ReadOn();
    }
}

TEST_F(Nights, QuittingUnderOneNeitherRepeatsItNorSkipsTheMorning) {
    Keep(Only(Night::StarrySky)._results, Tone::VeryPositive);
    SetAll(50);
    Sleep();
    // The night's popup is still open here. Afterwards day 2 must have come, with mind about 15
    // above the 50 it started from; the stars counted twice would miss the margin of 4.
    Restart();
    EXPECT_TRUE(AllHome());
    EXPECT_EQ(AdventureGlobalState::Instance().DaysSinceStart, 2);
    EXPECT_NEAR(Of(Value::Mind), 65, 4) << "the stars once, and what the corner and the mood do";
    EXPECT_GE(Of(Value::Endurance), 60);
}

} // namespace
} // namespace Adventure::Testing
