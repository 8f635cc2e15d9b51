import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// A poster that fills the window, and says that it is no real one. What it holds stands above its way out.
Rectangle {
    id: poster

    required property ElementNode view
    readonly property ElementNode close: view.part("closeAd")
    default property alias controls: more.data

    color: Theme.paper

    KeyCover { anchors.fill: parent }
    MouseArea { anchors.fill: parent; hoverEnabled: true; onWheel: wheel => wheel.accepted = true }
    EscapeKey { onPressed: poster.close.press() }
    EnterKey { onPressed: poster.close.press() }

    Scene {
        width: parent.width
        height: words.y - 12
        stage: poster.view.part("sky").text
        sunX: width * .36
        sunY: horizon - 40
        sunRadius: 72
        horizon: height - 130
        townX: width * .56
        townScale: 1.4
    }
    PlaceholderMark { x: 16; y: 16; text: poster.view.part("mark").text }
    Column {
        id: words
        x: Theme.sideOf(parent.width) + 24
        y: parent.height - height - 28
        width: parent.width - 2 * x
        spacing: 16
        Serif {
            width: parent.width
            text: poster.view.part("slogan").text
            size: Theme.type.name
            strong: true
            horizontalAlignment: Text.AlignHCenter
        }
        Column { id: more; width: parent.width; spacing: 4 }
        ActionButton { width: parent.width; text: poster.close.text; gold: true; onClicked: poster.close.press() }
    }
}
