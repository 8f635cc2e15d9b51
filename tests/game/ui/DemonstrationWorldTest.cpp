#include "support/Menus.h"

#include <gtest/gtest.h>

// A world that shows what menus can do with no life behind them: two blocks, and entries of every kind.

namespace {

using Point = NavigationElementType;
using Block = NavigationBlockType;

class NavigationInitSystem : public ecs::System {
public:
    void Init() override {
        using enum NavigationElementType;
        const NavigationElementsSet first{{{Point1, {Point2, Point3}}, {Point2}, {Point3}}};
        const NavigationElementsSet second{{{Point4, {Point5, Point6, Point7}}, {Point5}, {Point6}, {Point7}}};
        Home().Post(Components::BlockComponent{std::make_shared<NavigationBlock>(Block::Block1, Point1, first)});
        Home().Post(Components::BlockComponent{std::make_shared<NavigationBlock>(Block::Block2, Point4, second)});
    }
};

class DemonstrationElement : public ecs::System, public INavigationElement {
public:
    DemonstrationElement(Block block, std::set<Point> types) : _block(block), _types(std::move(types)) {}
    void Init() override { NavigationUtils::RegisterElement(_blocks, _block, this); }
    std::set<Point> Types() override { return _types; }
    bool IgnoreChildrenDisplayCheck(Point) override { return true; }

protected:
    NavigationButtonData Defaults(Point type) { return NavigationUtils::GetElementButtonData(_blocks, _block, type, this); }

private:
    ecs::Filter<ecs::Inc<Components::BlockComponent>> _blocks{this};
    Block _block;
    std::set<Point> _types;
};

struct SingleElementsBlock1System : DemonstrationElement {
    SingleElementsBlock1System() : DemonstrationElement(Block::Block1, {Point::Point1, Point::Point3}) {}
    bool IsEnable(Point type) override { return type != Point::Point3; }
    bool OnClick(Point type) override { return type != Point::Point3; }
};

struct SingleElementsBlock2System : DemonstrationElement {
    bool Point5DisplayCondition = true;

    SingleElementsBlock2System() : DemonstrationElement(Block::Block2, {Point::Point4, Point::Point5, Point::Point6, Point::Point7}) {}
    bool CanDisplay(Point type) override { return type != Point::Point5 || Point5DisplayCondition; }
    bool OnClick(Point type) override { return type != Point::Point7; }
    std::optional<NavigationButtonData> GetButtonData(Point type) override {
        NavigationButtonData data = Defaults(type);
        data.ToggleActive = type == Point::Point7;
        if (type != Point::Point6) return data;
        data.Title = "Custom title for point 6";
        data.ProgressTitle = "Progress title?";
        data.Description = "Description for point 6?";
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(Point type) override {
        if (type != Point::Point6) return std::nullopt;
        return NavigationScreenData{{}, "CUSTOM TITLE FOR POINT 6 SCREEN", "Description FOR POINT 6 SCREEEEN"};
    }
};

struct Point2 : DemonstrationElement {
    std::string Title, Description;

    explicit Point2(int number)
        : DemonstrationElement(Block::Block1, {Point::Point2}),
          Title((number % 2 ? "Disabled element " : "Enabled element ") + std::to_string(number)),
          Description(std::to_string(number) + " element description") {}
    bool IsEnable(Point) override { return Title.starts_with("Enabled element"); }
    std::optional<NavigationButtonData> GetButtonData(Point type) override {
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
    auto after = [&](auto request) {
        menus.World.Post(request);
        menus.Pipeline.Run();
        return menus.Model.GetCurrentNavPoint()->Type;
    };

    EXPECT_EQ(after(Components::NavigationActivateBlock{Block::Block1}), Point::Point1);
    NavigationPoints points = menus.Model.GetNavPointsToDisplay();
    std::string locks;
    for (const auto& point : points) locks += point->GetButtonData().DisableState ? 'x' : '.';
    ASSERT_EQ(locks, ".x.x.x.x.xx");
    EXPECT_EQ(points[3]->GetButtonData().Title, "Disabled element 3");
    EXPECT_EQ(after(Components::NavigationPointClick{points.back()}), Point::Point1);

    EXPECT_EQ(after(Components::NavigationActivateBlock{Block::Block2}), Point::Point4);
    EXPECT_EQ(menus.Model.GetNavPointsToDisplay().size(), 3u);
    second.Point5DisplayCondition = false;
    points = menus.Model.GetNavPointsToDisplay();
    ASSERT_EQ(points.size(), 2u);
    EXPECT_TRUE(points[1]->GetButtonData().ToggleActive);
    EXPECT_EQ(after(Components::NavigationPointClick{points[1]}), Point::Point4);
    EXPECT_EQ(after(Components::NavigationPointClick{points[0]}), Point::Point6);
    EXPECT_EQ(menus.Model.GetCurrentNavPoint()->GetScreenData().Title, "CUSTOM TITLE FOR POINT 6 SCREEN");
}

} // namespace
