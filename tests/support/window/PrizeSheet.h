/*
 * Paints one image with a column for each weekly event and a row for each of four people, every
 * cell showing a face with the prize on. A person is generated once for a row, so the prize is
 * what changes along it.
 */
#pragma once

#include "game/life/generation/WorldGenerator.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/model/looks/LookBook.h"
#include "game/ui/appearance/AnimatedFace.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "window/faces/FacePainter.h"

#include <QPainter>

/// The prize of every weekly event, on four faces.
inline QImage PaintPrizeSheet(bool night) {
    // The four ages go with the 4 in the sheet's height and in the row loop; another age needs
    // both changed.
    constexpr int Cell = 200, Ages[] = {1, 9, 30, 75};
    const auto& events = WeeklyEventSettingsList::Get()._weeklyEventSettingsList;
    const FacePainter faces(appearance::LookBook::Current().Drawings());
    QImage sheet(static_cast<int>(events.size()) * Cell, 4 * Cell, QImage::Format_RGB32);
    sheet.fill(night ? QColor("#4A3925") : QColor("#FFEBBB"));
    QPainter painter(&sheet);
    painter.setRenderHint(QPainter::Antialiasing);
    for (int row = 0; row < 4; ++row) {
        // Rows 0 and 2 are female, 1 and 3 male. The race values run 0, 1, 2 and 0 again.
        const auto person = WorldGenerator::GenerateCharacterPreviewPerson(
            Ages[row], row % 2 ? Genders::Male : Genders::Female, static_cast<Race>(row % 3));
        int column = 0;
        for (const auto& event : events) {
            const auto wearer = WearingPrize(*person, *event);
            const auto& look = static_cast<const AppearanceState2D&>(*wearer->AppearanceState()).CurrentSet();
            // Replaces the last cell's transform instead of adding to it: column 3 in row 2 starts
            // at (600, 400). The clip below is in cell coordinates, so it has to come after.
            painter.setTransform(QTransform::fromTranslate(column++ * Cell, row * Cell));
            painter.setClipRect(0, 0, Cell, Cell);
            faces.Paint(painter,
                        faces.Prepare(appearance::Draw({Ages[row], person->Gender, person->Race, false, look})), {},
                        true);
        }
    }
    return sheet;
}
