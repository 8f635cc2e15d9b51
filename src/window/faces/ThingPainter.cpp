/*
 * Turns a list of layer names into a picture, from drawings that are read once when the painter is
 * constructed. The layers are painted in the order of the list, so a later one covers an earlier
 * one. The colours that a drawing names are resolved while it is painted, from the layer's tint
 * and the hour. Rounding the corners comes last, because it erases what the layers have put there.
 */
#include "ThingPainter.h"

#include "engine/Content.h"
#include "engine/Runtime.h"

#include <QPainter>

namespace {

const QRectF ShopSign(72, 27, 56, 42);

/// Moonlight takes a little from every colour.
QColor ByMoon(const QColor& color) {
    return QColor::fromRgbF(color.redF() * 0.8f + 0.02f, color.greenF() * 0.78f + 0.02f, color.blueF() * 0.82f + 0.08f);
}

QColor ThingColor(const std::string& name, const QColor& tint, bool night) {
    if (name == "sky") return night ? QColor(0x3A, 0x3A, 0x7C) : QColor(0xCB, 0xE8, 0xF6);
    if (name == "sun") return night ? QColor(0xF6, 0xDF, 0xA6) : QColor(0xFF, 0xE3, 0x9A);
    if (name == "glass") return night ? QColor(0xFF, 0xD9, 0x7A) : QColor(0x6F, 0x9F, 0xC8);
    if (name == "lamp") return night ? QColor(0xFF, 0xF3, 0xB8) : QColor(0xFF, 0xF0, 0xC4);
    if (name == "beam") return QColor(0xFF, 0xE9, 0x9A, night ? 90 : 0);
    return night ? ByMoon(PaperColor(name, tint)) : PaperColor(name, tint);
}

/// A jewel that nobody has coloured is gold with a blue stone.
QColor TintOf(const QString& name, const QColor& given) {
    // White stands for "no tint", so a layer that is given white outright gets these defaults too.
    if (given != Qt::white) return given;
    return name.endsWith("/metal") ? QColor(0xE8, 0xB8, 0x4B)
           : name.endsWith("/gem") ? QColor(0x4C, 0x9F, 0xD1)
                                   : given;
}

void PaintSign(QPainter& painter, const QString& emoji) {
    QFont font("Noto Color Emoji");
    font.setPixelSize(30);
    painter.setFont(font);
    painter.setOpacity(1);
    painter.setPen(Qt::black);
    painter.drawText(ShopSign, Qt::AlignCenter, emoji);
}

/// The night lies deeper on the ground than on what stands before it.
QColor Dim(const QColor& color) {
    // The factors keep the channels within 0 to 1. White that `ByMoon` has made 0.82, 0.80, 0.90
    // ends here as about 0.55, 0.54, 0.69.
    return QColor::fromRgbF(color.redF() * 0.6f + 0.056f, color.greenF() * 0.6f + 0.06f, color.blueF() * 0.6f + 0.15f,
                            color.alphaF());
}

// The two outlines overlap, and the path's odd-even filling leaves just the four corners between
// them. Source mode makes the transparent colour replace what is there instead of being laid over
// it. Size and radius are in pixels, hence the reset of the scale.
void RoundOff(QPainter& painter, QSize pixels, qreal radius) {
    QPainterPath corners;
    corners.addRect(QRectF({}, pixels));
    corners.addRoundedRect(QRectF({}, pixels), radius, radius);
    painter.resetTransform();
    painter.setOpacity(1);
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    painter.fillPath(corners, Qt::transparent);
}

} // namespace

ThingPainter::ThingPainter() {
    for (const std::string& file : engine::Single<engine::Content>().List("looks/drawings/things"))
        ReadPaperDrawings(file, _drawings);
}

QImage ThingPainter::Paint(const QString& layers, QSize pixels, bool night, qreal radius) const {
    QImage picture(pixels, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    // Width and height are scaled apart, so 400 x 140 pixels stretch the box by 2 across and by 1
    // down.
    painter.scale(qreal(pixels.width()) / Width, qreal(pixels.height()) / Height);
    // Jewels lie in the lamplight at all hours.
    const bool moonlit = night && !layers.contains("/metal");
    for (const QString& layer : layers.split(' ', Qt::SkipEmptyParts)) {
        // "a/metal=#ff0000 a/gem" gives red metal and, for want of a tint, the blue stone of
        // `TintOf`.
        const QString name = layer.section('=', 0, 0);
        const QColor tint = TintOf(name, layer.contains('=') ? QColor(layer.section('=', 1)) : QColor(Qt::white));
        // An unknown name has no shapes, so the loop below does nothing for it and the sign is all
        // that is painted.
        if (!Knows(name)) PaintSign(painter, name);
        const bool dim = moonlit && name.startsWith("ground/");
        for (const PaperShape& shape : _drawings.value(name))
            PaintPaper(painter, shape, [&](const std::string& color) {
                const QColor paint = ThingColor(color, tint, moonlit);
                return dim && color != "sun" ? Dim(paint) : paint;
            });
    }
    if (radius > 0) RoundOff(painter, pixels, radius);
    return picture;
}
