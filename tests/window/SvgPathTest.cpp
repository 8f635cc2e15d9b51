/*
 * Checks the SVG path reader by the bounds of the shapes it returns, and by how little it builds
 * from text that is no path.
 */
#include "window/paint/SvgPath.h"

#include <gtest/gtest.h>

TEST(SvgPath, ReadsWhatDrawingsUse) {
    struct Case {
        const char* d;
        QRectF bounds;
    };
    // The two A10 cases differ only in the sweep flag: about the centre (10, 10), 1 goes over the
    // top, y 0 to 10, and 0 goes below, y 10 to 20. In the last case 1.5.5 is two numbers, 1.5 and
    // .5.
    const Case cases[] = {
        {"M1 2 L5 2 5 8 Z", {1, 2, 4, 6}},
        {"m1,2 l4 0 v6 h-4z", {1, 2, 4, 6}},
        {"M8 36a11 13 0 1 1 22 0a11 13 0 1 1-22 0Z", {8, 23, 22, 26}},
        {"M0 10 A10 10 0 0 1 20 10", {0, 0, 20, 10}},
        {"M0 10 A10 10 0 0 0 20 10", {0, 10, 20, 10}},
        {"M0 0 Q10 20 20 0 T40 0", {0, -10, 40, 20}},
        {"M0 0 C0 10 10 10 10 0 S20-10 20 0", {0, -7.5, 20, 15}},
        {"M1.5.5L2.5.5V3", {1.5, .5, 1, 2.5}},
    };
    for (const Case& one : cases) {
        const QRectF bounds = svgPath(one.d).boundingRect();
        const auto off = [](qreal a, qreal b) { return std::abs(a - b) > .01; };
        EXPECT_FALSE(off(bounds.x(), one.bounds.x()) || off(bounds.y(), one.bounds.y()) ||
                     off(bounds.width(), one.bounds.width()) || off(bounds.height(), one.bounds.height()))
            << one.d << ": " << bounds.x() << " " << bounds.y() << " " << bounds.width() << " " << bounds.height();
    }
}

TEST(SvgPath, StopsAtWhatIsNoPath) {
    for (const char* broken : {"", "hello", "M", "M1", "M0 0 L5 x", "M0 0 A1 1", "5 5", "M0 0 Z 4"})
        EXPECT_LE(svgPath(broken).elementCount(), 2) << broken;
}
