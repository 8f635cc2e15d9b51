#include "Menus.h"

#include "game/ui/screens/ActionsScreenController.h"
#include "game/ui/screens/ListSections.h"
#include "game/ui/screens/NpcScreenController.h"

#include <gtest/gtest.h>

using namespace Components;
using enum NavigationElementType;

namespace {

/// Menus with their screens, run by frames as the game does.
struct ScreensTest : testing::Test, Menus {
    std::shared_ptr<Entry> Root = Serve({MainScreen});
    std::vector<std::shared_ptr<EntityElement>> People;

    void SetUp() override {
        Add("Screens");
        Add("GlobalEventSender");
        Pipeline.RemoveHere<NavigationPointChanged, NavElementInteraction, UpdateCurrentScreen,
                            RefreshActionScreenButtons>();
        Pipeline.Init();
        engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { Pipeline.Run(); });
        World.Post(NavigationActivateBlock{NavigationBlockType::Main});
        Pass(1);
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }
    static ActionsScreenController* List() {
        return dynamic_cast<ActionsScreenController*>(ScreenManager::Instance().CurrentScreen());
    }
    static NpcScreenController* Person() {
        return dynamic_cast<NpcScreenController*>(ScreenManager::Instance().CurrentScreen());
    }
    /// Presses the list button of this title as a finger would.
    static bool Press(const std::string& title) {
        bool pressed = false;
        ScreenManager::Instance().CurrentScreen()->Each<NavigationButton>([&](NavigationButton& button) {
            if (!pressed && !button.Dying() && button.Title() == title) pressed = button.Press();
        });
        return pressed;
    }
    static bool Press(ui::Element& element, std::string_view part) { return element.Find<ui::Button>(part)->Press(); }
    /// "[Section] Title, Title [Section] Title"
    static std::string Rows() {
        std::string text;
        for (ui::Element* row : List()->Rows().Children()) {
            if (row->Dying()) continue;
            if (auto* splitter = dynamic_cast<SplitterView*>(row))
                text += (text.empty() ? "[" : " [") + splitter->Title() + "]";
            else
                text += (text.empty() || text.back() == ']' ? text.empty() ? "" : " " : ", ") +
                        dynamic_cast<NavigationButton*>(row)->Title();
        }
        return text;
    }
    std::shared_ptr<Npc> Meet(const std::string& name, int age = 30) {
        auto npc = std::make_shared<Npc>(name, WorldDate(), nullptr, nullptr, 0);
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
    const_cast<ui::List&>(List()->Rows()).ReportScroll(340);
    ActionsScreenController* first = List();

    ASSERT_TRUE(Press("Sport"));
    Pass(0.05);
    EXPECT_TRUE(ScreenManager::Instance().IsBlockerActive());
    EXPECT_FALSE(Press("Martial arts")) << "nothing is pressed while a screen slides";
    Pass(0.5);
    EXPECT_NE(List(), first);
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

} // namespace
