#include "engine/Runtime.h"
#include "engine/ui/Element.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

namespace {

struct PassingView : ui::View {};

// A result is gone at once, and the next popup comes a frame later: its node may get the address of the old one.
TEST(ElementRows, ForgetANodeThatWasDeletedBetweenTwoUpdates) {
    engine::Runtime fresh;
    ui::Element layer(nullptr, "popups");
    auto& result = layer.Add<PassingView>();
    ElementRows rows(ElementNode::Of(layer));
    int inserted = 0;
    QObject::connect(&rows, &QAbstractItemModel::rowsInserted, [&] { ++inserted; });

    ElementNode* old = ElementNode::Of(result);
    layer.Release(result);
    delete old;
    EXPECT_EQ(rows.data(rows.index(0), Qt::UserRole).value<ElementNode*>(), nullptr);

    layer.Add<PassingView>();
    rows.Update();
    EXPECT_EQ(inserted, 1);
    EXPECT_EQ(rows.rowCount(), 1);
}

} // namespace
