/*
 * Plays the island from the beach to the end of a run through the window, with clicks and keys.
 * The fixture's helpers each bring about one stage, such as a night, a walk or a trip, and narrow
 * the encounters to the one wanted, so the tests do not hang on chance. Many of them count on the
 * popup that the step before left open, so their order matters.
 */
#include "game/adventure/beyond/Beyond.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "support/window/PlayedWindow.h"

namespace Adventure::Testing {
namespace {

/// Into the island and home again, with the mouse and the keys.
struct BeyondTheBeach : PlayedWindow, Wings {
    using Met = ExploreEncounterType;
    using TripKind = TripForSuppliesEncounterType;
    using Wings::Run;

    // The base opens the window first; only then is the castaway landed in the life it holds.
    void SetUp() override {
        PlayedWindow::SetUp();
        Castaway(Life).Land();
        Pass();
    }

    static bool Tells(Met type, const std::string& key) {
        return Says(Story(), Encounters::All().Find(type)->Text, key);
    }
    void Enter() {
        Key(Qt::Key_Return);
        Life.Pass(1);
    }
    /// Up to the next choice, or to the end of the run.
    void EnterThrough() {
        // The two popups that end a run are left open for the test to look at, and ten rounds are
        // the limit, so popups that keep coming cannot hang it.
        for (int popups = 0; popups < 10 && HeadlessGame::FindButton(CommonText("ok")); ++popups) {
            if (Showing<EndAdventurePopup>() || Showing<AdventureDeathPopup>()) return;
            Enter();
        }
    }
    // Nothing is chosen until the focus is on the answer. Four steps down are enough for the
    // choices here; a missing answer fails with the words on the screen.
    void ArrowTo(const std::string& answer) {
        for (int steps = 0; steps < 4 && Focus() != answer; ++steps) Key(Qt::Key_Down);
        ASSERT_EQ(Focus(), answer) << Words();
        Enter();
    }

    // Endurance is set to zero after Thrive, so that Space leads to bed; the night's popups are
    // then gone through.
    void LieDown() {
        Castaway::Thrive();
        Island().ValueOf(Value::Endurance).Set(0);
        Key(Qt::Key_Space);
        Pass();
        ASSERT_TRUE(Showing<NightEncounterPopup>()) << Life.Standing();
        EnterThrough();
    }
    void Explore(Met type) {
        Only(type);
        Island().ValueOf(Value::Endurance).Set(90);
        Click({"Hike", "Set out"});
    }
    void WalkTo(const char* pin) {
        Click({"Hike", pin});
        Enter();
    }

    void FindTheHeart() {
        Island().Send(QuestStepEnd{AdventureQuestTrigger::Island1});
        Explore(Met::MysteriousTraveler);
        EnterThrough();
        // The walk starts at 89 explored, and the heart's own story follows that of the ball.
        Explored().Set(89);
        Explore(Met::BallWilson);
        Enter();
        ASSERT_TRUE(Tells(Met::IslandHeart, "result/negative")) << Words();
        EnterThrough();
        LieDown();
        Island().ValueOf(Value::Mind).Set(20);
        Click("Hike");
        Key(Qt::Key_Right);
        Enter();
        ASSERT_TRUE(Tells(Met::IslandHeart, "quiz/0")) << Words();
        // Escape and Return without an arrow first must leave the same question open; only an
        // aimed answer counts.
        Key(Qt::Key_Escape);
        Enter();
        ASSERT_TRUE(Tells(Met::IslandHeart, "quiz/0")) << "no key answers unaimed";
        ArrowTo("1");
    }

    void SetOutFor(TripKind type) {
        Only(type);
        SetAll(50);
        // The trip starts from the camp page, so a page that shows the sleep button is left first.
        if (HeadlessGame::FindButton("sleep")) Click("Camp");
        Click({"Look for supplies", "Set out"});
    }
    static bool Asks(TripKind type) { return Says(Story(), Encounters::All().Find(type)->Text, "content"); }
};

TEST_F(BeyondTheBeach, TheRadioIsFetchedFreedAndHeard) {
    Explore(Met::SmallBrokenPlane);
    // Each of the three rounds finishes the story on screen, sleeps a night and walks back to the
    // plane; the radio is in hand after the last one.
    for (int visit = 0; visit < 3; ++visit) {
        EnterThrough();
        // An ASSERT inside a helper leaves only the helper; this wrapper stops the test as well.
        ASSERT_NO_FATAL_FAILURE(LieDown());
        WalkTo("Small plane");
    }
    EnterThrough();
    ASSERT_TRUE(Island().Holds(ItemType::RadioSet));

    Explore(Met::TopOfTheMountain);
    // The first climb meets a blocked signal. Only after the bunker does the second climb start
    // the three nights that lead to the end.
    ASSERT_TRUE(Tells(Met::TopOfTheMountain, "result/block_signal")) << Words();
    Key(Qt::Key_Escape);
    EnterThrough();
    Authored.Find(Met::Bunker)->_chanceNoOpenDoor = -1;
    Explore(Met::Bunker);
    EnterThrough();
    Click("Press it and run");
    EnterThrough();

    ASSERT_NO_FATAL_FAILURE(LieDown());
    Keep(Encounters::All().Find(Met::TopOfTheMountain)->_results, Tone::Positive);
    WalkTo("Summit");
    EnterThrough();
    for (int night = 0; night < 3; ++night) ASSERT_NO_FATAL_FAILURE(LieDown());
    ASSERT_TRUE(Showing<EndAdventurePopup>()) << Life.Standing();
    EXPECT_EQ(Castaway::Gems(), 300);
}

TEST_F(BeyondTheBeach, ThreeRightAnswersLeadHome) {
    ASSERT_NO_FATAL_FAILURE(FindTheHeart());
    // The second answer is the number of people at the start, so it is read from the state and not
    // written down here.
    ArrowTo(std::to_string(AdventureGlobalState::Instance().NpcsCountOnStart));
    Click("Those who stop counting");
    Enter();
    EXPECT_TRUE(Showing<EndAdventurePopup>()) << Words();
}

TEST_F(BeyondTheBeach, AWrongAnswerIsDeath) {
    ASSERT_NO_FATAL_FAILURE(FindTheHeart());
    ArrowTo(std::to_string(AdventureGlobalState::Instance().NpcsCountOnStart));
    ArrowTo("Whatever the sea brings");
    Enter();
    EXPECT_TRUE(Showing<AdventureDeathPopup>()) << Words();
}

TEST_F(BeyondTheBeach, LockedAnswersLeadAwayAndBackToTheSameChoice) {
    Pack({});
    Cast({Trade::Hunter});
    // The only hunter cast is dead and the pack is empty, so the answers that need them are
    // locked.
    Island().SpecsEntities().front().Put(Components::DeadNpcComponent{});
    SetOutFor(TripKind::AnimalFootprints);
    for (const char* locked : {"Ambush it", "Leave it to the hunter"}) {
        Click(locked);
        ASSERT_FALSE(Asks(TripKind::AnimalFootprints)) << locked;
        Key(Qt::Key_Escape);
        Pass();
        ASSERT_TRUE(Asks(TripKind::AnimalFootprints)) << locked << ": " << Life.Standing();
    }
    // Bringing the hunter back takes all 40 gems, which unlocks the third answer, at index 2.
    Castaway::Gems() = 40;
    Click({"Leave it to the hunter", "Bring back"});
    ASSERT_FALSE(Answers().at(2)->Locked());
    Click({"Leave it to the hunter", "OK"});
    EXPECT_EQ(Castaway::Gems(), 0);
    EXPECT_TRUE(AllHome());
}

TEST_F(BeyondTheBeach, AnAnswerIsPaidWithGemsOrAVideoAndTheBoarAsksTwice) {
    Castaway::Gems() = 10;
    AdventureGlobalState::Instance().TripForSuppliesAdsCounter = 3;
    // The first round uses up the ten gems, so the second has none and must go by the video. Both
    // start from 50 supplies, so 75 means a gain of at least 25.
    for (const char* paidWith : {"gems", "a video"}) {
        SetOutFor(TripKind::CrabPots);
        Click("Use the best bait");
        Life.Pass(6);
        Pass();
        EXPECT_GE(Of(Value::Supplies), 75) << paidWith;
        EXPECT_EQ(Castaway::Gems(), 0);
        Key(Qt::Key_Escape);
    }
    Keep(Authored.Find(TripKind::LittleBoar)->_options[1]._results, Tone::Positive);
    SetOutFor(TripKind::LittleBoar);
    ArrowTo("Coax it closer");
    ArrowTo("Let it go");
    // SetOutFor set this to 50, and the two answers together have added ten.
    EXPECT_EQ(Of(Value::Mind), 60);
    Enter();
    EXPECT_TRUE(AllHome());
}

} // namespace
} // namespace Adventure::Testing
