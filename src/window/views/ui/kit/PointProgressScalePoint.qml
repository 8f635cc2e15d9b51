import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Rectangle {
    required property ElementNode view
    readonly property ElementNode handle: view.part("handle")
    readonly property ElementNode picture: view.part("picture")

    radius: width / 2
    scale: handle.scale
    color: handle.color === "quiet" ? Theme.card : Theme.colorOf(handle.color)
    border.width: 4
    border.color: handle.color === "quiet" ? Theme.well : Theme.card
    Icon {
        anchors.centerIn: parent
        visible: parent.picture.active
        name: parent.picture.icon
        size: 16
    }
}
