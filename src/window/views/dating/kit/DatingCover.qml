import QtQuick
import Life.Bridge
import Life.Keys
import Life.Theme

// A screen that covers header and bar, and has a way back of its own.
Rectangle {
    id: cover

    required property ElementNode view
    readonly property real side: Theme.sideOf(width)
    readonly property real column: width - 2 * side

    color: Theme.paper

    KeyCover {}
    MouseArea { anchors.fill: parent; hoverEnabled: true }
    EscapeKey { onPressed: cover.view.part("back").press() }
    PartDisc {
        x: cover.side + 12
        y: 12
        part: cover.view.part("back")
        icon: "back"
    }
}
