import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: header

    required property ElementNode view
    readonly property real side: Theme.sideOf(width)

    visible: view.active
    height: 68

    Rectangle { width: parent.width; height: 64; color: Theme.rose.stage }
    HillLine { y: 30; width: parent.width; height: 38; tint: Theme.rose.base; strength: .6; gentle: true }
    Pressable {
        x: header.side + 12
        y: 8
        width: 48
        height: 48
        ringRadius: 24
        label: header.view.part("myProfile").label
        onClicked: header.view.part("myProfile").press()

        Paper { anchors.fill: parent; radius: 24; depth: 3; edge: Theme.rose.edge }
        RoundFace { x: 3; y: 3; size: 42; part: header.view.part("face") }
    }
    OneLine {
        x: header.side + 72
        y: 30 - height / 2
        width: coins.x - x - 8
        text: header.view.part("title").text
        font.family: Theme.serif
        size: Theme.type.popupTitle
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 14
        strong: true
        Accessible.role: Accessible.Heading
    }
    Pill {
        id: coins

        x: (options.visible ? options.x : parent.width - header.side) - width - 10
        y: 31 - height / 2
        icon: "🪙"
        text: header.view.part("coins").part("label").text
        size: Theme.type.text
        border.width: 2
        border.color: Theme.leaf.edge
    }
    PartDisc { id: options; x: parent.width - header.side - 56; y: 9; part: header.view.part("options"); icon: "🔍" }
}
