/*
 * Drives the stage frame by frame and checks when views start, hide, die and take presses. Views,
 * routines and callbacks append to one text, so the order of events is compared as a string. A
 * load or destruction asked for within a frame takes effect at its end, and sent input waits for
 * the next frame. The fixture loads Room before each test and then empties the text.
 */
#include "engine/ui/Stage.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "engine/ui/Controls.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

std::string story;

// Writes its first dot as soon as it is started and another in each frame that resumes it.
Routine Tick() {
    while (true) {
        story += ".";
        co_await NextFrame();
    }
}

// Leaves a letter for each turn of its life: "s" start, "e" enable, "d" disable, "~" destruction.
// Its close button destroys it.
class Card : public ui::View {
public:
    ui::Text Title{this, "title"};
    ui::Button Close{this, "close"};
    Card() {
        Close.OnClick = [this] { Destroy(); };
    }
    ~Card() override { story += "~"; }
    void OnStart() override { story += "s"; }
    void OnEnable() override { story += "e"; }
    void OnDisable() override { story += "d"; }
};

class Room : public ui::View {
public:
    ui::Button Go{this, "go"};
    ui::List Cards{this, "cards"};
};
class OtherRoom : public ui::View {};
REGISTER_SCENE(Room, "Room");
REGISTER_SCENE(OtherRoom, "OtherRoom");

struct StageTest : testing::Test {
    // Has to stay the first member: the references below are taken from this Runtime, and members
    // are initialised in the order they are declared.
    Runtime Fresh;
    Loop& Frames = Single<Loop>();
    ui::Stage& Stage = Single<ui::Stage>();
    Room* Here = nullptr;
    void SetUp() override {
        // Outside a frame the scene is there at once, so it can be fetched on the next line.
        Stage.Load("Room");
        Here = dynamic_cast<Room*>(Stage.Scene());
        story.clear();
    }
};

TEST_F(StageTest, ViewsLiveFromFrameToFrame) {
    Card& card = Here->Cards.Add<Card>();
    EXPECT_EQ(card.Template(), "Card");
    ui::Ref<Card> ref = card;
    EXPECT_EQ(story, "e");
    Frames.Advance();
    card.Start(Tick());
    EXPECT_EQ(story, "es.");
    card.Active = false;
    // Hiding adds the "d", and the routine adds no dot in this frame.
    Frames.Advance();
    EXPECT_EQ(story, "es.d") << "a hidden view runs no routine";
    card.Active = true;
    card.MoveTo({1, 0}, 0.1).OnDone([] { story += "moved"; });
    Stage.Send([&] { EXPECT_TRUE(Stage.Find<ui::Button>("close")->Press()); });
    EXPECT_TRUE(ref) << "a tap waits for the next frame";
    // Runs late in the same frame as the tap. The card is already marked for its end, so its
    // button refuses a press although the reference still holds.
    Frames.Next(Phase::Late, [&] {
        EXPECT_TRUE(ref) << "a destroyed view stays until the frame ends";
        EXPECT_FALSE(ref->Close.Press());
    });
    Frames.Advance();
    EXPECT_FALSE(ref);
    // Long enough for the move of 0.1 seconds to end, so a missing "moved" shows that it was
    // dropped with the card.
    Frames.Pass(0.2);
    EXPECT_EQ(story, "es.ded~") << "what moved it ends with it";
    EXPECT_TRUE(Here->Cards.Children().empty());
}

TEST_F(StageTest, OnlyWhatCanBeReachedIsPressed) {
    int presses = 0;
    Here->Go.OnClick = [&] { ++presses; };
    struct Case {
        const char* Why;
        std::function<void(bool on)> Hinder;
    };
    Card& popup = Stage.Lasting().Add<Card>();
    Card& toast = Here->Add<Card>();
    popup.Active = false;
    popup.Covers = true;
    EXPECT_TRUE(Here->Go.Press());
    // Each case hinders the press, then undoes that and presses again, so that no case passes
    // because of an earlier one.
    for (const Case& one : {Case{"inactive", [&](bool on) { Here->Go.Active = !on; }},
                            Case{"within something inactive", [&](bool on) { Here->Active = !on; }},
                            Case{"not interactable", [&](bool on) { Here->Go.Interactable = !on; }},
                            Case{"below a popup", [&](bool on) { popup.Active = on; }},
                            Case{"below a covering part", [&](bool on) { toast.Title.Covers = on; }},
                            Case{"while a slide runs", [&](bool on) { Stage.Blocked = on; }}}) {
        one.Hinder(true);
        EXPECT_FALSE(Here->Go.Press()) << one.Why;
        one.Hinder(false);
        EXPECT_TRUE(Here->Go.Press()) << one.Why;
    }
    popup.Active = true;
    EXPECT_TRUE(popup.Close.Press()) << "what covers others can itself be pressed";
    // One press before the loop and one after each of the six cases make 7. The popup's own button
    // does not count here.
    EXPECT_EQ(presses, 7);
}

TEST_F(StageTest, ScenesChangeWhenTheFrameIsOver) {
    Here->Go.OnClick = [&] {
        Stage.Load("OtherRoom");
        story += "asked";
    };
    Stage.Lasting().Add<Card>();
    Stage.Send([&] { Here->Go.Press(); });
    Frames.Next(Phase::Late, [&] {
        EXPECT_EQ(Stage.SceneName(), "Room");
        // Left standing on purpose: the change of scene has to set it back to 0.
        Stage.Blocked = 1;
    });
    Frames.Advance();
    EXPECT_EQ(Stage.SceneName(), "OtherRoom");
    EXPECT_EQ(Stage.Blocked, 0) << "a slide that the scene took along blocks nothing";
    EXPECT_TRUE(Stage.FindOf<Card>()) << "what lasts outlives the scene";
    EXPECT_FALSE(Stage.FindOf<Room>());
    EXPECT_THROW(Stage.Load("Nowhere"), std::logic_error);
}

TEST_F(StageTest, TheFirstSceneToo) {
    // A second Runtime with its own stage, which has no scene yet, unlike the fixture's.
    Runtime fresh;
    auto& stage = Single<ui::Stage>();
    Single<Loop>().Next(Phase::Update, [&] {
        stage.Load("Room");
        EXPECT_FALSE(stage.Scene());
    });
    Single<Loop>().Advance();
    EXPECT_TRUE(stage.Scene());
}

TEST_F(StageTest, ControlsKeepToTheirBounds) {
    Card& card = Here->Add<Card>();
    auto& input = card.Add<ui::Input>();
    input.Limit = 3;
    EXPECT_TRUE(input.Type("Am\xC3\xA9lie"));
    // The limit counts characters, not bytes: three characters remain, which are four bytes.
    EXPECT_EQ(*input.Text, "Am\xC3\xA9");

    auto& toggle = card.Add<ui::Toggle>();
    toggle.OnChange = [](bool on) { story += on ? "+" : "-"; };
    toggle.Press();
    toggle.Press();
    EXPECT_EQ(story, "e+-");

    auto& slider = card.Add<ui::Slider>();
    slider.Max = 10;
    // In turn: taken as it is, rounded to a whole 3, moved to the nearest multiple of 2.5, and
    // held at Max.
    for (auto [step, whole, wanted, value] : {std::tuple{0.f, false, 3.4f, 3.4f},
                                              {0.f, true, 3.4f, 3.f},
                                              {2.5f, false, 3.4f, 2.5f},
                                              {0.f, false, 11.f, 10.f}}) {
        slider.Step = step, slider.Whole = whole;
        slider.Drag(wanted);
        EXPECT_EQ(*slider.Value, value);
    }
    slider.Value = 4;
    slider.Upper = 8;
    // The upper end stops at the lower one, so both are at 4. That is why dragging the lower end
    // to 6 leaves it at 4 as well.
    slider.DragUpper(2);
    EXPECT_EQ(slider.Upper->value(), 4) << "the ends of a range do not cross";
    slider.Drag(6);
    EXPECT_EQ(*slider.Value, 4);

    auto& list = card.Add<ui::Dropdown>();
    list.Options = {{"a", ""}, {"b", ""}};
    // Two options have the indexes 0 and 1, so both neighbours are refused.
    EXPECT_FALSE(list.Choose(2) || list.Choose(-1));
    EXPECT_TRUE(list.Choose(1));
    EXPECT_EQ(*list.Chosen, 1);

    auto& area = card.Add<ui::DragArea>();
    std::string drags;
    area.OnDrag = [&](ui::Vec place) { drags += std::to_string(int(place.X)); };
    area.OnEnd = [&](ui::Vec) { drags += "e"; };
    // The first drag begins while the area is off, so its 2 and its end leave nothing. The second
    // gives "5" and "e", and the 7 comes after its end.
    area.Interactable = false;
    area.Begin({1, 0});
    area.Drag({2, 0});
    area.End({3, 0});
    area.Interactable = true;
    area.Begin({4, 0});
    area.Drag({5, 0});
    area.End({6, 0});
    area.Drag({7, 0});
    EXPECT_EQ(drags, "5e") << "only what began on it, and only until the finger goes";
}

} // namespace
