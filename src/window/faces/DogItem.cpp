/*
 * Draws through one store that all items share, so those with equal name, device size and
 * `headOnly` can use the same painted picture.
 */
#include "DogItem.h"

#include "DogPainter.h"
#include "engine/Runtime.h"

#include <QCache>
#include <QPainter>

namespace {

struct DogStore {
    const DogPainter Painter;
    QCache<QString, QImage> Pictures{8 << 20}; // in bytes
};

} // namespace

DogItem::DogItem(QQuickItem* parent) : QQuickPaintedItem(parent) {
    setImplicitSize(DogPainter::Box, DogPainter::Box);
    connect(this, &DogItem::changed, this, [this] { update(); });
}

void DogItem::paint(QPainter* painter) {
    const QSize pixels = painter->deviceTransform().mapRect(boundingRect()).size().toSize();
    if (pixels.isEmpty()) return;
    auto& store = engine::Single<DogStore>();
    const QString key = QString("%1 %2 %3 ").arg(pixels.width()).arg(pixels.height()).arg(_headOnly) + _name;
    const QImage* known = store.Pictures.object(key);
    const QImage picture = known ? *known : store.Painter.Paint(_name, pixels, _headOnly);
    // The cache gets a copy of its own, which it deletes at once if that alone is over the limit;
    // `picture` stays usable.
    if (!known) store.Pictures.insert(key, new QImage(picture), picture.sizeInBytes());
    painter->drawImage(boundingRect(), picture);
}
