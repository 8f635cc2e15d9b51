import QtQuick
import Life.Theme

// Shows that the keyboard is at what it lies in.
Rectangle {
    visible: parent !== null && parent.activeFocus
    z: 2
    anchors.fill: parent
    color: "transparent"
    border.width: 3
    border.color: Theme.plum.base
}
