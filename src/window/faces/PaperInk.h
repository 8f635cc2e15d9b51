#pragma once

#include "game/model/looks/FacePicture.h"

#include <QHash>
#include <QPainterPath>

#include <functional>

class QPainter;

/// A shape of a drawing, ready to be painted.
struct PaperShape {
    appearance::DrawnPath Source;
    QPainterPath Path;
};
using PaperDrawings = QHash<QString, std::vector<PaperShape>>;

/// Adds the drawings of one file of the content.
void ReadPaperDrawings(const std::string& file, PaperDrawings& drawings);
/// A fixed "#RRGGBB", or "base", "shade", "shine" and "line", which are made from the tint.
QColor PaperColor(const std::string& name, const QColor& tint);
void PaintPaper(QPainter& painter, const PaperShape& shape, const std::function<QColor(const std::string&)>& colorOf);
