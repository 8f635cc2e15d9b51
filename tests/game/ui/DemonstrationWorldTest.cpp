/*
 * Builds a navigation of two small trees with made-up entries and drives it as a menu would. One
 * system posts the trees as blocks; the others register themselves in a block and answer what is
 * shown, enabled and opened. The test posts a request, runs the pipeline once and reads the
 * current point. The system with the blocks is added before the entries, because they find their
 * block among those already in the world.
 */
#include "support/Menus.h"

#include <gtest/gtest.h>

// A world that shows what menus can do with no life behind them: two blocks, and entries of every kind.

namespace {

using DemoPoint = NavigationElementType;
using DemoBlock = NavigationBlockType;

class NavigationInitSystem : public ecs::System {
public:
    void Init() override {
        using enum NavigationElementType;
        // Each inner entry is a type followed by the types listed under it. Leaves have an entry
        // as well, with nothing under them.
        const NavigationElementsSet first{{{Point1, {Point2, Point3}}, {Point2}, {Point3}}};
        const NavigationElementsSet second{{{Point4, {Point5, Point6, Point7}}, {Point5}, {Point6}, {Point7}}};
        Home().Post(Components::BlockComponent{std::make_shared<NavigationBlock>(DemoBlock::Block1, Point1, first)});
        Home().Post(Components::BlockComponent{std::make_shared<NavigationBlock>(DemoBlock::Block2, Point4, second)});
    }
};

// Base of the entries: it serves a set of types within one block and registers itself there on
// Init. Derived classes override only the answers in which they differ.
class DemonstrationElement : public ecs::System, public INavigationElement {
public:
    DemonstrationElement(DemoBlock block, std::set<DemoPoint> types) : _block(block), _types(std::move(types)) {}
    void Init() override { NavigationUtils::RegisterElement(_blocks, _block, this); }
    std::set<DemoPoint> Types() override { return _types; }
    // Lets a point be entered though nothing is listed below it. Point6 is such a leaf, and the
    // test enters it.
    bool IgnoreChildrenDisplayCheck(DemoPoint) override { return true; }

protected:
    // The button as the settings and this entry give it; derived classes change single fields of
    // the result.
    NavigationButtonData Defaults(DemoPoint type) {
        return NavigationUtils::GetElementButtonData(_blocks, _block, type, this);
    }

private:
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};
    DemoBlock _block;
    std::set<DemoPoint> _types;
};

// Serves the root and Point3, which is disabled and also refuses the click, so a tap on it leaves
// the menu where it was.
struct SingleElementsBlock1System : DemonstrationElement {
    SingleElementsBlock1System() : DemonstrationElement(DemoBlock::Block1, {DemoPoint::Point1, DemoPoint::Point3}) {}
    bool IsEnable(DemoPoint type) override { return type != DemoPoint::Point3; }
    bool OnClick(DemoPoint type) override { return type != DemoPoint::Point3; }
};

struct SingleElementsBlock2System : DemonstrationElement {
    // Open to the test, which turns it off while the block is active to see the list shrink.
    bool Point5DisplayCondition = true;

    SingleElementsBlock2System()
        : DemonstrationElement(DemoBlock::Block2,
                               {DemoPoint::Point4, DemoPoint::Point5, DemoPoint::Point6, DemoPoint::Point7}) {}
    bool CanDisplay(DemoPoint type) override { return type != DemoPoint::Point5 || Point5DisplayCondition; }
    // Point7 acts as a toggle: its click is refused, so a tap on it never moves the menu.
    bool OnClick(DemoPoint type) override { return type != DemoPoint::Point7; }
    std::optional<NavigationButtonData> GetButtonData(DemoPoint type) override {
        NavigationButtonData data = Defaults(type);
        data.ToggleActive = type == DemoPoint::Point7;
        // From here on only Point6 is left, which replaces the words of the settings with its own.
        if (type != DemoPoint::Point6) return data;
        data.Title = "Custom title for point 6";
        data.ProgressTitle = "Progress title?";
        data.Description = "Description for point 6?";
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(DemoPoint type) override {
        if (type != DemoPoint::Point6) return std::nullopt;
        return NavigationScreenData{{}, "CUSTOM TITLE FOR POINT 6 SCREEN", "Description FOR POINT 6 SCREEEEN"};
    }
};

// Ten of these serve the same type, so one type yields ten lines in the list. The title also holds
// the state: odd numbers begin with "Disabled element", and IsEnable reads that beginning, so both
// wordings must change together.
struct Point2 : DemonstrationElement {
    std::string Title, Description;

    explicit Point2(int number)
        : DemonstrationElement(DemoBlock::Block1, {DemoPoint::Point2}),
          Title((number % 2 ? "Disabled element " : "Enabled element ") + std::to_string(number)),
          Description(std::to_string(number) + " element description") {}
    bool IsEnable(DemoPoint) override { return Title.starts_with("Enabled element"); }
    std::optional<NavigationButtonData> GetButtonData(DemoPoint type) override {
        NavigationButtonData data = Defaults(type);
        data.Title = Title;
        data.Description = Description;
        return data;
    }
};

TEST(DemonstrationWorld, ListsLocksTogglesAndSwitchesBlocks) {
    Menus menus;
    menus.Pipeline.Add<NavigationInitSystem>();
    menus.Pipeline.Add<SingleElementsBlock1System>();
    auto& second = menus.Pipeline.Add<SingleElementsBlock2System>();
    for (int number = 0; number < 10; ++number) menus.Pipeline.Add<Point2>(number);
    menus.Pipeline.Init();
    // Each request gets one run of its own. The current point is dereferenced, so the first
    // request has to activate a block.
    auto after = [&](auto request) {
        menus.World.Post(request);
        menus.Pipeline.Run();
        return menus.Model.GetCurrentNavPoint()->Type;
    };

    EXPECT_EQ(after(Components::NavigationActivateBlock{DemoBlock::Block1}), DemoPoint::Point1);
    NavigationPoints points = menus.Model.GetNavPointsToDisplay();
    std::string locks;
    // One mark for each listed point, with x for a disabled one.
    for (const auto& point : points) locks += point->GetButtonData().DisableState ? 'x' : '.';
    // The ten Point2 entries come first, in the order they were added, with 1, 3, 5, 7 and 9
    // disabled. The eleventh mark is Point3.
    ASSERT_EQ(locks, ".x.x.x.x.xx");
    EXPECT_EQ(points[3]->GetButtonData().Title, "Disabled element 3");
    EXPECT_EQ(after(Components::NavigationPointClick{points.back()}), DemoPoint::Point1);

    EXPECT_EQ(after(Components::NavigationActivateBlock{DemoBlock::Block2}), DemoPoint::Point4);
    EXPECT_EQ(menus.Model.GetNavPointsToDisplay().size(), 3u);
    second.Point5DisplayCondition = false;
    // The list is asked for again because the condition has changed: of Point5, Point6 and Point7
    // the last two remain.
    points = menus.Model.GetNavPointsToDisplay();
    ASSERT_EQ(points.size(), 2u);
    EXPECT_TRUE(points[1]->GetButtonData().ToggleActive);
    // Point7 refuses and the menu stays at the root; Point6 opens on the next line.
    EXPECT_EQ(after(Components::NavigationPointClick{points[1]}), DemoPoint::Point4);
    EXPECT_EQ(after(Components::NavigationPointClick{points[0]}), DemoPoint::Point6);
    EXPECT_EQ(menus.Model.GetCurrentNavPoint()->GetScreenData().Title, "CUSTOM TITLE FOR POINT 6 SCREEN");
}

} // namespace
