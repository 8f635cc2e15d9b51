/*
 * Walks through the dealers and their presets and lets ThingPainter draw the layers by day and by
 * night, expecting it to know each name that holds a slash and not to throw.
 */
#include "game/economy/assets/AssetsSettings.h"
#include "window/faces/ThingPainter.h"

#include <gtest/gtest.h>

namespace {

TEST(Things, EveryPresetAndDealerHasItsDrawingsByDayAndNight) {
    engine::Runtime fresh;
    const ThingPainter painter;
    auto check = [&](const std::string& drawing) {
        const QString name = QString::fromStdString(drawing);
        if (!name.contains('/')) return; // a shop's sign
        EXPECT_TRUE(painter.Knows(name)) << drawing;
        for (bool night : {false, true}) EXPECT_NO_THROW(painter.Paint(name, {20, 14}, night)) << drawing;
    };
    for (const Dealer* dealer : AssetsSettings::Dealers()) {
        check(dealer->Background);
        if (const auto* jeweler = dynamic_cast<const Jeweler*>(dealer))
            std::ranges::for_each(jeweler->BackgroundLayers, check);
        for (const AssetPreset* preset : dealer->Presets()) std::ranges::for_each(preset->Layers, check);
    }
    // The name itself carries the paint after body=, and this pixel of the picture must show it
    // unchanged by day.
    EXPECT_EQ(painter.Paint("carM/body=#EE6350", {200, 140}, false).pixelColor(100, 40), QColor("#EE6350"));
}

} // namespace
