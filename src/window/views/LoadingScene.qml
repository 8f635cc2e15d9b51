import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The sun climbs while the game gets ready.
Item {
    id: root

    required property ElementNode view
    readonly property ElementNode bar: view.part("bar")
    readonly property ElementNode line: view.part("text")

    Scene {
        anchors.fill: parent
        stage: "child"
        sunX: width / 2
        sunY: height * (.58 - .26 * root.bar.fill)
        sunRadius: 60
        horizon: height * .62
        townX: width / 2 - 46
        torn: false
    }
    Bar {
        x: 40
        y: parent.height * .82
        width: parent.width - 80
        height: 12
        value: root.bar.fill
        fill: Theme.sun
    }
    Sans {
        visible: root.line.active
        x: root.line.offset.x * parent.width
        y: parent.height * .82 + 28
        width: parent.width
        text: root.line.text
        color: Theme.white
        horizontalAlignment: Text.AlignHCenter
    }
}
