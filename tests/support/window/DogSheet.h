/*
 * Paints one picture with five breeds to a row and three neighbouring cells for each, one per age.
 */
#pragma once

#include "game/model/animals/DogKinds.h"
#include "window/faces/DogPainter.h"

#include <QPainter>

/// Every breed as a puppy, a grown and an old dog.
inline QImage PaintDogSheet(bool night) {
    constexpr int Columns = 5, Cell = 128, Breeds = static_cast<int>(Breed::None);
    const DogPainter dogs;
    QImage sheet(Columns * 3 * Cell, Breeds / Columns * Cell, QImage::Format_RGB32);
    sheet.fill(night ? QColor("#2B2447") : QColor("#FFFDF8"));
    QPainter painter(&sheet);
    for (int breed = 0; breed < Breeds; ++breed) {
        // Breed 7 starts at 7 % 5 * 3 = 6, so its ages fill cells 6 to 8 of row 1. The last part
        // of the sprite name cycles through 0 to 3 with the cell.
        int place = breed % Columns * 3;
        for (const char* age : {"Puppy", "Adult", "Old"}) {
            const QString name = QString::fromStdString(reflect::NameOf(static_cast<Breed>(breed)));
            const QString sprite = QString("dog:%1/%2/%3").arg(name, age).arg(place % 4);
            painter.drawImage(place++ * Cell, breed / Columns * Cell, dogs.Paint(sprite, {Cell, Cell}));
        }
    }
    return sheet;
}
