/*
 * Plays the menus as a player would and checks what can be read and pressed. SetUp ties the
 * pipeline to the loop, so events posted to the world take effect only when a test lets time pass.
 * The usual path is to put entries in with Serve or Meet, click a navigation point with Open, then
 * examine the current screen through Rows, Press and the casts List and Person. Talk and bubble
 * messages go through EventSystem and arrive without a frame. The last test drives the screen
 * manager directly with two empty screens.
 */
#include "support/Menus.h"

#include "game/life/people/NpcScreenController.h"
#include "game/ui/screens/ActionsScreenController.h"
#include "game/ui/screens/ListSections.h"

#include <gtest/gtest.h>

using namespace Components;
using enum NavigationElementType;

namespace {

/// Menus with their screens, run by frames as the game does.
struct ScreensTest : testing::Test, Menus {
    std::shared_ptr<Entry> Root = Serve({MainScreen});
    // Owns the elements made by Meet, since RegisterElement is handed only a plain pointer to
    // them.
    std::vector<std::shared_ptr<EntityElement>> People;
    engine::Subscription Frames;

    void SetUp() override {
        Add("Screens");
        Add("GlobalEventSender");
        Pipeline.RemoveHere<NavigationPointChanged, NavElementInteraction, UpdateCurrentScreen,
                            RefreshActionScreenButtons>();
        Pipeline.Init();
        Frames = engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { Pipeline.Run(); });
        Pass(1); // the start screen comes first
        // The event waits for the next frame, hence the second pass before a test begins.
        World.Post(NavigationActivateBlock{NavigationBlockType::Main});
        Pass(1);
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }
    // Gives null when the current screen is of another kind. Rows uses the answer unchecked, so a
    // list must be on show by then.
    static ActionsScreenController* List() {
        return dynamic_cast<ActionsScreenController*>(ScreenManager::Instance().CurrentScreen());
    }
    static NpcScreenController* Person() {
        return dynamic_cast<NpcScreenController*>(ScreenManager::Instance().CurrentScreen());
    }
    /// Presses the list button of this title as a finger would.
    static bool Press(const std::string& title) {
        bool pressed = false;
        // False covers two cases: no live button has this title, or the button refuses. After one
        // successful press the rest are left alone, so a repeated title still gives a single
        // press.
        ScreenManager::Instance().CurrentScreen()->Each<NavigationButton>([&](NavigationButton& button) {
            if (!pressed && !button.Dying() && button.Title() == title) pressed = button.Press();
        });
        return pressed;
    }
    // The part must exist, as the result of Find is used unchecked.
    static bool Press(ui::Element& element, std::string_view part) { return element.Find<ui::Button>(part)->Press(); }
    /// "[Section] Title, Title [Section] Title"
    static std::string Rows() {
        std::string text;
        for (ui::Element* row : List()->Rows().Children()) {
            if (row->Dying()) continue;
            // A section and its first title are parted by a space, further titles by a comma.
            // Parents with Ada and Sam, then Children with Kim, grows as "[Parents]", "[Parents]
            // Ada", "[Parents] Ada, Sam", "[Parents] Ada, Sam [Children]" and so on. A row that is
            // no splitter has to be a NavigationButton.
            if (auto* splitter = dynamic_cast<SplitterView*>(row))
                text += (text.empty() ? "[" : " [") + splitter->Title() + "]";
            else
                text += (text.empty() || text.back() == ']' ? text.empty() ? "" : " " : ", ") +
                        dynamic_cast<NavigationButton*>(row)->Title();
        }
        return text;
    }
    // Puts a person into the world and a button for them into the main block. The component holds
    // the same Npc that is returned, so a test can still change relationships or age afterwards.
    std::shared_ptr<Npc> Meet(const std::string& name, int age = 30) {
        auto npc = std::make_shared<Npc>(name, WorldDate(), nullptr, nullptr, 0);
        // Ages count back from date zero: 30 gives a birth date of -30 years, which the person's
        // screen shows as 30.
        npc->BirthDate = WorldDate::FromYears(-age);
        npc->FirstName = name;
        npc->LastName = "Bell";
        ecs::Entity entity = World.Post(NpcComponent{"world", npc});
        auto element = std::make_shared<EntityElement>(std::set{NpcScreen}, entity);
        auto yes = [](ecs::Entity, NavigationElementType) { return true; };
        element->IsEnableAction = element->CanDisplayAction = element->OnClickAction = yes;
        element->GetButtonDataAction = [](ecs::Entity who, NavigationElementType, INavigationElement&) {
            NavigationButtonData data;
            data.Title = who.At<NpcComponent>().Npc->FirstName;
            data.CanTransition = true;
            return data;
        };
        NavigationUtils::RegisterElement(Blocks, NavigationBlockType::Main, element.get());
        People.push_back(element);
        return npc;
    }
    // Half a second lets the slide end and the blocker lift; after a shorter wait the next Press
    // could be refused.
    void Open(NavigationElementType type) {
        Model.SendPointClickOfType(type);
        Pass(0.5);
    }
};

TEST_F(ScreensTest, ThreeLevelsDownAndBackToTheSamePlace) {
    auto served = Serve({ActivitiesScreen, GoOut, Medicine, Crime, ActiveLife, MartialArts, Gym,
                         NavigationElementType::Run, Judo, Karate});
    auto cinema = Serve({Cinema});
    Open(ActivitiesScreen);
    ASSERT_TRUE(List());
    EXPECT_EQ(List()->Header().Title(), "Things to do");
    // Rows() gives a read-only list, so the cast is needed to scroll it. The 340 is read back
    // after two levels down and two back.
    const_cast<ui::List&>(List()->Rows()).ReportScroll(340);
    // Kept only to compare addresses with the next level's controller, never to be dereferenced,
    // as this screen may be gone by then.
    ActionsScreenController* first = List();

    ASSERT_TRUE(Press("Sport"));
    Pass(0.05);
    EXPECT_TRUE(ScreenManager::Instance().IsBlockerActive());
    EXPECT_FALSE(Press("Martial arts")) << "nothing is pressed while a screen slides";
    Pass(0.5);
    EXPECT_NE(List(), first);
    // Judo and Karate were served together with these, but show only one level further down.
    EXPECT_EQ(Rows(), "Running, Gym, Martial arts");
    ASSERT_TRUE(Press("Martial arts"));
    Pass(0.5);
    EXPECT_EQ(Rows(), "Judo, Karate");
    EXPECT_TRUE(Press(*List(), "back"));
    Pass(0.5);
    EXPECT_TRUE(Press(*List(), "back"));
    Pass(0.5);
    EXPECT_EQ(List()->Header().Title(), "Things to do");
    EXPECT_FLOAT_EQ(List()->Rows().Scroll, 340);
    EXPECT_TRUE(Press(*List(), "home"));
    Pass(0.5);
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, MainScreen);
}

TEST_F(ScreensTest, PeopleStandInTheirSections) {
    Serve({RelationshipsScreen});
    Serve({DeadNpcDirectory});
    // Sets kinship and feeling together, since the section depends on both.
    auto person = [&](const char* name, FamilyRelationshipType family, PersonalRelationshipType personal) {
        auto npc = Meet(name);
        npc->FamilyRelationship = family;
        npc->SetPersonalRelationship(personal);
    };
    person("Eve", FamilyRelationshipType::None, PersonalRelationshipType::Enemy);
    person("Kim", FamilyRelationshipType::StepKid, PersonalRelationshipType::None);
    person("Ada", FamilyRelationshipType::Parent, PersonalRelationshipType::Friend);
    person("Zed", FamilyRelationshipType::None, PersonalRelationshipType::None);
    person("Bob", FamilyRelationshipType::None, PersonalRelationshipType::Friend);
    person("Sam", FamilyRelationshipType::StepParent, PersonalRelationshipType::None);
    Open(RelationshipsScreen);
    // Ada is a parent and a friend but stands only among the parents, so kinship goes before
    // feeling. Step relatives join the same sections as Sam and Kim do. Zed has neither
    // relationship and is not listed at all.
    EXPECT_EQ(Rows(), "[Parents] Ada, Sam [Children] Kim [Friends] Bob [Enemies] Eve "
                      "[Remembered] Those I have lost");
}

TEST_F(ScreensTest, WhatIsLockedComesLastAndSomeEntriesHaveTheirPlace) {
    auto open = Serve({ActivitiesScreen, GoOut, Medicine, Crime, NightLife, RomanticLife, Art});
    auto locked = Serve({FindLove, Licenses});
    locked->Enabled = false;
    Open(ActivitiesScreen);
    // The order differs from the one served: Night life and Romance move to the front and Crime to
    // the end of the open entries. The two locked ones follow even Crime.
    EXPECT_EQ(Rows(), "Night life, Romance, Go out, Art, Health, Crime, Look for love, Licences");
    EXPECT_FALSE(Press("Licences"));
    bool separated = true;
    const auto& rows = List()->Rows().Children();
    // Stops before the last row, the only one without a separator. Written as i + 1 < size, the
    // condition also holds for an empty list, where size - 1 would wrap around.
    for (std::size_t i = 0; i + 1 < rows.size(); ++i) separated &= dynamic_cast<ListRow&>(*rows[i]).HasSeparator();
    EXPECT_TRUE(separated);
    EXPECT_FALSE(dynamic_cast<ListRow&>(*rows.back()).HasSeparator());

    ui::Element* first = rows.front();
    locked->Enabled = true;
    World.Post(RefreshActionScreenButtons{});
    Pass(0.1);
    EXPECT_EQ(rows.front(), first) << "the buttons stay and only look different";
    // Unlike the refresh, this sorts the rows again: the two entries unlocked above now pass
    // Crime, which keeps the last place.
    World.Post(UpdateCurrentScreen{});
    Pass(0.1);
    EXPECT_EQ(Rows(), "Night life, Romance, Go out, Art, Health, Look for love, Licences, Crime");
}

TEST_F(ScreensTest, AButtonSaysWhatItsEntryIsLike) {
    // Answers with whatever Data a case has set, so no rule of the menus decides how the button
    // looks.
    struct Any : Entry {
        using Entry::Entry;
        NavigationButtonData Data;
        std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override { return Data; }
    };
    struct Case {
        std::function<void(NavigationButtonData&)> Change;
        const char* RightSide;
        bool Pressable;
    };
    // When flags meet, one mark wins: ClickableDisable turns the arrow into a lock, and
    // ToggleActive turns that lock into a toggle. ClickableDisable leaves the button pressable
    // despite its name; DisableState and WorkInProgressState are what refuse the press.
    for (const Case& each : std::vector<Case>{
             {[](auto&) {}, "", true},
             {[](auto& data) { data.CanTransition = true; }, "arrow", true},
             {[](auto& data) { data.CanTransition = data.ClickableDisable = true; }, "lock", true},
             {[](auto& data) { data.DisableState = true; }, "lock", false},
             {[](auto& data) { data.ClickableDisable = data.ToggleActive = true; }, "toggle", true},
             {[](auto& data) { data.WorkInProgressState = true; }, "", false},
         }) {
        auto any = std::make_shared<Any>(std::set{Gym});
        each.Change(any->Data);
        auto& button = engine::Single<ui::Stage>().Scene()->Add<ActivityButtonView>();
        button.Initialize(std::make_shared<NavigationPoint>(NavigationPoint{Gym, any}));
        // Joins the names of all active marks, so two at once would read "arrowlock" and fail like
        // a wrong one.
        std::string shown;
        for (const char* item : {"arrow", "lock", "toggle"})
            if (button.Find(item)->Active) shown += item;
        EXPECT_EQ(shown, each.RightSide);
        EXPECT_EQ(button.Press(), each.Pressable) << each.RightSide;
        EXPECT_EQ(button.Find<ui::Text>("comingSoon")->Value->empty(), !any->Data.WorkInProgressState);
    }
}

TEST_F(ScreensTest, APersonsScreenStaysThroughATalk) {
    auto relations = Serve({RelationshipsScreen, TalkInteraction, ComplimentInteraction, EditNpc});
    // A locked entry is not hidden: "Spend time" is listed after the open ones and refuses the
    // press.
    auto locked = Serve({SpendTimeInteraction});
    locked->Enabled = false;
    relations->Bare = true;
    auto ada = Meet("Ada");
    ada->SetPersonalRelationship(PersonalRelationshipType::Friend);
    Open(RelationshipsScreen);
    World.Post(
        CharacterComponent{"world", std::make_shared<Character>("me", WorldDate::FromYears(-30), nullptr, nullptr, 0)});
    ASSERT_TRUE(Press("Ada"));
    Pass(1);
    // Remembered to prove that a talk only switches this screen's mode and does not replace it.
    NpcScreenController* screen = Person();
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->Info(), "30 · No job");
    EXPECT_TRUE(screen->ShowsSympathy());
    std::vector<std::string> titles;
    for (ui::Element* tile : screen->Communications().Children())
        titles.push_back(dynamic_cast<NavigationButton*>(tile)->Title());
    EXPECT_EQ(titles, (std::vector<std::string>{"Talk", "Say something nice", "Change this person", "Spend time"}));
    EXPECT_FALSE(Press("Spend time"));

    ASSERT_TRUE(Press("Talk"));
    Pass(0.5);
    EXPECT_EQ(Person(), screen);
    EXPECT_EQ(screen->Mode(), NpcScreenMode::Interaction);
    int answered = -1;
    EventListener ear;
    EventSystem::Subscribe<Messages::ActionResponseButton_Click>(
        &ear,
        [&](const std::shared_ptr<Messages::ActionResponseButton_Click>& click) { answered = click->ChoiceIndex; });
    UIViewActivities talk;
    // Index and position differ here, so the second button has to send 7 and not 1.
    talk.ButtonChoices = {{3, "Yes"}, {7, "No"}};
    EventSystem::Send(talk);
    // Can be counted without passing a frame, because Send delivers within the call.
    ASSERT_EQ(screen->Answers().Children().size(), 2u);
    EXPECT_TRUE(dynamic_cast<ResponseButton*>(screen->Answers().Children()[1])->Press());
    EXPECT_EQ(answered, 7);
    EventSystem::Send(BubbleTextComponent{"Fine."});
    EventSystem::Send(BubbleTextComponent{""});
    EXPECT_EQ(screen->Bubble(), "Fine.");

    EXPECT_TRUE(Press(*screen, "back"));
    Pass(0.5);
    EXPECT_EQ(Person(), screen) << "back from a talk the same screen stays";
    EXPECT_EQ(screen->Mode(), NpcScreenMode::Activities);
}

TEST_F(ScreensTest, ToddlersSayWhatToddlersSay) {
    Serve({RelationshipsScreen})->Bare = true;
    auto leo = Meet("Leo", 3);
    leo->FamilyRelationship = FamilyRelationshipType::Kid;
    Open(RelationshipsScreen);
    ASSERT_TRUE(Press("Leo"));
    Pass(1);
    EventSystem::Send(BubbleTextComponent{"I had a long day at the office."});
    EXPECT_NE(Person()->Bubble(), "I had a long day at the office.");
    EXPECT_FALSE(Person()->ShowsSympathy());
    // The screen stays open while the age changes, and the next bubble already follows it: at
    // three the words sent are replaced, at four they are shown as they come.
    leo->BirthDate = WorldDate::FromYears(-4);
    EventSystem::Send(BubbleTextComponent{"I can write my name."});
    EXPECT_EQ(Person()->Bubble(), "I can write my name.");
}

class FirstTestScreen : public ScreenController {};
class SecondTestScreen : public ScreenController {};
// The registered name is also what Template answers, which the checks below compare.
REGISTER_SCREEN(FirstTestScreen);
REGISTER_SCREEN(SecondTestScreen);

TEST_F(ScreensTest, AScreenMakesRoomForTheNewestOne) {
    auto& manager = ScreenManager::Instance();
    auto shown = [&] { return manager.CurrentScreen() ? manager.CurrentScreen()->Template() : ""; };
    manager.CurrentScreen()->PreHideDelegate = {}; // the main screen would take its time
    manager.ReplacePrevious<FirstTestScreen>(Direction::Up, Direction::None, true);
    EXPECT_EQ(manager.CurrentScreen()->Offset->Y, ui::Stage::Height) << "it comes up from below";
    Pass(0.3);
    EXPECT_FALSE(manager.IsBlockerActive());

    int finished = 0;
    Screen::Continuation leave;
    // Puts the moment of leaving into the test's hands: until the stored continuation is called,
    // the old screen stays and the blocker with it, even after a full second.
    manager.CurrentScreen()->PreHideDelegate = [&](Screen::Continuation then) { leave = std::move(then); };
    manager.PerformActionAtAnimationFinish([&] { ++finished; });
    manager.ReplacePrevious<SecondTestScreen>(Direction::None, Direction::Right, false);
    Pass(1);
    EXPECT_EQ(shown(), "FirstTestScreen") << "it takes its time";
    EXPECT_TRUE(manager.IsBlockerActive());
    leave();
    EXPECT_EQ(shown(), "SecondTestScreen");
    // Comes while the change released by leave() is still running, as no time has passed since.
    // The manager completes that one first and runs the waiting action, which is then used up: the
    // count stays 1 to the end.
    manager.ReplacePrevious<FirstTestScreen>(Direction::Left, Direction::None, true);
    EXPECT_EQ(finished, 1) << "the running one is finished first";
    Pass(0.5);
    EXPECT_EQ(shown(), "FirstTestScreen");
    EXPECT_EQ(finished, 1);
    int screens = 0;
    // Searches the whole tree, so a replaced screen left behind would be counted.
    engine::Single<ui::Stage>().Root().Each<Screen>([&](Screen&) { ++screens; });
    EXPECT_EQ(screens, 1);
    // An unknown name must not leave the blocker up, or nothing could be pressed afterwards.
    manager.ReplacePrevious("NobodyKnowsIt", Direction::None, Direction::None, true);
    EXPECT_FALSE(manager.IsBlockerActive());
}

} // namespace
