#pragma once

#include "window/faces/FacePainter.h"
#include "window/faces/HeadSitting.h"

#include <QQuickPaintedItem>
#include <memory>

/// Somebody's face, drawn or modelled, at any size. A living one blinks and breathes, and is painted again only when
/// that can be seen.
class FaceItem : public QQuickPaintedItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(Face)
    /// The text form of the appearance; who has none still gets a face.
    Q_PROPERTY(QString look MEMBER _look NOTIFY changed)
    /// The name of a clip, as in content/looks/expressions.json.
    Q_PROPERTY(QString mood MEMBER _mood NOTIFY moodChanged)
    Q_PROPERTY(int age MEMBER _age NOTIFY changed)
    Q_PROPERTY(bool female MEMBER _female NOTIFY changed)
    Q_PROPERTY(int race MEMBER _race NOTIFY changed)
    Q_PROPERTY(bool inPrison MEMBER _inPrison NOTIFY changed)
    Q_PROPERTY(bool live MEMBER _live NOTIFY liveChanged)
    /// For who wants less motion: a modelled head does not move.
    Q_PROPERTY(bool calm MEMBER _calm NOTIFY liveChanged)
    /// The head alone, large and cut round, as lists show it.
    Q_PROPERTY(bool round MEMBER _round NOTIFY changed)

public:
    explicit FaceItem(QQuickItem* parent = nullptr);
    ~FaceItem() override;
    void paint(QPainter* painter) override;

    /// Paints again if the face looks different by now; tells whether it does.
    bool Tick();

Q_SIGNALS:
    void changed();
    void moodChanged();
    void liveChanged();

protected:
    void itemChange(ItemChange change, const ItemChangeData& value) override;

private:
    appearance::FacePose PoseNow() const;
    void Refresh();
    void Register();
    void PaintDrawn(QPainter& painter);
    void PaintHead(QPainter& painter);

    QString _look, _mood;
    int _age = 25, _race = 0;
    bool _female = true, _inPrison = false, _live = false, _round = false, _calm = false, _ticking = false;
    std::shared_ptr<const ReadyFace> _face;
    std::optional<HeadSitting> _head; ///< none for a drawn face
    appearance::FacePose _shown;
    unsigned _rhythm = 0; ///< everybody blinks in a time of their own, and keeps it whatever they put on
    double _since = 0;
};
