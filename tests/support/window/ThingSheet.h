/*
 * Paints the presets of every dealer into one image, twelve pictures to a row and three looks for
 * each preset. ThreeLooksOf generates assets until it has three layer descriptions, and
 * PaintThingSheet paints these first and lays them out after, since the sheet's height depends on
 * their number.
 */
#pragma once

#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/market/AssetLooks.h"
#include "window/faces/ThingPainter.h"

#include <QPainter>

/// Different ones, where it has so many.
inline std::vector<std::string> ThreeLooksOf(const AssetPreset& preset) {
    std::vector<std::string> looks;
    for (int tries = 0; looks.size() < 3; ++tries) {
        auto asset = WorldGenerator::GenerateAsset(&preset);
        auto look = AssetPicture::TextOf(AssetLooks::GetIconLayers(*asset), AssetLooks::GetBackgroundLayers(*asset));
        // Tries 0 to 50 take nothing but new looks; after that repeats will do, so the loop ends
        // for a preset with a single look too. Such a preset fills its places at tries 0, 51 and
        // 52.
        if (tries > 50 || std::ranges::count(looks, look) == 0) looks.push_back(look);
    }
    return looks;
}

/// Every preset in three colours, as its dealer would list it.
inline QImage PaintThingSheet(bool night) {
    constexpr int Columns = 12, Gap = 6;
    const QSize cell(ThingPainter::Width, ThingPainter::Height), step = cell + QSize(Gap, Gap);
    engine::Runtime fresh;
    const ThingPainter things;
    std::vector<QImage> pictures;
    for (const Dealer* dealer : AssetsSettings::Dealers())
        for (const AssetPreset* preset : dealer->Presets())
            for (const std::string& look : ThreeLooksOf(*preset))
                pictures.push_back(things.Paint(QString::fromStdString(look), cell, night, 20));

    const int count = static_cast<int>(pictures.size());
    // The number of rows is rounded up: 24 pictures take 2 rows, 25 take 3.
    QImage sheet(Columns * step.width(), (count + Columns - 1) / Columns * step.height(), QImage::Format_RGB32);
    sheet.fill(night ? QColor("#2B2447") : QColor("#FFFDF8"));
    QPainter painter(&sheet);
    // Picture 14 lands in column 2 of row 1. The step includes the gap, where the fill shows
    // through.
    for (int i = 0; i < count; ++i)
        painter.drawImage(i % Columns * step.width(), i / Columns * step.height(), pictures[std::size_t(i)]);
    return sheet;
}
