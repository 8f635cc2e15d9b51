/*
 * Decides which control has the keys in a window. `Keyboard` filters the window's events: Tab and
 * early hotkeys are taken there, the rest goes to the focused control, and what that leaves comes
 * back to `keyPressEvent`. After each animation step and before each key, `FollowWhatIsOnTop`
 * compares the focus with what is uncovered. A control that was covered or hidden is kept as a
 * `Place` in `_waiting`, and gets the focus back once it, or a row that stands for it, is on top.
 * A click or touch forgets all of this.
 */
#include "Keyboard.h"
#include "engine/Runtime.h"
#include "engine/platform/KeyChords.h"
#include "engine/time/Clock.h"

#include <QQuickWindow>
#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>

namespace {

constexpr double DoubleTapSeconds = 0.25;

void Collect(QQuickItem& item, QList<QQuickItem*>& found) {
    // A hidden or disabled item takes its whole subtree with it, covers and hotkeys included.
    if (!item.isVisible() || !item.isEnabled()) return;
    // A cover drops everything gathered so far, even the items it lies in; its own children and
    // what comes later are still added.
    if (qobject_cast<KeyCover*>(&item)) found.clear();
    found.append(&item);
    for (QQuickItem* child : item.childItems()) Collect(*child, found);
}

/// How far whatever the item lies in has to scroll until it is in sight, clear of what floats over the ends of a list.
template<class Scroll> void WayInto(const QQuickItem& item, Scroll&& scroll) {
    // Goes from the inner list outwards, so when `scroll` moves a list, the next one measures the
    // item where it has come to lie.
    for (QQuickItem* list = item.parentItem(); list; list = list->parentItem()) {
        if (!list->inherits("QQuickFlickable")) continue;
        auto number = [list](const char* name) { return list->property(name).toReal(); };
        const qreal range = number("contentHeight") - list->height();
        if (range <= 0) continue;
        const qreal top = item.mapToItem(list, {0, 0}).y();
        // Up to 80 at either side, less when the item nearly fills the list: 20 for an item of 360
        // in a list of 400, and 0 for one that is taller.
        const qreal margin = std::clamp((list->height() - item.height()) / 2, 0.0, 80.0);
        // In a list of 400, an item of 40 at 350 gives 70 below and scrolls on by that much; at 30
        // it gives -50 above and scrolls back.
        const qreal above = top - margin, below = top + item.height() + margin - list->height();
        const qreal wanted = number("contentY") + (above < 0 ? above : std::max(below, 0.0));
        // Ends of a list cannot be passed, and its content need not begin at 0. The range is
        // positive here, as `clamp` requires.
        scroll(*list, std::clamp(wanted, number("originY"), number("originY") + range));
    }
}

void Reveal(const QQuickItem& item) {
    WayInto(item, [](QQuickItem& list, qreal wanted) { list.setProperty("contentY", wanted); });
}

bool IsInSight(const QQuickItem* item) {
    bool still = true;
    // In sight means that no list around it would move by a pixel or more. So an item at the very
    // end of a list counts, though its margin is missing, and so does one that lies in no list.
    WayInto(*item, [&](const QQuickItem& list, qreal wanted) {
        still = still && std::abs(list.property("contentY").toReal() - wanted) < 1;
    });
    return still;
}

QString NameOf(const QQuickItem& list) { return list.property("screenName").toString(); }

/// The list that an item lies in, or else the screen that has a name.
QQuickItem* ListAround(const QQuickItem& item) {
    QQuickItem* list = item.parentItem();
    while (list && !list->inherits("QQuickFlickable") && NameOf(*list).isEmpty()) list = list->parentItem();
    return list;
}

/// What tells a control from the others around it, even if it is made anew. Two articles of one name differ in price.
QString TitleOf(const QQuickItem& control) {
    const QString title = control.property("title").toString();
    return title.isEmpty() ? control.property("label").toString() : title + control.property("price").toString();
}

/// A list that comes back first has to find the place where it was left.
bool IsReady(const QQuickItem* list) {
    // Only a list that has the property and says false is held back.
    const QVariant settled = list ? list->property("settled") : QVariant();
    return !settled.isValid() || settled.toBool();
}

} // namespace

// `Name` is read from `List`, which therefore has to stay declared before it. Title, name and
// position are copied because the control may be destroyed before they are needed.
Keyboard::Place::Place(QQuickItem& control)
    : Control(&control),
      List(ListAround(control)),
      Title(TitleOf(control)),
      Name(List ? NameOf(*List) : QString()),
      At(control.mapToScene({0, 0})) {}

bool Keyboard::Place::IsIn(const QQuickItem* list) const {
    // Two lists without a name are never taken for each other.
    return list && IsReady(list) && (list == List || (!Name.isEmpty() && NameOf(*list) == Name));
}

QQuickItem* Keyboard::Place::In(const QList<QQuickItem*>& items) const {
    if (items.contains(Control.data())) return Control;
    const bool locked = Control && Control->isVisible() && Control->property("locked").toBool();
    if (Control && !locked) return nullptr; // what is only hidden comes back itself
    // A locked row is measured from where it is now, one that is gone from where it was last seen.
    const QPointF from = Control ? Control->mapToScene({0, 0}) : At;
    auto distance = [&](const QQuickItem& row) {
        const QPointF way = row.mapToScene({0, 0}) - from;
        // Tuples compare from the left: a row of the same title wins at any distance, then the
        // nearer in height, then the nearer sideways. Without a title all rows count as different.
        return std::tuple(Title.isEmpty() || TitleOf(row) != Title, std::abs(way.y()), std::abs(way.x()));
    };
    QQuickItem* nearest = nullptr;
    for (QQuickItem* row : items)
        if (row->activeFocusOnTab() && IsIn(ListAround(*row)) && (!nearest || distance(*row) < distance(*nearest)))
            nearest = row;
    // False in the first place means that the title fits, and then distance does not matter.
    if (!nearest || !std::get<0>(distance(*nearest))) return nearest;
    // A neighbour stands in for a row that is locked or gone, but not for one that was scrolled away.
    const bool inSight = At.y() >= 0 && At.y() < nearest->window()->height();
    return locked || (inSight && ListAround(*nearest)->property("settled").isValid()) ? nearest : nullptr;
}

void Keyboard::itemChange(ItemChange change, const ItemChangeData& value) {
    QQuickItem::itemChange(change, value);
    if (change != ItemSceneChange || !value.window) return;
    // As a filter on the window it sees each key before the focused item does.
    value.window->installEventFilter(this);
    connect(value.window, &QQuickWindow::afterAnimating, this, &Keyboard::FollowWhatIsOnTop);
    connect(value.window, &QQuickWindow::activeFocusItemChanged, this, [this] {
        // Only when keys are in use, so that a list does not jump under a click.
        if (const QQuickItem* focused = Focused(); focused && _inUse) Reveal(*focused);
    });
}

QList<QQuickItem*> Keyboard::OnTop() {
    QList<QQuickItem*> found;
    Collect(*this, found);
    return found;
}

QQuickItem* Keyboard::Focused() const {
    QQuickItem* item = window() ? window()->activeFocusItem() : nullptr;
    // Items that are no tab stop count as no focus; that includes the keyboard itself when it
    // holds the focus for want of a control.
    return item && item->activeFocusOnTab() ? item : nullptr;
}

void Keyboard::FollowWhatIsOnTop() {
    _waiting.removeIf([](const Place& place) { return place.IsGone(); });
    if (_waiting.size() > 8) _waiting.removeFirst();                // screens may never come back
    if (!Focused() && _held.IsGone() && _waiting.isEmpty()) return; // who plays with the mouse pays nothing
    const QList<QQuickItem*> top = OnTop();
    // Emptied first, so it stays empty unless a control on top has or gets the focus below.
    const Place held = std::exchange(_held, {});
    if (QQuickItem* focused = Focused()) {
        if (top.contains(focused)) return void(_held = Place(*focused));
        // The place held from the last look is preferred, since it was taken while the control was
        // still on top.
        _waiting.append(held.Control == focused ? held : Place(*focused));
        focused->setFocus(false);
        // Taken by the keyboard itself, so that keys no longer reach the covered control but
        // hotkeys still work.
        forceActiveFocus();
    } else if (!held.IsGone() && !top.contains(held.Control.data())) {
        _waiting.append(held);
    }
    // The latest loss is tried first, so nested veils give the focus back in the reverse order.
    for (qsizetype i = _waiting.size(); i-- > 0;)
        if (QQuickItem* control = _waiting[i].In(top)) {
            // Runs from the end, so that removing does not shift the indices still to come.
            for (qsizetype later = _waiting.size(); later-- > i;) // what was asked in its place meanwhile is over
                if (later == i || _waiting[later].List == ListAround(*control)) _waiting.removeAt(later);
            _held = Place(*control);
            return control->forceActiveFocus(Qt::TabFocusReason);
        }
}

void Keyboard::MoveFocus(int steps) {
    _enteredAt = -1; // whoever walks on has chosen
    QList<QQuickItem*> stops = OnTop();
    stops.removeIf([](const QQuickItem* item) { return !item->activeFocusOnTab(); });
    if (stops.isEmpty()) return;
    const qsizetype count = stops.size(), from = stops.indexOf(Focused());
    // Adding the count keeps a step back from the first stop positive: 0 - 1 + 5 gives 4. Without
    // a focus, going back starts at the last stop and going on at the first in sight; if none is,
    // the search gives the count, which wraps to 0.
    const qsizetype next = from >= 0   ? from + steps + count
                           : steps < 0 ? count - 1
                                       : std::ranges::find_if(stops, IsInSight) - stops.begin();
    stops[next % count]->forceActiveFocus(Qt::TabFocusReason);
}

bool Keyboard::PressHotkey(const QKeyEvent& event, bool beforeFocus) {
    const QList<QQuickItem*> top = OnTop();
    for (auto item = top.rbegin(); item != top.rend(); ++item) {
        auto* hotkey = qobject_cast<Hotkey*>(*item);
        if (!hotkey || hotkey->BeforeFocus != beforeFocus || !hotkey->Keys.contains(event.key())) continue;
        // A repeat that is not wanted is still used up, or a held key would reach a hotkey further
        // down.
        if (hotkey->Repeats || !event.isAutoRepeat()) Q_EMIT hotkey->pressed(event.key());
        return true;
    }
    return false;
}

bool Keyboard::IsUnmeant(const QKeyEvent& enter) {
    if (enter.isAutoRepeat()) return true;
    QQuickItem* focused = Focused();
    const double now = engine::Single<engine::Clock>().RealSeconds();
    // Two quick presses on the same control both count. A refused press leaves the time as it was,
    // so the quarter second runs from the last one that was let through.
    if (now - _enteredAt < DoubleTapSeconds && (!focused || focused != _entered)) return true;
    _entered = focused;
    _enteredAt = now;
    if (focused || _waiting.isEmpty()) return false;
    QQuickItem* lost = _waiting.last().Control;
    // The last control to lose the focus is still seen but disabled, so the press was probably
    // meant for it.
    if (!lost || !lost->isVisible() || lost->isEnabled()) return false;
    while (lost && !lost->isEnabled()) lost = lost->parentItem();
    // If its nearest enabled parent is on top, the control went inactive in plain sight. If that
    // is covered, the press belongs to whatever covers it.
    return OnTop().contains(lost);
}

static void TellChords(const QEvent& event) {
    const bool down = event.type() == QEvent::KeyPress;
    // Releases go to another window from now on, so letters still held would seem down for good.
    if (event.type() == QEvent::WindowDeactivate) engine::Single<engine::KeyChords>().Forget();
    if (!down && event.type() != QEvent::KeyRelease) return;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if (key.isAutoRepeat() || key.key() < Qt::Key_A || key.key() > Qt::Key_Z) return;
    auto& chords = engine::Single<engine::KeyChords>();
    // Qt's codes for A to Z are those of the capital letters, which the range check above makes
    // sure of.
    const auto letter = static_cast<char>(key.key());
    down ? chords.Down(letter) : chords.Up(letter);
}

bool Keyboard::eventFilter(QObject*, QEvent* event) {
    if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin) {
        _inUse = false;
        _waiting.clear();
        _held = {};
        if (QQuickItem* focused = Focused()) focused->setFocus(false);
        forceActiveFocus();
    }
    TellChords(*event);
    if (event->type() != QEvent::KeyPress) return false;
    const auto& key = static_cast<const QKeyEvent&>(*event);
    _inUse = true;
    // Something may have been covered since the last frame, and the key must not go to it.
    FollowWhatIsOnTop();
    if (!Focused()) forceActiveFocus();
    if ((key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter) && IsUnmeant(key)) return true;
    // False lets the key go on to the focused control.
    if (key.key() != Qt::Key_Tab && key.key() != Qt::Key_Backtab) return PressHotkey(key, true);
    MoveFocus(key.key() == Qt::Key_Backtab || key.modifiers().testFlag(Qt::ShiftModifier) ? -1 : 1);
    return true;
}

void Keyboard::keyPressEvent(QKeyEvent* event) {
    // Comes here only if the focused control had no use for the key, or if there is none.
    event->accept();
    if (PressHotkey(*event, false)) return;
    // Arrows that nobody else has a use for walk from button to button, as Tab does.
    const bool back = event->key() == Qt::Key_Up || event->key() == Qt::Key_Left;
    if (back || event->key() == Qt::Key_Down || event->key() == Qt::Key_Right) return MoveFocus(back ? -1 : 1);
    event->ignore();
}
