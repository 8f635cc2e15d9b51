/*
 * Paints an SVG path with fill and stroke; every property change reads the path anew and asks for
 * a repaint.
 */
#include "window/paint/Cutout.h"

#include "window/faces/SvgPath.h"

#include <QPainter>

Cutout::Cutout(QQuickItem* parent) : QQuickPaintedItem(parent) {
    setAntialiasing(true);
    connect(this, &Cutout::changed, this, [this] {
        try {
            _path = ReadSvgPath(_d.toStdString());
        } catch (const std::exception& error) {
            // A path that cannot be read leaves the former one in place.
            qWarning("%s", error.what());
        }
        update();
    });
}

void Cutout::paint(QPainter* painter) {
    // Scales the painter, so the stroke width is stretched with the shape.
    if (_boxWidth > 0 && _boxHeight > 0) painter->scale(width() / _boxWidth, height() / _boxHeight);
    const bool stroked = _stroke.alpha() > 0 && _strokeWidth > 0;
    painter->setPen(stroked ? QPen(_stroke, _strokeWidth, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin) : Qt::NoPen);
    painter->setBrush(_fill.alpha() > 0 ? QBrush(_fill) : Qt::NoBrush);
    painter->drawPath(_path);
}
