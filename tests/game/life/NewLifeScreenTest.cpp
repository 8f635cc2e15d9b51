/*
 * Checks the screen where a new life is made: its three pages for person, start values and looks,
 * its dice, its swipes and the way back to a stored life. Maker starts a game that arrives at this
 * screen and gives the tests short ways to read its parts and press its buttons. Most checks
 * compare what is shown before and after a press, or what was shown with the character that is
 * born. The last test uses the appearance picker without the screen, on a person and widgets of
 * its own.
 */
#include "engine/ui/Stage.h"
#include "game/life/start/ChangeAppearancePart.h"
#include "game/life/start/NewLife.h"
#include "game/model/CommonSettings.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

#include <set>

namespace {

/// Somebody at the screen of a new life, who can only see and press.
struct Maker : HeadlessGame {
    // The wait brings the first start as far as the new life screen. The other members follow the
    // current screen without a check, so they must not be used earlier.
    explicit Maker(std::uint64_t seed = 1) : HeadlessGame(seed) { Pass(3); }

    ui::Element& Screen() const { return *ScreenManager::Instance().CurrentScreen(); }
    // Searches for the owner first and then inside it, because a name such as "slider" occurs
    // under several owners. Neither result is checked for null, so both have to be on the screen
    // at the time of the call.
    template<class T> T& Part(std::string_view owner, std::string_view name) const {
        return *Screen().Find(owner)->Find<T>(name);
    }
    std::string Text(std::string_view owner, std::string_view name) const { return Part<ui::Text>(owner, name).Value; }
    std::string Dice() const { return Part<ui::Button>("editor", "random").Text; }
    std::string Name() const { return Text("editor", "fullName"); }
    std::shared_ptr<Person> Shown() const { return Part<PersonIcon>("faceContainer", "face").GetPerson(); }
    // Returns a copy, so a look kept from before a change can be compared with the one after it.
    AppearanceSet Look() const { return dynamic_cast<AppearanceState2D&>(*Shown()->AppearanceState()).CurrentSet(); }
    float Slider(std::string_view name) const { return Part<ui::Slider>(name, "slider").Value; }
    void Do(std::string_view button) {
        ASSERT_TRUE(Press(button)) << button << ": " << Standing();
        Pass(0.6);
    }
    // Places count from 0, and `at` throws if the bar has no such tab.
    void Tab(int place) {
        auto& tab = *Screen().Find("buttons")->Children().at(static_cast<std::size_t>(place));
        ASSERT_TRUE(tab.Find<ui::Toggle>("button")->Press());
    }
    void TryOn(const char* arrow) { ASSERT_TRUE(Part<ui::Button>("variants", arrow).Press()); }
    bool Colour(float place) { return Part<ui::Slider>("colors", "slider").Drag(place); }
};
constexpr int Hair = 1, Beard = 6; // tabs

TEST(NewLifeScreen, GivesExactlyThePersonShown) {
    Maker maker(3);
    maker.Do("female");
    ASSERT_TRUE(maker.Part<ui::Input>("namePanel", "input").Type("Zoë"));
    maker.Do("apply");
    ASSERT_TRUE(maker.Part<ui::Slider>("smarts", "slider").Drag(97));
    // Read after the smarts were moved and just before the page is left, so it is the value that
    // the player saw last.
    float health = maker.Slider("health");
    maker.Do("apply");
    maker.TryOn("right"); // another race
    maker.Tab(Hair);
    maker.TryOn("right");
    ASSERT_TRUE(maker.Colour(2));
    std::string name = maker.Name();
    // The typed text replaces the first name alone; the space shows that a family name still
    // follows.
    EXPECT_TRUE(name.starts_with("Zoë "));
    Race race = maker.Shown()->Race;
    AppearanceSet look = maker.Look();
    maker.Do("apply");

    auto born = Vitora::Model::Instance().GetCharacter();
    ASSERT_TRUE(born);
    EXPECT_EQ(born->FullName(), name);
    EXPECT_EQ(born->Gender, Genders::Female);
    EXPECT_EQ(born->Race, race);
    EXPECT_EQ(born->Parameters->Get(ParameterType::Smarts)->Value(), 97);
    EXPECT_EQ(born->Parameters->Get(ParameterType::Health)->Value(), health);
    EXPECT_EQ(maker.Screen().Find("agePlus") != nullptr, true) << "the life begins";
    // The look on the screen is compared as it is at 18, while the character has just been born. A
    // clone is aged for this, so the living character keeps its own age and look.
    auto grown = born->AppearanceState()->Clone(true);
    grown->ApplyAgeRelatedChanges({born->Gender, born->Race, false}, 18);
    EXPECT_EQ(dynamic_cast<AppearanceState2D&>(*grown).CurrentSet().Serialize(), look.Serialize());
    EXPECT_EQ(maker.Faults(), std::vector<std::string>());
}

TEST(NewLifeScreen, OpensInTheMiddleOfALifeToo) {
    HeadlessGame game;
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    game.NewLife();
    auto first = Vitora::Model::Instance().GetCharacter();
    ASSERT_TRUE(first && game.AgeUp()) << game.Standing();
    game.NewLife();
    game.Pass(1);
    auto second = Vitora::Model::Instance().GetCharacter();
    ASSERT_TRUE(second);
    // Compares the pointers: the second life has to be another character and not the first one
    // reset.
    EXPECT_NE(second, first);
    EXPECT_EQ(second->AgeInYears(), 0);
    EXPECT_EQ(ScreenManager::Instance().CurrentScreen()->Template(), "MainScreenController");
    EXPECT_TRUE(game.AgeUp()) << game.Standing();
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

TEST(NewLifeScreen, LeadsBackToTheLifeThatIsStillStored) {
    HeadlessGame game;
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    game.NewLife();
    ASSERT_TRUE(game.AgeUp()) << game.Standing();
    game.Settle();
    const std::string id = Vitora::Model::Instance().GetCharacter()->Id;
    Vitora::Model::Instance().Send(NewLifeClick{});
    game.Pass(2);
    auto& maker = *ScreenManager::Instance().CurrentScreen();
    ASSERT_EQ(maker.Template(), "NewLifeScreenController");
    // There is no page before the first, so here the left button leaves the screen and goes back
    // to the stored life.
    ASSERT_TRUE(maker.Find("pages")->Find<ui::Button>("left")->Press());
    game.Pass(5);
    ASSERT_TRUE(Vitora::Model::Instance().GetCharacter());
    // Goes by the id and not by the pointer, as a life that is loaded again may be a new object.
    EXPECT_EQ(Vitora::Model::Instance().GetCharacter()->Id, id);
    EXPECT_NE(ScreenManager::Instance().CurrentScreen()->Template(), "NewLifeScreenController");
}

TEST(NewLifeScreen, TheDiceMakesAnotherPersonThreeTimesAndThenForAVideo) {
    Maker maker;
    EXPECT_EQ(maker.Dice(), "3");
    std::string first = maker.Shown()->FirstName;
    // The typed name is not kept by the dice: after a throw the person and the input field are
    // back at the first name from the start.
    ASSERT_TRUE(maker.Part<ui::Input>("namePanel", "input").Type("Typed"));
    // The label tells what is left after each throw: from "3" to "2", to "1", and after the third
    // throw to "+3", which means that the next press brings a video and three more.
    for (const char* left : {"2", "1", "+3"}) {
        auto before = maker.Shown();
        maker.Do("random");
        EXPECT_NE(maker.Shown(), before);
        EXPECT_EQ(maker.Shown()->FirstName, first);
        // Calling the conversion by name hands EXPECT_EQ a plain string to compare and print.
        EXPECT_EQ(maker.Part<ui::Input>("namePanel", "input").Text.operator const std::string&(), first);
        EXPECT_EQ(maker.Dice(), left);
    }
    auto before = maker.Shown();
    maker.Do("random");
    EXPECT_EQ(maker.Shown(), before) << "this throw asks for a video";
    maker.Pass(2);
    // The video refills the count but makes no new person, so three full throws are left again.
    EXPECT_EQ(maker.Dice(), "3");
    EXPECT_EQ(maker.Shown(), before);
    maker.Do("apply");
    float happiness = maker.Slider("happiness"), health = maker.Slider("health");
    maker.Do("random");
    // One of the two values may come out the same by chance, so the check fails only if both are
    // unchanged.
    EXPECT_FALSE(maker.Slider("happiness") == happiness && maker.Slider("health") == health);
    EXPECT_EQ(maker.Shown(), before) << "on this page the dice is for the start only";
}

TEST(NewLifeScreen, EachGenderKeepsItsPersonAndAnEmptyNameChangesNothing) {
    Maker maker;
    auto man = maker.Shown();
    maker.Do("male");
    EXPECT_NE(maker.Shown(), man) << "until there is a woman, each press makes a new man";
    man = maker.Shown();
    // Now both genders have a person. From here on the buttons switch between these two, and the
    // pointers show that the same objects come back.
    maker.Do("female");
    auto woman = maker.Shown();
    EXPECT_EQ(woman->Gender, Genders::Female);
    maker.Do("male");
    EXPECT_EQ(maker.Shown(), man);
    maker.Do("female");
    EXPECT_EQ(maker.Shown(), woman);
    // Blanks alone count as an empty name, so the full name stays as it was.
    ASSERT_TRUE(maker.Part<ui::Input>("namePanel", "input").Type("  "));
    EXPECT_EQ(maker.Name(), woman->FullName());
}

TEST(NewLifeScreen, NoStartIsMuchLuckierThanAnother) {
    int uneven = 0;
    for (std::uint64_t seed = 0; seed < 40; ++seed) {
        Maker maker(seed);
        float total = 0;
        for (const char* name : {"happiness", "health", "smarts", "looks"}) {
            EXPECT_GE(maker.Slider(name), 30);
            EXPECT_LE(maker.Slider(name), 90);
            total += maker.Slider(name);
        }
        // Four values from 30 to 90 could add up to anything between 120 and 360. A start counts
        // as even from 220 to 260, an average of 55 to 65 for each value; the comparison adds 1
        // for one outside.
        uneven += total < 220 || total > 260;
    }
    // Up to 4 of the 40 seeds may miss the range, one in ten; the limits for the single values
    // above hold without exception.
    EXPECT_LE(uneven, 4) << "one pass cannot mend every draw";
}

TEST(NewLifeScreen, LooksChangeByTheFingerOnly) {
    Maker maker(5);
    maker.Do("apply");
    maker.Do("apply");
    AppearanceSet before = maker.Look();
    Race race = maker.Shown()->Race;
    // Opening a tab sets up the picker for its part. Going through all seven and back to the first
    // must not write anything into the look, so race, parts and colours are compared with the copy
    // taken before.
    for (int tab = 0; tab <= Beard; ++tab) maker.Tab(tab);
    maker.Tab(0);
    EXPECT_EQ(maker.Shown()->Race, race);
    for (const auto& [type, index] : before.AppearanceParts())
        EXPECT_EQ(maker.Look().TryGetAppearancePart(type), index);
    for (const auto& [type, color] : before.Colors()) EXPECT_EQ(maker.Look().TryGetColor(type), color);

    maker.Tab(Hair);
    ASSERT_TRUE(maker.Colour(0));
    auto first = maker.Look().TryGetColor(ColorGroupType::Hair);
    ASSERT_TRUE(maker.Colour(3));
    EXPECT_NE(maker.Look().TryGetColor(ColorGroupType::Hair), first);
    // The beard takes the colour of the hair, although only the hair's slider was moved.
    EXPECT_EQ(maker.Look().TryGetColor(ColorGroupType::Beard), maker.Look().TryGetColor(ColorGroupType::Hair));

    EXPECT_TRUE(maker.Screen().Find("buttons")->Children().at(Beard)->Active);
    auto man = maker.Shown();
    maker.Do("left"); // back to the first page
    maker.Do("left");
    maker.Do("female");
    maker.Do("apply");
    maker.Do("apply");
    // The tab is switched off and not taken out: it is still found at its place, so the numbers of
    // the tabs hold for both genders.
    EXPECT_FALSE(maker.Screen().Find("buttons")->Children().at(Beard)->Active);
}

TEST(NewLifeScreen, PagesTurnByAQuickSwipeOrALongDrag) {
    Maker maker;
    auto& touch = maker.Part<ui::DragArea>("pages", "touch");
    struct Case {
        const char* What;
        ui::Vec Way;
        double Seconds;
        std::string Page;
    };
    // The cases build on one another, each starting where the one before ended: on pages 1, 2, 2,
    // 2, 2, 3 and 3. Dragging to the left, a negative x, goes forward. So 80 units within 0.1
    // seconds turn the page, 300 within 0.5 do not, and 1700 to the right lead from page 3 back to
    // page 1. A change of order changes the expected pages.
    for (const Case& drag : {Case{"a quick swipe", {-80, 10}, 0.1, "2 of 3"},
                             {"a touch", {0, 0}, 0.05, "2 of 3"},
                             {"a slow short drag", {-300, 0}, 0.5, "2 of 3"},
                             {"more up than aside", {-80, 200}, 0.1, "2 of 3"},
                             {"a slow long drag", {-700, 0}, 0.5, "3 of 3"},
                             {"beyond the last page", {-400, 0}, 0.1, "3 of 3"},
                             {"a slow drag over two pages", {1700, 0}, 0.5, "1 of 3"}}) {
        ASSERT_TRUE(touch.Begin({500, 500}));
        touch.Drag(ui::Vec{500, 500} + drag.Way);
        // The time passes between the movement and the release, so it is the length of the whole
        // touch, by which a quick swipe differs from a slow drag.
        maker.Pass(drag.Seconds);
        touch.End(ui::Vec{500, 500} + drag.Way);
        maker.Pass(0.8);
        EXPECT_EQ(maker.Text("editor", "step"), drag.Page) << drag.What;
        // The content moves to the left by one stage width for each page, so an offset of -2
        // widths gives 2 and "3 of 3". The cast cuts off fractions, which is why the content needs
        // time to come to rest before this is read.
        float page = -maker.Part<ui::Element>("pages", "content").Offset->X / ui::Stage::Width;
        EXPECT_EQ(std::to_string(static_cast<int>(page) + 1) + " of 3", drag.Page) << drag.What;
    }
}

/// A picker on its own, with colours in groups, as hairdressers have it.
TEST(ChangeAppearancePart, WritesWhatItShowsAndWearsOneThingInAPlace) {
    HeadlessGame game;
    const auto& colors = appearance::LookBook::Current().Colors();
    auto person = std::make_shared<Person>("customer", WorldDate::FromYears(-30), 0);
    person->SetAppearanceState(std::make_shared<AppearanceState2D>(AgeStage::Adult, true));
    // A reference into the person's own state, so whatever the picker writes can be read here at
    // once.
    auto& set = dynamic_cast<AppearanceState2D&>(*person->AppearanceState()).CurrentSet();
    auto& root = engine::Single<ui::Stage>().Lasting();
    auto& panel = root.Add<SelectPanel>();
    auto& slider = root.Add<SplitSlider>();
    auto& buttons = root.Add<ToggleButtons>();
    buttons.Setup({{"natural", ""}, {"gray", ""}});
    // Button 0 stands for hair colours 3 and button 1 for hair colours 2; the checks below go by
    // this order.
    ColorGroupToggle groups(
        buttons, {{{}, {}, colors.Get(ColorGroupType::Hair, 3)}, {{}, {}, colors.Get(ColorGroupType::Hair, 2)}});
    ChangeAppearancePart picker(panel, slider);
    picker.Activate();
    int told = 0;
    picker.ColorGroupChanged = [&](const auto&) { ++told; };

    // This colour is in neither group, and the look has no hair part yet. Setup has to settle
    // both: the part becomes 0 and the colour the first one of the first group, so the person
    // wears what the picker shows.
    set.SetColor(ColorGroupType::Hair, {0.123f, 0.9f, 0.1f, 1});
    picker.Setup(person, AppearancePartType::Hair, "Hair", ColorGroupType::Hair, groups);
    EXPECT_EQ(set.TryGetAppearancePart(AppearancePartType::Hair), 0) << "the look had none";
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Hair), colors.Get(ColorGroupType::Hair, 3)[0]) << "nobody offers that";
    groups.SetSelected(1);
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Hair), colors.Get(ColorGroupType::Hair, 2)[0]);
    // The one call comes from SetSelected; the Setup before it changed the colour without
    // reporting a group.
    EXPECT_EQ(told, 1);
    picker.Setup(person, AppearancePartType::Hair, "Hair", ColorGroupType::Hair, groups);
    // A second Setup has to stay with the group that the worn colour belongs to and not go back to
    // the first.
    EXPECT_EQ(groups.CurrentColorGroup().Colors, colors.Get(ColorGroupType::Hair, 2));

    set.SetAppearancePart(AppearancePartType::EventGlass, 2);
    picker.Setup(person, AppearancePartType::Glasses, "Glasses", ColorGroupType::Glasses,
                 colors.Get(ColorGroupType::Glasses, Race::European));
    // Glasses come with a plain list of colours instead of groups, so there is nothing to choose
    // between and the buttons disappear.
    EXPECT_FALSE(buttons.Active);
    EXPECT_EQ(panel.CurrentSelectedItem()->Title, "None");
    EXPECT_FALSE(picker.SliderInteractable()) << "no glasses, nothing to colour";
    panel.MoveForward();
    EXPECT_EQ(panel.CurrentSelectedItem()->Title, "Glasses 1");
    EXPECT_TRUE(picker.SliderInteractable());
    EXPECT_EQ(set.TryGetAppearancePart(AppearancePartType::Glasses), 1);
    // Both kinds of glasses sit in the same place, so putting on number 1 of the ordinary ones
    // takes the event glasses from 2 to 0.
    EXPECT_EQ(set.TryGetAppearancePart(AppearancePartType::EventGlass), 0);

    const appearance::Color inherited{0.5f, 0.3f, 0.2f, 1};
    set.SetColor(ColorGroupType::Skin, inherited);
    picker.Setup(person, AppearancePartType::Face, "Face", ColorGroupType::Skin,
                 colors.Get(ColorGroupType::Skin, Race::European));
    // Skin is treated unlike the hair above: a colour that was set before Setup stays, even if the
    // list does not offer it.
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Skin), inherited) << "a family shares one skin";
}

} // namespace
