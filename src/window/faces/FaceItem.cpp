/*
 * Shows a face in one of two ways, which `Refresh` chooses by the look: a drawn one, prepared by
 * the shared `Studio`, or a modelled `_head`. `Register` decides whether the item moves and enters
 * it in the one `Pulse`, which then calls `Tick` about 30 times a second. `Tick` asks for a
 * repaint only if something changed, and `paint` draws the current state and cuts it round where
 * wanted.
 */
#include "window/faces/FaceItem.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "game/ui/appearance/AnimatedFace.h"
#include "game/ui/appearance/AppearanceGO.h"
#include "game/ui/appearance/AppearanceState2D.h"

#include <QHash>
#include <QPainter>
#include <QQuickWindow>
#include <QTimer>
#include <cmath>

namespace {

/// The faces that are on the screen or were a moment ago, ready for painting.
class Studio {
public:
    std::shared_ptr<const ReadyFace> Of(const QString& look, const FaceOwner& person) {
        const QString key =
            QString("%1 %2 %3 %4 ").arg(person.Age).arg(int(person.Gender)).arg(int(person.Race)).arg(person.InPrison) +
            look;
        if (auto known = _faces.value(key)) return known;
        // Everything goes at once when 300 are reached. Items that still show a face hold it by
        // their own pointer and are not disturbed.
        if (_faces.size() >= 300) _faces.clear();
        FaceOwner dressed = person;
        try {
            AppearanceState2D state;
            state.Deserialize(look.toStdString());
            dressed.Look = state.CurrentSet();
        } catch (const json::Error& error) {
            // Goes on with the look that `person` came with. The result is kept under the same
            // key, so a bad look is not read again at each repaint.
            engine::LogError(std::string("A look could not be shown: ") + error.what());
        }
        return _faces[key] = std::make_shared<ReadyFace>(Painter.Prepare(appearance::Draw(dressed)));
    }
    const FacePainter Painter{appearance::LookBook::Current().Drawings()};

private:
    QHash<QString, std::shared_ptr<const ReadyFace>> _faces;
};

/// Lets all living faces move with one timer.
class Pulse {
public:
    Pulse() {
        _timer.setInterval(33);
        QObject::connect(&_timer, &QTimer::timeout, [this] {
            for (FaceItem* face : std::as_const(_faces)) face->Tick();
        });
    }
    void Add(FaceItem* face) {
        _faces.append(face);
        _timer.start();
    }
    void Remove(FaceItem* face) {
        _faces.removeOne(face);
        // With nobody left to move, the timer no longer wakes the program.
        if (_faces.isEmpty()) _timer.stop();
    }
    static Pulse& Instance() {
        static Pulse* pulse = new Pulse; // outlives the application object
        return *pulse;
    }

private:
    QTimer _timer;
    QList<FaceItem*> _faces;
};

double Now() { return engine::Single<engine::Clock>().RealSeconds(); }

} // namespace

FaceItem::FaceItem(QQuickItem* parent) : QQuickPaintedItem(parent) {
    setImplicitSize(200, 200);
    connect(this, &FaceItem::changed, this, &FaceItem::Refresh);
    // The clip starts anew with each mood. A modelled head on the pulse is left to the next
    // `Tick`; one that stands still has to be repainted from here.
    connect(this, &FaceItem::moodChanged, this, [this] {
        _since = Now();
        if (!_head) return void(Tick());
        _head->SetClip(_mood, _since);
        if (!_ticking) update();
    });
    connect(this, &FaceItem::liveChanged, this, &FaceItem::Register);
    connect(this, &QQuickItem::visibleChanged, this, &FaceItem::Register);
}

FaceItem::~FaceItem() {
    if (_ticking) Pulse::Instance().Remove(this);
}

void FaceItem::itemChange(ItemChange change, const ItemChangeData& value) {
    QQuickPaintedItem::itemChange(change, value);
    if (change == ItemSceneChange) Register();
}

void FaceItem::Register() {
    // `_round` and `_calm` stop only a modelled head; a drawn face goes on blinking. As `_ticking`
    // remembers the answer, each `Add` is matched by one `Remove`.
    const bool moves = _live && isVisible() && window() && !(_head && (_round || _calm));
    if (moves == _ticking) return;
    _ticking = moves;
    moves ? Pulse::Instance().Add(this) : Pulse::Instance().Remove(this);
    Tick();
}

void FaceItem::Refresh() {
    _face.reset();
    // Taken from the first look that is not empty and then kept. The fixed seed 0 makes the hash
    // independent of Qt's random seed for each run.
    if (!_rhythm && !_look.isEmpty()) _rhythm = static_cast<unsigned>(qHash(_look, 0));
    if (heads::IsPictureText(_look.left(8).toStdString())) {
        if (!_head) _head.emplace().SetClip(_mood, _since);
        _head->SetLook(_look, _age, _female ? Genders::Female : Genders::Male);
    } else {
        _head.reset();
    }
    // Has to follow the choice above, because the answer depends on `_head`.
    Register();
    update();
}

appearance::FacePose FaceItem::PoseNow() const {
    const appearance::LookBook& book = appearance::LookBook::Current();
    const appearance::FaceClip* clip = book.FindClip(_mood.toStdString());
    if (!clip) clip = &book.Clip("idle_happy");
    if (!_live) return clip->Pose;
    appearance::FacePose pose = appearance::PoseAt(*clip, Now() - _since, _rhythm);
    // What moves less than half a pixel does not move: small faces lie still between two blinks.
    const double unit = 2 * std::max(1.0, width()) / 200 * (_round ? 1.14 : 1);
    auto steps = [unit](float value) { return static_cast<float>(std::round(value * unit) / unit); };
    pose.Lift = steps(pose.Lift);
    pose.Lean = steps(pose.Lean);
    pose.Drift = {steps(pose.Drift.X), steps(pose.Drift.Y)};
    return pose;
}

bool FaceItem::Tick() {
    if (_head) {
        // Off the pulse the head is not advanced, and the call counts as a request to repaint.
        const bool due = !_ticking || _head->Advance(Now());
        if (due) update();
        return due;
    }
    appearance::FacePose pose = PoseNow();
    if (pose == _shown) return false;
    _shown = pose;
    update();
    return true;
}

void FaceItem::PaintDrawn(QPainter& painter) {
    auto& studio = engine::Single<Studio>();
    // Fetched only when painting, so several properties set in a row cost one lookup.
    if (!_face)
        _face = studio.Of(_look,
                          {_age, _female ? Genders::Female : Genders::Male, static_cast<Race>(_race), _inPrison, {}});
    _shown = PoseNow();
    painter.save();
    painter.scale(width() / 200, width() / 200);
    studio.Painter.Paint(painter, *_face, _shown, !_round);
    painter.restore();
}

void FaceItem::PaintHead(QPainter& painter) {
    const int pixels = std::max(1, qRound(width() * (window() ? window()->effectiveDevicePixelRatio() : 1)));
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.drawImage(QRectF(0, 0, width(), width()), _head->Picture(pixels, _round, _ticking));
    // Qt may paint on its render thread, so the timer is started in the thread of the item. While
    // the head is late, this repeats with each repaint.
    if (_head->Late()) QMetaObject::invokeMethod(this, [this] { QTimer::singleShot(10, this, [this] { update(); }); });
}

void FaceItem::paint(QPainter* painter) {
    painter->setRenderHint(QPainter::Antialiasing);
    if (_head)
        PaintHead(*painter);
    else if (!_look.isEmpty()) // whoever is not known yet has no face
        PaintDrawn(*painter);
    if (_round) {
        QPainterPath outside;
        outside.addRect(0, 0, width(), height());
        // A path fills by the odd-even rule unless told otherwise, so the circle inside the
        // rectangle is left out and only the corners are erased.
        outside.addEllipse(0, 0, width(), width());
        painter->setCompositionMode(QPainter::CompositionMode_Source); // the one mode for erasing that is fast
        painter->fillPath(outside, Qt::transparent);
    }
}
