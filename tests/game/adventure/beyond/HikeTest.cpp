/*
 * Plays hikes from the map to the end of their popups and checks what they leave behind: energy,
 * opened places, items, deaths, quest endings and analytics. Find meets a chosen encounter by
 * exploring, while Visit returns to a known place as if on a new day. Both leave the popup open,
 * so a test reads the story first and then goes on with ReadOn, Answer or Press. The longer
 * helpers chain these into the stages of the radio quest and the quiz at the island's heart, and
 * they depend on the places and items that earlier stages have opened.
 */
#include "engine/Analytics.h"
#include "game/adventure/beyond/Beyond.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/trip/TripForSuppliesSettings.h"
#include "game/adventure/ui/popups/RunPopups.h"

namespace Adventure::Testing {
namespace {

using Met = ExploreEncounterType;
using Zone = IslandZoneType;
using Step = AdventureQuestTrigger;

// Party, meters and known places carry over from one helper to the next within a test, so their
// order matters.
class Hikes : public Beyond {
protected:
    static std::string Said(const char* key) { return HikeOnIslandSettings::Get()._text(key); }
    // True if the story on screen is the text that this encounter keeps under the key.
    static bool Tells(Met type, const std::string& key) {
        return Says(Story(), Encounters::All().Find(type)->Text, key);
    }

    // Only makes this the one encounter that can be met. Without a second argument the player goes
    // alone, even if companions are in camp.
    void Find(Met type, std::optional<Trade> with = {}) {
        Only(type);
        Rest();
        Hike(with);
    }
    /// On another day.
    static void Visit(Zone zone) {
        // A visited place stays closed for the day, and five hikes bring up the offer of luck.
        // Clearing both keeps repeated visits in one test from running into either.
        Run().VisitedZones.clear();
        Run().ExploreHikesCount = 0;
        Rest();
        Hike({}, zone);
    }
    // Willpower is left out on purpose: tests set it low before a visit to the heart, and Visit
    // rests on the way.
    static void Rest() {
        for (Value type : {Value::Endurance, Value::Health, Value::Supplies}) Island().ValueOf(type).Set(90);
    }
    // The step is handled in later frames, so its effects can be checked only after the wait.
    static void Complete(Step step) {
        Island().Send(QuestStepEnd{step});
        Frames(Patience);
    }
    // The first hike finds the wreck, and further visits search it until the radio turns up. Each
    // story is closed before the item is looked for.
    void GetRadio() {
        Find(Met::SmallBrokenPlane);
        for (ReadOn(); !Island().Holds(ItemType::RadioSet); ReadOn()) {
            SetAll(90);
            Visit(Zone::Plane);
        }
        // Once the radio is taken, the wreck has nothing more to offer and closes.
        EXPECT_FALSE(IsZoneAvailable(Zone::Plane));
    }
    // Needs no earlier find, since it meets the bunker by exploring. The engineer only has to be
    // in camp, as Hike is called without a companion. Answer 1 blows the bunker up, while answer 0
    // goes inside.
    void BlowUpBunker() {
        Cast({Trade::Engineer});
        // With -1 no roll can keep the door shut. Only comes first, as it hands back the encounter
        // to change.
        Only(Met::Bunker)._chanceNoOpenDoor = -1;
        Rest();
        Hike();
        ReadOn();
        Answer(1);
        ReadOn();
    }
    // The mountain must already have been found, because this visits it as a known place.
    static void CallForHelp() {
        Keep(Encounters::All().Find(Met::TopOfTheMountain)->_results, Tone::Positive);
        Visit(Zone::Mountain);
        ReadOn();
    }
    // Expects the call for help to have been made. Each of the three nights must bring its own
    // event, and the adventure ends after the third with the medal. A failed ASSERT leaves this
    // helper but not the test that called it.
    static void LastThreeNights() {
        for (int night = 0; night < 3; ++night) {
            ASSERT_TRUE(Run().IsOpen(Step::Radio9));
            Castaway::Thrive();
            Sleep();
            ASSERT_TRUE(Showing<NightEncounterPopup>()) << Words();
            Press(CommonText("ok"));
        }
        EXPECT_TRUE(Showing<EndAdventurePopup>());
        EXPECT_TRUE(Run().HasMedal(QuestType::Radio));
    }
    // Gives that many right answers and then, if fewer than three, one wrong one. With 1 the first
    // question is answered rightly and the second wrongly, and the loop stops before a third. The
    // quiz must already be on screen.
    static void AnswerQuiz(int rightAnswers) {
        const auto& run = AdventureGlobalState::Instance();
        // The first two answers depend on the run, so they are taken from its state; the third is
        // a fixed text.
        const std::string right[]{std::to_string(run.DaysSinceStart), std::to_string(run.NpcsCountOnStart),
                                  "Those who stop counting"};
        for (int question = 0; question < 3 && question <= rightAnswers; ++question) {
            std::set<std::string> titles;
            for (auto* answer : Answers()) titles.insert(answer->Button.Text);
            // A set drops duplicates, so a size of 4 also proves that the four answers differ.
            ASSERT_EQ(titles.size(), 4u);
            ASSERT_EQ(titles.erase(right[question]), 1u);
            // The right answer has just been erased, so the first title left is a wrong one.
            Press(question < rightAnswers ? right[question] : *titles.begin());
        }
    }
};

TEST_F(Hikes, AFoundPlaceIsBookedAndGreyUntilTomorrow) {
    Cast({Trade::Medic});
    Find(Met::Cave, Trade::Medic);
    // Find rests to 90 and the hike costs 30.
    EXPECT_EQ(Of(Value::Endurance), 60);
    Escape();
    EXPECT_TRUE(AllHome());
    EXPECT_EQ(Explored().Value(), 3);
    EXPECT_EQ(Run().ExploreHikesCount, 1);

    Open(NavigationElementType::AdventureActivities);
    // The cave is listed but marked as not available, because finding it counts as today's visit.
    EXPECT_EQ(Popup()->Shows<HikeOnIslandPopup>()->ZoneStates,
              (std::map<Zone, bool>{{Zone::ExploreIsland, true}, {Zone::Cave, false}}));
    EXPECT_EQ(*Popup()->FindOf<ui::Dropdown>()->Chosen, 1) << "the last companion is proposed";
    EXPECT_FALSE(HeadlessGame::FindButton(Said("zone_title/cave")));
    Escape();
    EXPECT_TRUE(AllHome());

    for (int visit = 0; visit < 2; ++visit, ReadOn()) Visit(Zone::Cave);
    EXPECT_TRUE(Island().Holds(ItemType::TechGuide));
    EXPECT_EQ(Explored().Value(), 3) << "a visit explores nothing";
    // With today's visits forgotten, the cave can be closed only because nothing is left in it.
    Run().VisitedZones.clear();
    EXPECT_FALSE(IsZoneAvailable(Zone::Cave));
}

TEST_F(Hikes, WithNothingToMeetItEndsAndCostsNothing) {
    Cast({Trade::Hunter});
    // The heart has not been opened, and the river was the last encounter, which may not come
    // twice in a row.
    for (Met unreachable : {Met::IslandHeart, Met::WideRiver}) {
        Only(unreachable);
        Run().LastExploreEncounterType = Met::WideRiver;
        Rest();
        Hike(Trade::Hunter);
        EXPECT_TRUE(AllHome());
        EXPECT_EQ(Of(Value::Endurance), 90);
    }
}

TEST_F(Hikes, LuckIsOfferedAfterFiveAndGivesTheBest) {
    const auto& river = Only(Met::WideRiver);
    // Five hikes are enough for the offer to show before the next one.
    Run().ExploreHikesCount = 5;
    Rest();
    Hike();
    Press("close");
    EXPECT_TRUE(AllHome());

    // Declining does not use the offer up, so it appears again.
    Hike();
    Press(Said("offer_button"));
    Frames(60);
    EXPECT_TRUE(Says(Story(), river.Text, "result/verypositive")) << Words();
    ReadOn();
    EXPECT_TRUE(AllHome());
    // Taking the offer starts the count anew, and the hike just made is the first: 1 and not 6.
    EXPECT_EQ(Run().ExploreHikesCount, 1);
}

TEST_F(Hikes, WithoutEnergyGemsAreAskedAndMoreEachTime) {
    InGameShop::AddGems(125);
    const std::string refill = TripForSuppliesSettings::Get()._text("offer_gems");
    // The refill costs 40 gems and then 80: 125 - 40 = 85 and 85 - 80 = 5.
    for (int left : {85, 5}) {
        // One short of the 30 that a hike costs.
        Island().ValueOf(Value::Endurance).Set(29);
        Hike();
        Press(refill);
        EXPECT_EQ(InGameShop::GemCount(), left);
        EXPECT_EQ(Of(Value::Endurance), Island().ValueOf(Value::Endurance).Max);
        ASSERT_TRUE(Showing<HikeOnIslandPopup>());
        Escape();
    }
    Island().ValueOf(Value::Endurance).Set(29);
    Hike();
    Press(CommonText("back"));
    EXPECT_TRUE(AllHome());
}

TEST_F(Hikes, TheShackAndTheFogKillTheCompanion) {
    for (Met type : {Met::AbandonedShack, Met::FoggyJungle}) {
        Cast({Trade::Hunter});
        // Taken before the hike, so the same companion can be looked at after death. With a party
        // of one, the front is the hunter.
        const ecs::Entity hunter = Island().SpecsEntities().front();
        Keep(Only(type)._results, Tone::Negative);
        SetAll(90);
        Hike(Trade::Hunter);
        ASSERT_EQ(Rows().size(), 2u);
        EXPECT_NE(Rows()[1].find(SurvivorOf(hunter).FirstName), std::string::npos);
        EXPECT_TRUE(hunter.Has<Components::DeadNpcComponent>());
        ReadOn();
        EXPECT_TRUE(AllHome());
    }
}

TEST_F(Hikes, TheTravellerSaysEachThingOnce) {
    // Three things can be told, so the fourth meeting checks that none is repeated and that the
    // hike still ends well.
    for (int meeting = 0; meeting < 4; ++meeting, ReadOn()) Find(Met::MysteriousTraveler);
    auto told = Run().MysteriousTravelerUsedResults;
    // The order of telling is drawn, so it is sorted before comparing.
    std::ranges::sort(told);
    EXPECT_EQ(told, (std::vector{Tone::Negative, Tone::Neutral, Tone::Positive}));
    EXPECT_TRUE(AllHome());
}

TEST_F(Hikes, TheBunkerWantsEngineerOrGuideAndItsDoorIsRolledEachTime) {
    Cast({Trade::Medic});
    Find(Met::Bunker, Trade::Medic);
    EXPECT_TRUE(Tells(Met::Bunker, "result/engineer_required"));
    ReadOn();
    EXPECT_TRUE(AllHome());
    EXPECT_EQ(Of(Value::Endurance), 60);

    Pack({ItemType::TechGuide});
    // A reference, so that later changes reach the encounter the game is using.
    int& shutUpTo = Encounters::All().Find(Met::Bunker)->_chanceNoOpenDoor;
    shutUpTo = -1;
    Visit(Zone::Bunker);
    ReadOn();
    // Visit rests to 90, and 90 - 2 * 30 = 30.
    EXPECT_EQ(Of(Value::Endurance), 30) << "opening it costs two hikes";
    Escape();
    ASSERT_TRUE(Tells(Met::Bunker, "result/tech_guide")) << "a choice is not dismissed";
    Answer(0);
    Popup()->Each<EncounterParameterBar>([](EncounterParameterBar& bar) {
        if (bar.ParameterType == Value::Mind)
            EXPECT_EQ(*bar.Find<ui::Text>("value")->Value, std::to_string(static_cast<int>(Of(Value::Mind))));
    });
    ReadOn();
    EXPECT_TRUE(Run().BunkerDoorIsOpened && !Run().BunkerIsBlownUp);

    // Now no roll opens the door. It stays shut even though it was opened on the visit before.
    shutUpTo = 99;
    Visit(Zone::Bunker);
    ReadOn();
    EXPECT_TRUE(AllHome());
}

TEST_F(Hikes, TheRadioLeadsHome) {
    Complete(Step::Radio1);
    GetRadio();
    Find(Met::TopOfTheMountain);
    EXPECT_TRUE(Tells(Met::TopOfTheMountain, "result/block_signal"));
    ReadOn();
    BlowUpBunker();
    CallForHelp();
    LastThreeNights();
}

TEST_F(Hikes, TheRadioLeadsHomeAlsoWhenItIsFoundLast) {
    // Without the radio the summit has only its default story; the test above gets the blocked
    // signal because it brings the radio.
    Find(Met::TopOfTheMountain);
    EXPECT_TRUE(Tells(Met::TopOfTheMountain, "result/default"));
    ReadOn();
    BlowUpBunker();
    GetRadio();
    CallForHelp();
    LastThreeNights();
}

TEST_F(Hikes, TheHeartSendsTheStrongAwayAndAsksTheWeary) {
    Complete(Step::Island1);
    Find(Met::MysteriousTraveler);
    ReadOn();
    // Just short of what opens the centre, so the next hike crosses the mark.
    Explored().Set(88);
    SetAll(90);
    Find(Met::BallWilson);
    Press(CommonText("ok"));
    EXPECT_TRUE(Tells(Met::IslandHeart, "result/negative")) << "in the hike that opens the centre";
    ReadOn();
    EXPECT_TRUE(AllHome());
    EXPECT_TRUE(IsZoneAvailable(Zone::IslandCenter));

    // Low enough for the quiz, whereas the 90 set before had the player sent away.
    Island().ValueOf(Value::Mind).Set(25);
    Visit(Zone::IslandCenter);
    AnswerQuiz(3);
    EXPECT_EQ(Of(Value::Endurance), 60);
    Press(CommonText("ok"));
    EXPECT_TRUE(Showing<EndAdventurePopup>());
}

TEST_F(Hikes, TheHeartOpensAlsoToWhoHearsOfItLastAndNeverMetTheTraveller) {
    Explored().Set(100);
    Frames();
    // Full exploration alone does not open the centre; the quest step below is needed too.
    EXPECT_FALSE(Island().Camp().Knows(Zone::IslandCenter));
    Complete(Step::Island1);
    ReadOn();
    Island().ValueOf(Value::Mind).Set(10);
    Visit(Zone::IslandCenter);
    AnswerQuiz(3);
    EXPECT_TRUE(Run().HasMedal(QuestType::Island));
}

TEST_F(Hikes, AWrongAnswerIsTheEnd) {
    Island().Camp().AvailableZones.push_back(Zone::IslandCenter);
    Island().ValueOf(Value::Mind).Set(10);
    Visit(Zone::IslandCenter);
    AnswerQuiz(1);
    EXPECT_TRUE(Tells(Met::IslandHeart, "quiz/fail"));
    Press(CommonText("ok"));
    EXPECT_TRUE(Showing<AdventureDeathPopup>());
}

TEST_F(Hikes, EachKindOfEncounterReportsHowItWent) {
    const std::string keys[]{"ExplorationName", "ExpeditionOutcome", "BunkerDestroyed", "MountaintopResult",
                             "HeartResult",     "SearchChoice",      "NightEventType"};
    std::vector<std::string> sent;
    // Records each report as its event name, then "told" if it carries a story text, then the
    // values of the listed keys in their order. Reports with none of these are left out.
    engine::Single<engine::Analytics>().OnEvent = [&](const std::string& event, const auto& values) {
        std::string told = values.contains("ExpeditionText") ? " told" : "";
        for (const std::string& key : keys)
            if (values.contains(key)) told += " " + values.at(key).Text();
        if (!told.empty()) sent.push_back(event + told);
    };
    Cast({Trade::Engineer});
    Authored.Find(Met::Bunker)->_chanceNoOpenDoor = -1;
    // The bunker comes last, since its ReadOn stops at a choice that the answer below has to make.
    for (Met type : {Met::BallWilson, Met::Cave, Met::SmallBrokenPlane, Met::TopOfTheMountain, Met::Bunker}) {
        SetAll(90);
        Find(type);
        ReadOn();
    }
    Answer(0);
    ReadOn();
    Visit(Zone::Bunker);
    ReadOn();
    Answer(1);
    ReadOn();
    Only(TripForSuppliesEncounterType::CrabPots);
    Trip();
    Answer(0);
    ReadOn();
    Only(NightEncounterType::HeavyRain);
    Sleep();
    ReadOn();
    Island().Camp().AvailableZones.push_back(Zone::IslandCenter);
    // Still too much willpower for the quiz, so this visit reports a refusal. The next one gets
    // the quiz without willpower being set again.
    Island().ValueOf(Value::Mind).Set(30);
    Visit(Zone::IslandCenter);
    ReadOn();
    Visit(Zone::IslandCenter);
    AnswerQuiz(2);
    // The callback refers to local variables of this test and must not outlive them.
    engine::Single<engine::Analytics>().OnEvent = {};

    const std::vector<std::string> expected{"ADVIslandExploration The ball",
                                            "ADVIslandExpeditionInhabitedCave told",
                                            "ADVIslandExpeditionSmallAirplane told",
                                            "ADVIslandExpeditionMountaintop told NoRadio",
                                            "ADVIslandExpeditionDoorInTheRock told CantOpen",
                                            "ADVIslandExpeditionDoorInTheRock told DoorOpenedByNPC",
                                            "ADVIslandExpeditionDoorInTheRock told CantOpen",
                                            "ADVIslandExpeditionBunker True",
                                            "ADVIslandSearchForSupplies Haul them in",
                                            "ADVIslandNightEvent Negative",
                                            "ADVIslandExpeditionHeart WillpowerNotLowEnough",
                                            "ADVIslandExpeditionHeart AnsweredTwoQuestions"};
    // Compares the whole list, so a missing, doubled or misplaced report fails.
    EXPECT_EQ(sent, expected);
}

TEST_F(Hikes, QuittingUnderAnyPopupLeavesNothingOpenAndPaysNothingTwice) {
    // Each moment brings the game to a different open popup, and the loop then restarts under it.
    const std::pair<const char*, std::function<void()>> moments[]{
        {"map", [] { Open(NavigationElementType::AdventureActivities); }},
        {"result", [&] { Find(Met::WideRiver, Trade::Engineer); }},
        {"choice", [] { Trip(Trade::Engineer); }},
        {"button",
         [&] {
             Only(Met::Bunker)._chanceNoOpenDoor = -1;
             Hike();
             ReadOn();
         }},
        {"quiz",
         [] {
             Island().Camp().AvailableZones.push_back(Zone::IslandCenter);
             Island().ValueOf(Value::Mind).Set(20);
             Visit(Zone::IslandCenter);
         }},
    };
    for (const auto& [name, reach] : moments) {
        SCOPED_TRACE(name);
        Cast({Trade::Engineer});
        // Comes before reach, because the quiz moment lowers willpower afterwards.
        SetAll(90);
        reach();
        ASSERT_TRUE(Popup());
        // Taken with the popup still open, when costs may already be paid. After the restart the
        // values must be the same, neither charged again nor given back.
        const auto before = std::tuple(Of(Value::Endurance), Of(Value::Supplies), Of(Value::Mind), Explored().Value());
        Restart();
        EXPECT_EQ(std::tuple(Of(Value::Endurance), Of(Value::Supplies), Of(Value::Mind), Explored().Value()), before);
        EXPECT_TRUE(AllHome());
    }
}

} // namespace
} // namespace Adventure::Testing
