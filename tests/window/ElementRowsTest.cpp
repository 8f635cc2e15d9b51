#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "support/window/PlayedWindow.h"

namespace {

struct PassingView : ui::View {};

// The pictures of a list are its own, so they must be let go before the nodes that they look at.
TEST(ElementRows, LetGoOfARowAsSoonAsItIsGone) {
    engine::Runtime fresh;
    ui::Element layer(nullptr, "popups");
    auto& result = layer.Add<PassingView>();
    layer.Add<PassingView>();
    ElementRows rows(ElementNode::Of(layer));
    ElementNode* old = ElementNode::Of(result);

    layer.Release(result);
    ASSERT_EQ(rows.rowCount(), 1);
    EXPECT_NE(rows.data(rows.index(0), Qt::UserRole).value<ElementNode*>(), old);
    delete old;

    // The node of the next one may get the address of the old.
    int inserted = 0;
    QObject::connect(&rows, &QAbstractItemModel::rowsInserted, [&] { ++inserted; });
    layer.Add<PassingView>();
    rows.Update();
    EXPECT_EQ(inserted, 1);
    EXPECT_EQ(rows.rowCount(), 2);
}

struct PersonInTheWindow : PlayedWindow {};

TEST_F(PersonInTheWindow, LosesTheTilesWithoutAComplaint) {
    Click("People");
    Click(SampleLife::Parent().At<Components::NpcComponent>().Npc->FirstName);
    auto* tiles = engine::Single<ui::Stage>().Find<ui::List>("communications");
    ASSERT_FALSE(tiles->Children().empty());
    tiles->Clear();
    Pass();
    EXPECT_TRUE(tiles->Children().empty());
}

} // namespace
