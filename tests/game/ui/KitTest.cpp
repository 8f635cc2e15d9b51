/*
 * Tests the small widgets and the services they lean on: sounds, themes, item groups, sliders,
 * select panels and dropdowns. Every test of the fixture has a runtime of its own, so what one
 * test does to the stage, the theme or the sound does not reach the next. Widgets are added to the
 * root of the stage, driven by presses, drags and typing, and then read back.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/kit/Sliders.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/kit/ToggleButtons.h"
#include "game/ui/kit/sound/AudioSet.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "game/ui/screens/ListButtons.h"

#include <gtest/gtest.h>

using namespace Components::Events;

namespace {

class Kit : public testing::Test {
protected:
    // A member, and so complete before the constructor body asks for the log.
    engine::Runtime Fresh;
    Kit() { engine::Single<engine::Log>().ToConsole = false; }
    template<class View> View& Add() { return engine::Single<ui::Stage>().Root().Add<View>(); }
};

TEST_F(Kit, ClicksAreHeardUnlessTheSoundIsOff) {
    auto sound = std::make_shared<engine::SilentSound>();
    Fresh.Provide<engine::Sound>(sound);
    // The result is not used; the call brings the provider into being before the first press.
    engine::Single<SoundProvider>();
    struct Place : ui::View {
        ui::Button Plain{this, "plain"}, Quiet{this, "quiet"};
    };
    auto& place = Add<Place>();
    place.Quiet.Sound = "none";
    place.Plain.ClickDelay = 0.3;
    EXPECT_TRUE(place.Plain.Press());
    EXPECT_FALSE(place.Plain.Press()) << "not twice in a row";
    EXPECT_TRUE(place.Quiet.Press());
    // Three presses gave one clip: the second came within the delay of 0.3 and was refused, and
    // the quiet button has no sound.
    EXPECT_EQ(sound->Played, std::vector<std::string>{SettingsProvider::Get<AudioSet>().Button});
    // 0.4 is longer than the delay, so the next press is accepted, and only the switched-off sound
    // can keep the count at 1.
    engine::Single<engine::Loop>().Pass(0.4);
    SoundProvider::SwitchSoundEffectsState();
    EXPECT_TRUE(place.Plain.Press());
    EXPECT_EQ(sound->Played.size(), 1u);
}

TEST_F(Kit, EverySoundHasItsClip) {
    const auto& set = SettingsProvider::Get<AudioSet>();
    // Goes through the whole enum, so a new value without a clip fails here. Find is checked
    // before its result is dereferenced.
    for (PopupSoundType type : reflect::ValuesOf<PopupSoundType>())
        EXPECT_TRUE(set.Find(type) && !set.Find(type)->Sound.empty()) << reflect::NameOf(type);
    for (ActionButtonSoundType type : reflect::ValuesOf<ActionButtonSoundType>())
        EXPECT_TRUE(set.Find(type) && !set.Find(type)->Sound.empty()) << reflect::NameOf(type);
}

TEST_F(Kit, TheMenuSwitchesDayAndNightAndTheIslandKeepsTheChoice) {
    for (Theme theme : reflect::ValuesOf<Theme>()) {
        ThemesProvider::SetTheme(theme);
        for (ThemeColorType slot : reflect::ValuesOf<ThemeColorType>())
            EXPECT_NE(ThemesProvider::GetCurrentThemes().GetColor(slot), "") << reflect::NameOf(slot);
    }
    ThemesProvider::Restore(Theme::Dark);
    ecs::World world;
    ecs::Group pipeline(world);
    // The system is looked up by its name and made by its factory; the test relies on that name
    // being in the catalog.
    pipeline.Add((*ecs::Catalog::Instance().FindSystem("ThemeSystem"))());
    // Placed after the system, so it reads each event once and the first one is no longer there in
    // the second run.
    pipeline.RemoveHere<NavElementInteraction, SetOffDarkTheme>();
    pipeline.Init();
    world.Post(SetOffDarkTheme{});
    pipeline.Run();
    // The event changes what is shown but not the choice: the main theme remains dark, and the tap
    // on ThemeMode brings the dark look back.
    EXPECT_FALSE(ThemesProvider::isDark());
    EXPECT_EQ(ThemesProvider::MainTheme(), Theme::Dark);
    world.Post(NavElementInteraction{.Type = NavigationElementType::ThemeMode});
    pipeline.Run();
    EXPECT_TRUE(ThemesProvider::isDark());
}

TEST_F(Kit, OfAGroupOfItemsOnlyTheLastChosenIsActive) {
    auto &first = Add<ItemButton>(), &second = Add<ItemButton>();
    ItemButtonGroup group;
    group.Add(first);
    group.Add(second);
    group.InitButtons(nullptr);
    first.Activate();
    second.Activate();
    EXPECT_FALSE(first.IsActive());
    EXPECT_TRUE(second.IsActive());
}

TEST_F(Kit, AMoneySliderCountsInSteps) {
    auto& view = Add<SliderView>();
    std::vector<int> money;
    // Places 1 to 10, each worth 500.
    view.SetData("", "MoneySlider", 1, 10, 500);
    view.OnValueChanged = [&](int value) { money.push_back(value); };
    view.OnLeftButtonClick();
    view.Slider.Drag(4);
    view.OnRightButtonClick();
    view.Slider.Drag(99);
    // The left button at the lowest place reports nothing. Then 4 * 500 = 2000, one step right
    // makes 2500, and the drag to 99 stops at place 10, which is 5000.
    EXPECT_EQ(money, (std::vector<int>{2000, 2500, 5000}));
    EXPECT_EQ(*view.Find<ui::Text>("value")->Value, "5,000");
}

TEST_F(Kit, HandlesOfARangeKeepTheirDistance) {
    auto& range = Add<DoubleSlider>();
    range.Delta = 5;
    for (ui::Slider* slider : {&range.Left, &range.Right}) slider->Max = 100;
    struct Case {
        bool Push;
        float Min, Left, Right;
    };
    // The right handle goes to 22 while the left stands at 20, closer than the distance of 5. If
    // pushing is allowed, the left one gives way to 22 - 5 = 17. If not, the right one stops at 20
    // + 5 = 25. In the third case 17 lies below the minimum of 18, so the left one stays and the
    // right one stops at 25 again.
    for (const Case& wanted : {Case{true, 0, 17, 22}, {false, 0, 20, 25}, {true, 18, 20, 25}}) {
        range.IsLeftShiftAllowed = wanted.Push;
        // The sliders are shared by all cases, so each case sets limit and values anew.
        range.Left.Min = wanted.Min;
        range.Left.Value = 20;
        range.Right.Value = 30;
        range.Right.Drag(22);
        EXPECT_EQ(range.Left.Value, wanted.Left);
        EXPECT_EQ(range.Right.Value, wanted.Right);
    }
}

TEST_F(Kit, ASelectPanelStaysInItsList) {
    auto& panel = Add<SelectPanel>();
    SelectPanel::Items items;
    for (const char* title : {"a", "b", "c"}) items.push_back(std::make_shared<SelectItem<std::string>>(title, title));
    // 7 is beyond the three items, so the last one is chosen.
    panel.Setup(items, 7);
    EXPECT_EQ(panel.GetSelectItem<std::string>()->Item, "c");
    EXPECT_FALSE(panel.Find<ui::Button>("right")->Press());
    // A step past the end changes nothing; otherwise the press to the left would not arrive at
    // "b".
    panel.MoveForward();
    EXPECT_TRUE(panel.Find<ui::Button>("left")->Press());
    EXPECT_EQ(panel.CurrentSelectedItem()->Title, "b");
    panel.Setup({}, 0);
    EXPECT_FALSE(panel.CurrentSelectedItem());
    // Emptying the panel leaves the list of the caller as it was.
    EXPECT_EQ(items.size(), 3u);
}

TEST_F(Kit, ADropdownWithoutEntriesNeverHasAChoice) {
    auto& dropdown = Add<DropdownWithTitle>();
    dropdown.SetData("", std::make_shared<DropdownSettings<int>>());
    dropdown.Dropdown.Open();
    EXPECT_FALSE(dropdown.HasChoice());
    // Without a choice the value is that of an empty int, and asking for it does no harm.
    EXPECT_EQ(dropdown.CurrentValue<int>(), 0);
}

TEST_F(Kit, ASearchKeepsThePlacesOfTheFullList) {
    struct Place : ui::View {
        ui::Dropdown Fruit{this, "fruit"};
        ui::Input Search{this, "search"};
    };
    auto& place = Add<Place>();
    int chosen = -1;
    place.Fruit.Options = std::vector<ui::Option>{{"Kiwi", ""}, {"Banana", ""}, {"ANT", ""}};
    place.Fruit.OnChoose = [&](int entry) { chosen = entry; };
    DropdownSearcher searcher(place.Fruit, place.Search);
    // Case does not matter: "an" finds Banana and ANT.
    place.Search.Type("an");
    EXPECT_EQ(place.Fruit.Options->size(), 2u);
    EXPECT_TRUE(place.Fruit.Choose(1));
    // Entry 1 of the short list is ANT, which has place 2 in the full one, and that is the place
    // reported. The choice also brings back all three options.
    EXPECT_EQ(chosen, 2);
    EXPECT_EQ(place.Fruit.Options->size(), 3u);
}

} // namespace
