#pragma once

#include <QPointer>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

/// Keeps keys and focus from all that is drawn below it, while it is visible. Every veil holds one.
class KeyCover : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
};

/// What a key does while this is visible, enabled and not covered. Of several the one that is drawn last gets the key:
///
///     Hotkey { keys: [Qt.Key_Escape]; onPressed: card.closeClicked() }
class Hotkey : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<int> keys MEMBER Keys NOTIFY changed)
    /// Again and again while the key is held.
    Q_PROPERTY(bool repeats MEMBER Repeats NOTIFY changed)
    /// Otherwise the control that has the focus is asked first.
    Q_PROPERTY(bool beforeFocus MEMBER BeforeFocus NOTIFY changed)

public:
    QList<int> Keys;
    bool Repeats = false, BeforeFocus = false;

Q_SIGNALS:
    void changed();
    void pressed(int key);
};

/// Holds all that a window shows, and gives the keys to what is on top. The focus leaves a control that gets covered or
/// hidden and comes back with it; a click clears it. Wherever keys take it, it is in sight.
class Keyboard : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT

protected:
    void itemChange(ItemChange change, const ItemChangeData& value) override;
    bool eventFilter(QObject* watched, QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;

private:
    /// All that is visible, enabled and above the last cover, in the order in which it is drawn.
    QList<QQuickItem*> OnTop();
    /// None while no control has the focus.
    QQuickItem* Focused() const;
    void FollowWhatIsOnTop();
    void MoveFocus(int steps);
    bool PressHotkey(const QKeyEvent& event, bool beforeFocus);
    /// A held key, the second half of a double tap on whatever has come in place of the first one's control, or a press
    /// on a control that has just become inactive.
    bool IsUnmeant(const QKeyEvent& enter);

    /// Where the focus is or was. A list that is filled anew has other rows, so a row is also known by its title; and a
    /// list by its name, since its screen is made anew when it comes back.
    struct Place {
        Place() = default;
        explicit Place(QQuickItem& control);
        bool IsGone() const { return !Control && !List && Name.isEmpty(); }
        bool IsIn(const QQuickItem* list) const;
        /// The control, or the row that stands for it now, or else its neighbour; none while these have none of them.
        QQuickItem* In(const QList<QQuickItem*>& items) const;

        QPointer<QQuickItem> Control, List;
        QString Title, Name;
        QPointF At;
    };
    Place _held;
    QPointer<QQuickItem> _entered; ///< had the focus when Enter was last pressed
    double _enteredAt = -1;
    bool _inUse = false; ///< rather than mouse or finger
    /// Those that lost the focus to something above them, the latest last.
    QList<Place> _waiting;
};
