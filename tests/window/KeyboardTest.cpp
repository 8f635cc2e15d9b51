/*
 * Plays the game by keyboard, with a few taps and swipes, and checks where the focus stands and
 * what Return, Escape, Tab, Space and the arrows do. Focus() gives the label of the focused
 * control, or an empty string when none shows, so the tests follow the focus by its words. Opening
 * a popup or screen hides the focus below it. A bare Shift, which presses nothing, is sent after
 * coming back so that the focus shows again before it is read.
 */
#include "game/economy/assets/AssetDealer.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/life/start/NewLife.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/window/CutWords.h"
#include "support/window/LifeSamples.h"
#include "support/window/PlayedWindow.h"

#include <QThread>

namespace {

struct Keys : PlayedWindow {
    std::string Answered;

    // Opens a question without a close button. Each answer adds its title to Answered and hides
    // the popup, so answers given one after another pile up, as in "GoCancel". A choice, when
    // given, becomes the popup's only picker.
    void Ask(std::shared_ptr<DropdownSettings<>> choice = {}) {
        DefaultPopup popup{.HeaderText = "Well?", .CloseButtonActive = false};
        for (const char* title : {"Cancel", "Go"})
            popup.ActionsSettings.push_back({.Title = title, .Action = [this, title] {
                                                 Answered += title;
                                                 Vitora::Model::Instance().Send(HideCurrentPopup{});
                                             }});
        if (choice) popup.DropdownSettings = {std::move(choice)};
        Vitora::Model::Instance().Send(ShowPopup(std::move(popup)));
        Pass();
    }
};

TEST_F(Keys, FocusBelongsToWhatIsOnTopAndComesBack) {
    Key(Qt::Key_Tab);
    const std::string below = Focus();
    ASSERT_NE(below, "");
    Ask();
    // Space leaves the question open and unfocused. Return then answers with "Go", the last
    // button, although nothing has the focus.
    Key(Qt::Key_Space);
    EXPECT_EQ(Focus(), "");
    Key(Qt::Key_Return);
    EXPECT_EQ(Answered, "Go");
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), below);

    Ask();
    // The third Tab comes round from "Go" to "Cancel", so the focus does not slip out to the
    // screen below.
    for (const char* stop : {"Cancel", "Go", "Cancel"}) {
        Key(Qt::Key_Tab);
        EXPECT_EQ(Focus(), stop);
    }
    Key(Qt::Key_Escape);
    EXPECT_EQ(Answered, "GoCancel");
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), below);
    Tap(*Window, {200, 400});
    EXPECT_EQ(Focus(), "");
}

TEST_F(Keys, EnterDoesNothingWhileTheControlThatHadTheFocusIsInactive) {
    auto standsAt = [] { return Vitora::Model::Instance().GetCurrentNavPoint()->Type; };
    Life.Show("edit-looks");
    Pass();
    ui::Element& variants = *engine::Single<ui::Stage>().Find("variants");
    // Presses left until it refuses, which is the first variant, then right once. Left can now be
    // pressed exactly one more time and goes inactive under the focus.
    auto& arrow = *variants.Find<ui::Button>("left");
    while (arrow.Press()) Life.Pass(0.1);
    variants.Find<ui::Button>("right")->Press();
    Pass();
    for (int stop = 0; stop < 2; ++stop) Key(Qt::Key_Tab); // the way back, and this
    Key(Qt::Key_Return);
    ASSERT_FALSE(*arrow.Interactable) << Focus();
    // Return without a focused control moves this editor on by a page. These presses must not
    // count as that, or the player would be carried off the screen.
    for (int press = 0; press < 2; ++press) Key(Qt::Key_Return);
    EXPECT_EQ(standsAt(), NavigationElementType::EditNpc);
}

TEST_F(Keys, WhatCannotBeTakenBackNeedsAChosenButton) {
    using enum NavigationElementType;
    auto& model = Vitora::Model::Instance();
    Life.Show("time-machine");
    const auto me = model.GetCharacter();
    // Hands over the first home that can change owner and stops there, since the way through the
    // assets to Donate needs something to give away.
    for (ecs::Entity thing : model.GetAssetsEntities())
        if (const auto home = Belongings::On(thing); home->Kind == AssetItemType::RealEstate)
            if (Ownership::HandOver(*model.World(), home, me.get())) break;
    // Return, even twice, must not agree to a question that has no chosen button, while Escape
    // must close it. This holds for the time machine, the donation and the end of a life alike.
    const auto isStillAsked = [&] {
        Pass();
        ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
        for (int press = 0; press < 2; ++press) Key(Qt::Key_Return);
        EXPECT_TRUE(PopupViewManager::Instance().HasOpened());
        Key(Qt::Key_Escape);
        EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
    };
    isStillAsked();
    for (auto entry : {AssetsScreen, AssetItem, Donate}) {
        model.SendPointClickOfType(entry);
        Pass();
    }
    isStillAsked();
    model.Send(Components::NavigationActivateBlock{NavigationBlockType::Menu});
    Pass();
    model.SendPointClickOfType(MenuEndLife);
    isStillAsked();

    EventSystem::Send(NewLifeClick{});
    Pass();
    const auto reach = [&](const std::string& button) {
        for (int stop = 0; stop < 20 && Focus() != button; ++stop) Key(Qt::Key_Tab);
        ASSERT_EQ(Focus(), button);
    };
    const ui::Button& apply = *engine::Single<ui::Stage>().Find<ui::Button>("apply");
    // Four presses of Return get as far as the last page but must not start the life. The button's
    // text has changed by then, so it is read anew and has to be reached again with Tab before
    // Return counts.
    reach(*apply.Text);
    for (int press = 0; press < 4; ++press) Key(Qt::Key_Return);
    ASSERT_EQ(model.GetCharacter(), me);
    reach(*apply.Text);
    EXPECT_TRUE(Focus().ends_with("be born")) << Focus();
    Key(Qt::Key_Return);
    EXPECT_NE(model.GetCharacter(), me);
}

TEST_F(Keys, FocusFindsItsRowAgainInAListThatAPopupRefills) {
    Vitora::Model::Instance().Send(Components::NavigationInstantChangePoint{NavigationElementType::AssetsScreen});
    Pass();
    const std::string money = CommonText("nav_title_id_FinancesProfile");
    // Only the beginning of the label is compared, because the row holds more than its title. Nine
    // stops are the limit, so a missing row fails at the popup check instead of looping on.
    for (int stops = 0; stops < 9 && !Focus().starts_with(money); ++stops) Key(Qt::Key_Tab);
    Key(Qt::Key_Return);
    ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
    Key(Qt::Key_Return);
    ASSERT_FALSE(PopupViewManager::Instance().HasOpened());
    Key(Qt::Key_Shift);
    EXPECT_TRUE(Focus().starts_with(money)) << Focus();
}

TEST_F(Keys, FocusStaysAtItsPlaceWhenItsThingIsBoughtOrItsTileLocked) {
    using namespace Components;
    auto& model = Vitora::Model::Instance();
    Life.Show("cars");
    model.GetFirst<CharacterComponent>().At<Wallet>().Money->Inc(1e6f);
    // Each car in stock gets a second one from the same preset and with the same owner. Labels
    // then repeat, so the row after the bought one cannot be found by name alone and the place in
    // the list has to count.
    for (ecs::Entity thing : ecs::Query<ecs::Inc<AssetItemComponent>>(*model.World())) { // each has a namesake
        const auto& [world, car] = thing.At<AssetItemComponent>();
        if (car->Kind != AssetItemType::Car || !AssetDealer::InStock(*model.World(), *car)) continue;
        // The twin is generated from the preset, not copied, so it is an asset of its own and
        // stays when the first is sold.
        auto other = WorldGenerator::GenerateAsset(AssetsSettings::FindPreset(car->PresetGuid));
        other->ChangeOwner(car->OwnerId, {});
        model.Send(AssetItemComponent{world, other});
    }
    Pass();
    model.Send(UpdateCurrentScreen{});
    Pass();
    // Five stops down and one back up: this notes the label of the following row first and then
    // stands on the row to be bought. Once that is gone, the focus must be on the one that moved
    // up.
    for (int row = 0; row < 5; ++row) Key(Qt::Key_Tab);
    const std::string next = Focus();
    Key(Qt::Key_Up);
    const std::string bought = Focus();
    for (int press = 0; press < 3; ++press) Key(Qt::Key_Return);
    ASSERT_FALSE(PopupViewManager::Instance().HasOpened());
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), next) << bought;

    // Right, Right and Left learn the labels of the first tile and its neighbour and end on the
    // first. It is then locked by hand, as the game would show it, and the focus has to move on to
    // the neighbour.
    Life.Show("person");
    Key(Qt::Key_Right);
    const std::string tile = Focus();
    Key(Qt::Key_Right);
    const std::string neighbour = Focus();
    Key(Qt::Key_Left);
    ASSERT_EQ(Focus(), tile);
    ui::Element& first = *ScreenManager::Instance().CurrentScreen()->Find("communications")->Children().front();
    first.Find("lock")->Active = true;
    first.Find<ui::Button>("button")->Interactable = false;
    Pass();
    EXPECT_EQ(Focus(), neighbour);
}

TEST_F(Keys, FocusPassesOverWhatOnlyTells) {
    Life.Show("person"); // at school
    for (int step = 0; step < 2; ++step) Key(Qt::Key_Escape);
    Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::CurrentOccupationScreen);
    Pass();
    std::set<std::string> stops;
    // Collects labels until one comes a second time, which means that Tab has gone all the way
    // round. Grades and stress only inform, so they must not be among the stops.
    for (Key(Qt::Key_Tab); stops.insert(Focus()).second;) Key(Qt::Key_Tab);
    auto stopsAt = [&](const char* title) {
        return std::ranges::any_of(stops, [&](const auto& stop) { return stop.starts_with(CommonText(title)); });
    };
    EXPECT_TRUE(stopsAt("occupation_study_harder")) << testing::PrintToString(stops);
    EXPECT_FALSE(stopsAt("occupation_grades") || stopsAt("occupation_stress"));
}

TEST_F(Keys, FocusComesBackToTheRowThatOpenedAScreen) {
    auto standsAt = [] { return Vitora::Model::Instance().GetCurrentNavPoint()->Type; };
    const std::string door = CommonText("nav_title_id_RelationshipsScreen");
    for (int stop = 0; stop < 20 && Focus() != door; ++stop) Key(Qt::Key_Right);
    Key(Qt::Key_Return);
    ASSERT_EQ(standsAt(), NavigationElementType::RelationshipsScreen);
    // Each screen keeps its own place: Escape from the person returns to this row, and a second
    // Escape returns to the door on the main screen.
    for (int stop = 0; stop < 2; ++stop) Key(Qt::Key_Tab);
    const std::string somebody = Focus();
    Key(Qt::Key_Return);
    ASSERT_EQ(standsAt(), NavigationElementType::NpcScreen) << somebody;
    Key(Qt::Key_Escape);
    ASSERT_EQ(standsAt(), NavigationElementType::RelationshipsScreen);
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), somebody);
    Key(Qt::Key_Escape);
    ASSERT_EQ(standsAt(), NavigationElementType::MainScreen);
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), door);
}

TEST_F(Keys, FocusComesBackToAPersonsTileAndToADogsCups) {
    auto standsAt = [] { return Vitora::Model::Instance().GetCurrentNavPoint()->Type; };
    auto open = [&](const std::string& label) {
        for (int stop = 0; stop < 40 && !Focus().ends_with(label); ++stop) Key(Qt::Key_Tab);
        Key(Qt::Key_Return);
    };
    Life.Show("person");
    const std::string change = CommonText("nav_title_id_EditNpc");
    open(change);
    ASSERT_EQ(standsAt(), NavigationElementType::EditNpc) << Focus();
    // Return goes on through the editor without a chosen button, and the third press leads back to
    // the person.
    for (int page = 0; page < 3; ++page) Key(Qt::Key_Return);
    ASSERT_EQ(standsAt(), NavigationElementType::NpcScreen);
    Key(Qt::Key_Shift);
    EXPECT_EQ(Focus(), change);

    // Goes to the sample by its name, which must be in the list, as the result of the search is
    // used unchecked.
    std::ranges::find(LifeSample::All(), "DogScreen", &LifeSample::Name)->Play(Life);
    Pass();
    open(CommonText("trophies"));
    ASSERT_EQ(standsAt(), NavigationElementType::DogTrophiesScreen) << Focus();
    Key(Qt::Key_Escape);
    ASSERT_EQ(standsAt(), NavigationElementType::DogScreen);
    Key(Qt::Key_Shift);
    EXPECT_TRUE(Focus().ends_with(CommonText("trophies"))) << Focus();
}

TEST_F(Keys, TheArrowsShowEachTileAndNoQuestionBeginsWithTheLastAnswer) {
    Life.Show("person");
    Window->resize(390, 560);
    Pass();
    const std::string insult = CommonText("nav_title_id_InsultInteraction");
    std::string last;
    // Goes right until the focus no longer changes. The window is made short, so tiles have to be
    // scrolled into sight, and the top and bottom of each one must lie inside it.
    for (Key(Qt::Key_Down); Focus() != last; Key(Qt::Key_Right)) {
        last = Focus();
        const QQuickItem& tile = *Window->activeFocusItem();
        EXPECT_GE(tile.mapToScene({0, 0}).y(), 0) << last;
        EXPECT_LE(tile.mapToScene({0, tile.height()}).y(), Window->height()) << last;
    }
    for (int step = 0; step < 20 && Focus() != insult; ++step) Key(Qt::Key_Left);
    // The second round matters: the question was answered from a focused button the first time,
    // yet it must open without focus again and start at its first answer.
    for (int time = 0; time < 2; ++time) {
        ASSERT_EQ(Focus(), insult);
        Key(Qt::Key_Return);
        EXPECT_EQ(Focus(), "") << time;
        Key(Qt::Key_Tab);
        EXPECT_EQ(Focus(), CommonText("insult_swallow"));
        Key(Qt::Key_Return);
        Key(Qt::Key_Shift);
    }
}

TEST_F(Keys, WhoHasScrolledDownGoesOnFromThere) {
    Life.Show("menu");
    Window->resize(390, 560);
    Pass();
    Key(Qt::Key_Tab);
    const std::string first = Focus();
    // The tap takes the focus away and End scrolls down. Tab must then begin with something in
    // sight and not with the first entry at the top.
    Tap(*Window, {200, 100});
    Key(Qt::Key_End);
    Key(Qt::Key_Tab);
    EXPECT_NE(Focus(), first);
    EXPECT_NE(Focus(), "");
}

TEST_F(Keys, MakeAFaceReactAndReadWhatALockedMedalIsFor) {
    auto& model = Vitora::Model::Instance();
    Click(CommonText("nav_title_id_RelationshipsScreen"));
    for (int stop = 0; stop < 2; ++stop) Key(Qt::Key_Tab);
    Key(Qt::Key_Return);
    ASSERT_EQ(model.GetCurrentNavPoint()->Type, NavigationElementType::NpcScreen) << Focus();
    auto& screen = *ScreenManager::Instance().CurrentScreen();
    int reactions = 0;
    // The button's action is replaced by a counter. Return on the person's name has to arrive at
    // this button, though its label is the name.
    screen.Find<ui::Button>("emotion")->OnClick = [&] { ++reactions; };
    for (int stop = 0; stop < 20 && Focus() != *screen.Find<ui::Text>("name")->Value; ++stop) Key(Qt::Key_Tab);
    Key(Qt::Key_Return);
    EXPECT_EQ(reactions, 1);

    model.Send(Components::NavigationActivateBlock{NavigationBlockType::Menu});
    Pass();
    model.SendPointClickOfType(NavigationElementType::AchievesScreen);
    Pass();
    const std::string what = LocalizationProvider::GetRandom({"meta/Achieves"}, "money_1m/description");
    for (int stop = 0; stop < 20 && !Focus().ends_with(what); ++stop) Key(Qt::Key_Tab);
    EXPECT_TRUE(Focus().ends_with(what)) << Focus();
}

TEST_F(Keys, AQuickSwipeFromTheLeftEdgeLeadsBack) {
    for (auto [from, reached] :
         {std::pair{40, NavigationElementType::AssetsScreen}, {8, NavigationElementType::MainScreen}}) {
        Vitora::Model::Instance().Send(Components::NavigationInstantChangePoint{NavigationElementType::AssetsScreen});
        Pass();
        Mouse(*Window, QEvent::MouseButtonPress, QPointF(from, 100));
        for (int way = 10; way <= 60; way += 10) Mouse(*Window, QEvent::MouseMove, QPointF(from + way, 100));
        Mouse(*Window, QEvent::MouseButtonRelease, QPointF(from + 60, 100));
        Pass();
        EXPECT_EQ(Vitora::Model::Instance().GetCurrentNavPoint()->Type, reached) << from;
    }
}

TEST_F(Keys, SpaceAgesWhereverTheFocusIs) {
    // The focus is on a control here, and Space must age the newborn to 1 instead of pressing it.
    Key(Qt::Key_Tab);
    Key(Qt::Key_Space);
    EXPECT_EQ(Vitora::Model::Instance().GetCharacter()->AgeInYears(), 1);
}

TEST_F(Keys, ArrowsWalkAPicker) {
    auto choice = std::make_shared<DropdownSettings<int>>();
    for (int number = 0; number < 9; ++number) choice->Add(std::to_string(number), number);
    choice->DefaultIndex = 2;
    Ask(choice);
    // From index 2 the arrows go to 3, 4 and back to 3, so the walk starts at the default and not
    // at the top.
    for (Qt::Key key : {Qt::Key_Down, Qt::Key_Down, Qt::Key_Up}) Key(key);
    EXPECT_EQ(*PopupViewManager::Instance().CurrentPopup()->FindOf<ui::Dropdown>()->Chosen, 3);
}

TEST_F(Keys, APickerThatOpensInAShortWindowComesIntoSightWithWholeWords) {
    Window->resize(390, 380);
    auto choice = std::make_shared<DropdownSettings<int>>();
    choice->Title = "Lawyer";
    for (int number = 0; number < 2; ++number) choice->Add("A wall of mattresses (2 to 3 more years)", number);
    choice->Add("The last", 2);
    Ask(choice);
    Click("Lawyer");
    // Waits 40 times 15 milliseconds, about 0.6 seconds of real time, so that opening and
    // scrolling are over before anything is measured.
    for (int step = 0; step < 40; ++step, QThread::msleep(15)) Pass();
    EXPECT_EQ(CutWords(*Window->contentItem()), std::set<std::string>{});
    QQuickItem* head = Labelled(*Window->contentItem(), "Lawyer");
    ASSERT_TRUE(head);
    // The rows are taken as 48 high, so 2.5 rows below the head is the middle of the third one,
    // index 2. In a window of 380 the tap meets it only if the list has been scrolled into sight.
    Tap(*Window, head->mapToScene({100, head->height() + 2.5 * 48}));
    Pass();
    EXPECT_EQ(*PopupViewManager::Instance().CurrentPopup()->FindOf<ui::Dropdown>()->Chosen, 2);
}

} // namespace
