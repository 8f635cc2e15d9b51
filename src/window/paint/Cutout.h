#pragma once

#include <QColor>
#include <QPainterPath>
#include <QQuickPaintedItem>
#include <QtQml/qqmlregistration.h>

// One flat piece of cut paper, or a stroke with round ends. `d` is drawn in a box of `boxWidth` x `boxHeight` that is
// stretched to the item; without a box it is drawn as it stands. Smooth on every renderer, and painted only once.
class Cutout : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString d MEMBER _d NOTIFY changed)
    Q_PROPERTY(QColor fill MEMBER _fill NOTIFY changed)
    Q_PROPERTY(QColor stroke MEMBER _stroke NOTIFY changed)
    Q_PROPERTY(qreal strokeWidth MEMBER _strokeWidth NOTIFY changed)
    Q_PROPERTY(qreal boxWidth MEMBER _boxWidth NOTIFY changed)
    Q_PROPERTY(qreal boxHeight MEMBER _boxHeight NOTIFY changed)

public:
    explicit Cutout(QQuickItem* parent = nullptr);
    void paint(QPainter* painter) override;

Q_SIGNALS:
    void changed();

private:
    QString _d;
    QPainterPath _path;
    QColor _fill = Qt::transparent;
    QColor _stroke = Qt::transparent;
    qreal _strokeWidth = 3;
    qreal _boxWidth = 0;
    qreal _boxHeight = 0;
};
