/*
 * Works the editors the way a player does: elements are found by name in the current screen,
 * pressed or set, time is passed, and then the model is compared. The helpers look the screen up
 * afresh on each call, so they follow navigation. HeadEditors runs in the second game, while
 * NpcEditing repeats its test in both and also reloads the saved result from the disk.
 */
#include "SecondGame.h"
#include "engine/time/Loop.h"
#include "game/save/SaveEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"

namespace {

// Needs an open screen, as the pointer is not checked. The reference belongs to the screen of that
// moment, so fetch it again after navigating.
ui::Element& Editor() { return *ScreenManager::Instance().CurrentScreen(); }

// Inactive tabs stay among the children, so they are filtered out here; the names keep the order
// of the buttons.
std::vector<std::string> TabNames() {
    std::vector<std::string> names;
    for (ui::Element* tab : Editor().Find("tabs")->Find("buttons")->Children())
        if (tab->Active) names.push_back(tab->Find<ui::Toggle>("button")->Text);
    return names;
}

// Only an active tab with exactly this text counts. The result of Press is cast away because FAIL
// may only stand in a function that returns void.
void OpenTab(const std::string& name) {
    for (ui::Element* tab : Editor().Find("tabs")->Find("buttons")->Children())
        if (auto* button = tab->Find<ui::Toggle>("button"); tab->Active && std::string(button->Text) == name)
            return void(button->Press());
    FAIL() << "no tab " << name;
}

const auto& Strip() { return Editor().Find("icons")->Children(); }
ui::Slider& ColorStops() { return *Editor().Find("colors")->Find<ui::Slider>("slider"); }

// The stories are switched off before the new life begins, so they are already off for the years
// lived here.
void LiveQuietly(SampleLife& life, int age) {
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    QuietTown();
    life.NewLife();
    life.Live(age);
}

using HeadEditors = SecondGame;

TEST_F(HeadEditors, TheChosenCurlsAndColourGrowOnTheBaby) {
    Life.Make("new-looks");
    EXPECT_EQ(TabNames(),
              (std::vector<std::string>{"Origin", "Hair", "Face", "Eyes", "Nose", "Lips", "Brows", "Lashes"}));
    Strip().at(1)->Find<ui::Toggle>("button")->Press();
    ColorStops().Set(2);
    // A set keeps equal pictures once. When its size equals the number of icons, no two icons show
    // the same look.
    const auto pictures = [] {
        std::set<std::string> looks;
        for (ui::Element* icon : Strip()) looks.insert(icon->Find<ui::Face>("face")->Look);
        return looks;
    };
    // Taken after the new colour is set but before the loop advances, so it holds the old
    // pictures. One Advance may replace just one of them.
    const auto before = pictures();
    engine::Single<engine::Loop>().Advance();
    EXPECT_EQ(std::ranges::count_if(pictures(), [&](auto& look) { return !before.contains(look); }), 1); // one a frame
    Life.Pass(1);
    EXPECT_EQ(pictures().size(), Strip().size());
    OpenTab("Nose");
    Strip().at(4)->Find<ui::Toggle>("button")->Press();
    EXPECT_FALSE(ColorStops().ActiveInHierarchy());
    Life.Press("apply");
    Life.Settle();

    auto me = Vitora::Model::Instance().GetCharacter();
    const Look look = AsHead(me->AppearanceState());
    // The nose takes the pressed index 4 at once, but the curls have to wait: the baby's haircut
    // is still below 3, and big_curls is found only after the years lived below.
    EXPECT_LT(Worn(look, Slot::HairCuts), 3);
    EXPECT_EQ(Worn(look, Slot::NoseSize), 4);
    Life.Live(3);
    EXPECT_EQ(look->TryGetSlotState(Slot::HairCuts)->Variant()._mesh, "big_curls");
    // One colour stop serves hair and brows alike, so both must end up with the same value.
    for (Slot slot : {Slot::HairCuts, Slot::Eyebrow}) EXPECT_EQ(ColorOf(look, slot), "#54362A");
    EXPECT_EQ(Life.Faults(), std::vector<std::string>{});
}

TEST_F(HeadEditors, AChildIsOfferedOnlyWhatAChildWears) {
    LiveQuietly(Life, 6);
    using enum NavigationElementType;
    for (auto door : {ActivitiesScreen, BeautyTreatments, Accessories}) {
        Vitora::Model::Instance().SendPointClickOfType(door);
        Life.Pass(1);
    }
    // Stops the test if another screen is showing and prints its words; TabNames would otherwise
    // follow a null pointer.
    ASSERT_TRUE(Editor().Find("tabs")) << Life.WordsOf(Editor());
    EXPECT_EQ(TabNames(), (std::vector<std::string>{"Hat", "Glasses", "Teeth", "Beauty spots"}));
    EXPECT_FALSE(ColorStops().ActiveInHierarchy());
    // The colour slider depends on the chosen item: hidden when the tab opens, shown once hat 2 is
    // picked.
    Strip().at(2)->Find<ui::Toggle>("button")->Press();
    EXPECT_TRUE(ColorStops().ActiveInHierarchy());
    Life.Press("apply");
    EXPECT_EQ(Worn(AsHead(Vitora::Model::Instance().GetCharacter()->AppearanceState()), Slot::Hat), 2);
}

TEST_F(HeadEditors, APopupWaitsUntilTheEditorIsLeft) {
    LiveQuietly(Life, 1);
    Life.VisitParent();
    Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::EditNpc);
    Life.Pass(1);
    // Sent while the editor is open, the popup must still be held back a second later; closing the
    // editor lets it through.
    Vitora::Model::Instance().Send(ShowPopup(DefaultPopup{.HeaderText = "Knock"}));
    Life.Pass(1);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    Life.Press("close");
    Life.Pass(2);
    EXPECT_TRUE(PopupViewManager::Instance().HasOpened());
}

// The parameter picks the game: true chooses the second one, false leaves the choice as it is.
struct NpcEditing : testing::TestWithParam<bool> {
    static void Prepare() {
        if (GetParam()) SecondGame::Choose();
    }
    static Npc& Parent() { return *SampleLife::Parent().At<Components::NpcComponent>().Npc; }
    static float Value(ParameterType type) { return Parent().Parameters->Get(type)->Value(); }

    // Goes home first, so that each call starts from the same place. The first apply leads from
    // the name to the page with sliders and tabs; lastButton then decides whether the whole edit
    // is kept or dropped.
    static void Edit(SampleLife& life, const std::string& name, const char* lastButton) {
        Vitora::Model::Instance().Send(Components::NavigationHome{});
        life.Pass(1);
        life.VisitParent();
        Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::EditNpc);
        life.Pass(1);
        Editor().Find<ui::Input>("input")->Type(name);
        life.Press("apply");
        life.Pass(1);
        // This row is hidden, which is why the caller expects sympathy to keep its value of 2.
        EXPECT_FALSE(Editor().Find("sympathy")->Active);
        Editor().Find("smarts")->Find<ui::Slider>("slider")->Set(33);
        life.Press("apply");
        life.Pass(1);
        // Visits every tab once, so that a missing text or a fault in one of them shows up in the
        // caller's checks.
        for (const std::string& tab : TabNames()) OpenTab(tab);
        OpenTab("Glasses");
        // At one end of the variants an arrow may refuse the press, so the other is tried; either
        // way the glasses change.
        for (const char* arrow : {"right", "left"})
            if (Editor().Find("variants")->Find<ui::Button>(arrow)->Press()) break;
        ASSERT_TRUE(life.Press(lastButton));
        life.Pass(1);
        EXPECT_EQ(Vitora::Model::Instance().GetCurrentNavPoint()->Type, NavigationElementType::NpcScreen);
    }
};

TEST_P(NpcEditing, LeavingChangesNothingAndWhatIsKeptIsSaved) {
    // Declared outside the block to outlive the first life, which must be gone before the second
    // starts from the same disk.
    std::shared_ptr<engine::MemoryDisk> disk;
    std::string face;
    {
        SampleLife life(3, {}, Prepare);
        LiveQuietly(life, 4);
        Parent().Parameters->Get(ParameterType::Sympathy)->Set(2);
        Parent().Parameters->Get(ParameterType::Looks)->Set(2);
        Parent().Parameters->Get(ParameterType::Smarts)->Set(80);
        const std::string name = Parent().FirstName;
        face = Parent().AppearanceState()->Serialize();

        // The name page was applied, yet closing the next page must undo the name as well as the
        // smarts and the face.
        Edit(life, "Zed", "close");
        EXPECT_EQ(Parent().FirstName, name);
        EXPECT_EQ(Value(ParameterType::Smarts), 80);
        EXPECT_EQ(Parent().AppearanceState()->Serialize(), face);

        Edit(life, "Zed", "apply");
        EXPECT_NE(Parent().AppearanceState()->Serialize(), face);
        // A name of blanks must not replace Zed, as the check after loading shows.
        Edit(life, "  ", "apply");
        // Edit sets only the smarts to 33, yet the looks go from 2 to 10 with the applied changes.
        EXPECT_EQ(Value(ParameterType::Looks), 10);
        EXPECT_EQ(Value(ParameterType::Sympathy), 2);
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
        EXPECT_EQ(life.Faults(), std::vector<std::string>{});
        // Read again because both applied edits stepped the glasses on; this is the face the save
        // has to bring back.
        face = Parent().AppearanceState()->Serialize();
        Vitora::Model::Instance().Send(Components::SaveDataRequest{false});
        life.Pass(1);
        disk = life.Disk();
    }
    SampleLife again(4, disk, Prepare);
    again.Pass(3);
    EXPECT_EQ(Parent().FirstName, "Zed");
    EXPECT_EQ(Value(ParameterType::Smarts), 33);
    EXPECT_EQ(Parent().AppearanceState()->Serialize(), face);
}
INSTANTIATE_TEST_SUITE_P(InBothGames, NpcEditing, testing::Bool());

} // namespace
