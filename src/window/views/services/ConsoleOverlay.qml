import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The log, over the upper part of the game.
Item {
    id: overlay

    required property ElementNode view
    readonly property ElementNode open: view.part("open")

    Rectangle {
        visible: overlay.open.on
        y: 64
        width: parent.width
        height: parent.height * .36
        color: Theme.veil
        Scroller {
            anchors.fill: parent
            anchors.margins: 8
            contentHeight: lines.height
            clip: true
            onContentHeightChanged: contentY = Math.max(0, contentHeight - height)
            Sans {
                id: lines
                width: parent.width
                text: overlay.view.part("lines").text
                size: Theme.type.smallest
                color: Theme.white
            }
        }
    }
    Pill {
        visible: overlay.open.on
        x: parent.width - width - 16
        y: 72
        text: overlay.view.part("frameRate").text
        size: Theme.type.smallest
    }
    RoundButton {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        icon: "📜"
        label: "Log"
        onClicked: overlay.open.press()
    }
}
