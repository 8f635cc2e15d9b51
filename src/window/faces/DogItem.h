#pragma once

#include <QQuickPaintedItem>
#include <QtQml/qqmlregistration.h>

/// A dog or one of its cups, by the name of its picture; see `DogPainter`. Each is painted once for each size.
class DogItem : public QQuickPaintedItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(DogPicture)
    Q_PROPERTY(QString name MEMBER _name NOTIFY changed)
    /// For the round place in a list.
    Q_PROPERTY(bool headOnly MEMBER _headOnly NOTIFY changed)

public:
    explicit DogItem(QQuickItem* parent = nullptr);
    void paint(QPainter* painter) override;

Q_SIGNALS:
    void changed();

private:
    QString _name;
    bool _headOnly = false;
};
