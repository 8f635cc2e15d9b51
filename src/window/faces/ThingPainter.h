#pragma once

#include "PaperInk.h"

#include <QImage>

/// Paints things from their drawings. Beside fixed colours these know "base", "shade", "shine" and "line", made from
/// the layer's tint, and four that follow the hour: "sky", "glass", "lamp" and "beam".
class ThingPainter {
public:
    static constexpr int Width = 200, Height = 140;

    ThingPainter();
    bool Knows(const QString& drawing) const { return _drawings.contains(drawing); }
    QImage Paint(const QString& layers, QSize pixels, bool night, qreal radius = 0) const;

private:
    PaperDrawings _drawings;
};
