/*
 * Drags three kinds of scrolls sideways and checks where they come to rest and whom they tell.
 * Pull performs a whole touch and then passes time for the snapping. Each scroll keeps its place
 * between pulls, so the order of the pulls matters.
 */
#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/ui/kit/HorizontalScrollView.h"
#include "game/ui/kit/SnappingScrolls.h"

#include <gtest/gtest.h>

namespace {

struct Scrolls : testing::Test {
    engine::Runtime Fresh;
    ui::Element& Root = engine::Single<ui::Stage>().Root();

    /// Answers with where the content comes to rest.
    static float Pull(ui::Element& scroll, float by) {
        auto& touch = *scroll.Find<ui::DragArea>("touch");
        touch.Begin({});
        touch.Drag({by, 0});
        touch.End({by, 0});
        engine::Single<engine::Loop>().Pass(0.5);
        return scroll.Find("content")->Offset->X;
    }
};

TEST_F(Scrolls, AGalleryTurnsAfterASixthOfAPage) {
    auto& gallery = Root.Add<ScrollRectGallery>(nullptr, "gallery", 2);
    // The limit lies between 170 and 190: -170 falls back to page 0, -190 turns to page 1, and
    // -900 stays there as the last of two.
    for (auto [by, page] : {std::pair{-170.f, 0}, {-190.f, 1}, {-900.f, 1}, {170.f, 1}, {190.f, 0}}) {
        EXPECT_EQ(Pull(gallery, by), -ui::Stage::Width * static_cast<float>(page)) << by;
        EXPECT_EQ(*gallery.Find<ui::Image>(std::to_string(page))->Color, "plum");
    }
}

TEST_F(Scrolls, ASelectorTakesTheItemWhoseMiddleWasPassed) {
    auto& selector = Root.Add<ScrollViewSelector>(nullptr, "selector", true);
    std::string heard;
    auto item = [&](float size, std::string name) {
        return ScrollViewSelectorItem{.Size = size,
                                      .OnActivated = [&heard, name] { heard += "+" + name; },
                                      .OnDeactivated = [&heard, name] { heard += "-" + name; }};
    };
    selector.LoadItemsData({item(100, "a"), item(300, "b"), item(100, "c")});
    engine::Single<engine::Loop>().Pass(0.5);
    // The middles lie at 50, 250 and 450. From -50 a pull of -190 reaches -240, short of b, and
    // falls back; -210 reaches -260 and settles at -250.
    EXPECT_EQ(Pull(selector, -190), -50);
    EXPECT_EQ(Pull(selector, -210), -250);
    EXPECT_EQ(Pull(selector, 210), -50);
    EXPECT_EQ(heard, "+a-a+b-b+a");
}

TEST_F(Scrolls, TheLeftArrowOfTheFirstPageCanLeadOut) {
    auto& pages = Root.Add<HorizontalScrollView>(nullptr, "pages", 3);
    auto& left = *pages.Find<ui::Button>("left");
    EXPECT_FALSE(left.Press());
    int out = 0;
    pages.SetLeftButtonOverpressed([&] { ++out; });
    pages.OnClickRight();
    // The first press only returns from the second page; the next one calls the handler.
    EXPECT_TRUE(left.Press());
    EXPECT_EQ(out, 0);
    EXPECT_TRUE(left.Press());
    EXPECT_EQ(out, 1);
}

} // namespace
