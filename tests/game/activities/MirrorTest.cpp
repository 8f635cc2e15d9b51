/*
 * Opens the barber's and the accessories' mirror as a player would, presses the arrows, apply and
 * back there, and compares the character's look before and after. The Mirrors fixture reads and
 * writes the current appearance set directly, so a test can prepare a look without a screen and
 * then see what a screen made of it. Each press looks up the current screen afresh, so an entry
 * has to be tapped first.
 */
#include "Afternoon.h"
#include "engine/Content.h"
#include "game/activities/beauty/MirrorSettings.h"
#include "game/model/looks/LookBook.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/kit/ToggleButtons.h"
#include "game/ui/screens/ScreenManager.h"

namespace {

struct Mirrors : Afternoon {
    using Part = AppearancePartType;
    Mirrors() { Me->Gender = Genders::Male; }

    // The cast to a reference throws if the character's appearance is not the 2D one.
    AppearanceSet& Look() const { return dynamic_cast<AppearanceState2D&>(*Me->AppearanceState()).CurrentSet(); }
    // A part missing from the set reads as 0, the same as one set to 0.
    int Worn(Part part) const { return Look().TryGetAppearancePart(part).value_or(0); }
    static ui::Element& Mirror() { return *ScreenManager::Instance().CurrentScreen(); }
    static std::vector<std::string> Tabs() {
        std::vector<std::string> names;
        for (ui::Element* tab : Mirror().Find("tabs")->Find("buttons")->Children())
            if (tab->Active) names.push_back(tab->Find<ui::Toggle>("button")->Text);
        return names;
    }
    void Press(const char* name) {
        // A fatal failure here leaves Press only; the test that called it runs on.
        ASSERT_TRUE(Mirror().Find<ui::Button>(name)->Press()) << name;
        Game.Settle();
    }
};

TEST_F(Mirrors, OnlyTheButtonChangesMeAndTheBarberKeepsMyHat) {
    EXPECT_FALSE(Entry(Nav::HairStylist));
    Look().SetAppearancePart(Part::Hat, 1);
    Look().SetAppearancePart(Part::Hair, 1);
    std::string diary = LastDiaryLine();
    // Going back comes first and has to leave hair 1 in place, so that the second pass also starts
    // from 1 and its step right ends at 2.
    for (const char* way : {"back", "apply"}) {
        bool applied = way == std::string("apply");
        ASSERT_TRUE(Tap(Nav::Barber));
        Press("right");
        Press(way);
        EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Nav::MainScreen);
        EXPECT_EQ(Worn(Part::Hair), applied ? 2 : 1);
        EXPECT_EQ(Worn(Part::Hat), applied ? 0 : 1);
        EXPECT_EQ(LastDiaryLine() != diary, applied);
    }
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

TEST_F(Mirrors, HairIsDyedFromEighteen) {
    for (int age : {17, 18}) {
        SetAge(*Me, age);
        Tap(Nav::Barber);
        Press("right");
        EXPECT_EQ(bool(Mirror().Find("colors")->Find<ui::Pressable>("slider")->Interactable), age == 18);
        Press("back");
    }
}

TEST_F(Mirrors, TabsFollowGenderAndAge) {
    using Names = std::vector<std::string>;
    for (auto [gender, age, tabs] :
         {std::tuple{Genders::Female, 30, Names{"Hat", "Glasses", "Scarf", "Earrings", "Piercing"}},
          {Genders::Male, 30, Names{"Hat", "Glasses", "Scarf", "Piercing"}},
          {Genders::Female, 8, Names{"Hat", "Glasses"}}}) {
        Me->Gender = gender;
        SetAge(*Me, age);
        Tap(Nav::Accessories);
        EXPECT_EQ(Tabs(), tabs);
        Press("back");
    }
}

TEST_F(Mirrors, AHatThatWasWonStaysOnThoughOthersBeforeItWereNot) {
    using appearance::LookBook;
    engine::Single<LookBook>() = LookBook([](const std::string& file) {
        std::string words = engine::Single<engine::Content>().Read("looks/" + file);
        // Inserting before the last closing bracket keeps the list valid JSON; the new set puts
        // event hats into the group of the hats.
        if (file == "sets.json")
            words.insert(words.rfind(']'), R"(, {"AgeStage": ["Adult"], "Groups": {"EventHats": "Hat"}})");
        return words;
    });
    engine::Single<WonAccessories>().Has = [](Part part, int index) { return part == Part::EventHats && index >= 2; };
    Look().SetAppearancePart(Part::Hat, 0);
    Look().SetAppearancePart(Part::EventHats, 2);
    Tap(Nav::Accessories);
    Press("apply");
    EXPECT_EQ(Worn(Part::EventHats), 2);
    EXPECT_EQ(Worn(Part::Hat), 0);
    Tap(Nav::Accessories);
    // From event hat 2 the step left passes over number 1, which was not won, and lands on an
    // ordinary hat.
    Press("left");
    Press("apply");
    EXPECT_EQ(Worn(Part::EventHats), 0);
    EXPECT_GT(Worn(Part::Hat), 0) << "the last ordinary hat stands right before it";
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
}

} // namespace
