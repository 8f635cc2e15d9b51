#pragma once

#include <QQuickPaintedItem>
#include <QtQml/qqmlregistration.h>

/// A car, a home, a jewel: layers of cut paper from content/looks/drawings/things, in a box of 200 x 140 that is
/// stretched to the item. Each look is painted once for each size.
class ThingItem : public QQuickPaintedItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(Thing)
    /// As `AssetPicture` writes them. A name that is no drawing is an emoji, the sign of a shop.
    Q_PROPERTY(QString layers MEMBER _layers NOTIFY changed)
    /// Windows and lamps are lit.
    Q_PROPERTY(bool night MEMBER _night NOTIFY changed)
    /// Of the corners, for a thing that has a ground.
    Q_PROPERTY(qreal radius MEMBER _radius NOTIFY changed)

public:
    explicit ThingItem(QQuickItem* parent = nullptr);
    void paint(QPainter* painter) override;

Q_SIGNALS:
    void changed();

private:
    QString _layers;
    bool _night = false;
    qreal _radius = 0;
};
