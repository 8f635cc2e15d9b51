/*
 * Shows a thing by drawing a finished picture, looked up in a store by pixel size, night, radius
 * and layers. On a miss ThingPainter paints it and the store keeps a copy. A changed property asks
 * for a repaint, which takes the same path.
 */
#include "ThingItem.h"

#include "ThingPainter.h"
#include "engine/Runtime.h"

#include <QCache>
#include <QPainter>

namespace {

/// The things that are on the screen or were a moment ago.
struct ThingStore {
    const ThingPainter Painter;
    QCache<QString, QImage> Pictures{16 << 20}; // in bytes
};

} // namespace

ThingItem::ThingItem(QQuickItem* parent) : QQuickPaintedItem(parent) {
    setImplicitSize(ThingPainter::Width, ThingPainter::Height);
    connect(this, &ThingItem::changed, this, [this] { update(); });
}

void ThingItem::paint(QPainter* painter) {
    const QSize pixels = painter->deviceTransform().mapRect(boundingRect()).size().toSize();
    if (pixels.isEmpty()) return;
    auto& store = engine::Single<ThingStore>();
    const QString key =
        QString("%1 %2 %3 %4 ").arg(pixels.width()).arg(pixels.height()).arg(_night).arg(_radius) + _layers;
    const QImage* known = store.Pictures.object(key);
    // The radius turns from item units into pixels: 8 in an item 100 wide, shown on 200 pixels,
    // becomes 16.
    const QImage picture =
        known ? *known : store.Painter.Paint(_layers, pixels, _night, _radius * pixels.width() / width());
    // The cache owns this copy and may delete it at once if it is too large, so the drawing below
    // uses `picture`.
    if (!known) store.Pictures.insert(key, new QImage(picture), picture.sizeInBytes());
    painter->drawImage(boundingRect(), picture);
}
