pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// Darkness with a hole over one control.
Item {
    id: mask

    required property ElementNode view
    readonly property string target: view.part("mask").text
    readonly property real room: 10 * view.part("mask").scale
    property rect hole

    onTargetChanged: later.restart()
    onWidthChanged: later.restart()
    onVisibleChanged: later.restart()

    Timer { // the control finds its place first
        id: later
        interval: 0
        onTriggered: mask.look()
    }

    ShownPlace { id: finder }
    function look() {
        const place = target && visible ? finder.of(view.tagged(target), mask) : null
        if (place)
            hole = Qt.rect(place.x - room, place.y - room, place.width + 2 * room, place.height + 2 * room)
    }

    MouseArea { anchors.fill: parent }
    KeyCover {}
    EnterKey { onPressed: mask.view.part("clickable").press() }
    Repeater { // around the hole
        model: [[0, 0, mask.width, mask.hole.y], [0, mask.hole.y, mask.hole.x, mask.hole.height],
                [mask.hole.right, mask.hole.y, mask.width - mask.hole.right, mask.hole.height],
                [0, mask.hole.bottom, mask.width, mask.height - mask.hole.bottom]]
        Rectangle {
            required property var modelData
            x: modelData[0]
            y: modelData[1]
            width: Math.max(0, modelData[2])
            height: Math.max(0, modelData[3])
            color: Theme.veil
        }
    }
    Rectangle {
        x: mask.hole.x - 4
        y: mask.hole.y - 4
        width: mask.hole.width + 8
        height: mask.hole.height + 8
        radius: 20
        color: "transparent"
        border.width: 4
        border.color: Theme.sun
        MouseArea {
            anchors.fill: parent
            cursorShape: Qt.PointingHandCursor
            onClicked: mask.view.part("clickable").press()
        }
    }
    PersonFace {
        x: 16
        y: 40
        width: 140
        height: 140
        part: mask.view.part("face")
        visible: part.alpha > 0
    }
    Repeater {
        model: [["top", .12], ["middle", .42], ["bottom", .72]]
        Card {
            id: note
            required property var modelData
            readonly property ElementNode words: mask.view.part(modelData[0])
            x: 24
            y: modelData[1] * mask.height
            width: mask.width - 48
            padding: 16
            spacing: 6
            visible: words.text !== ""
            Serif {
                width: parent.width
                text: mask.view.part(note.modelData[0] + "Header").text
                size: Theme.type.section
                strong: true
                visible: text !== ""
            }
            Sans { width: parent.width; text: note.words.text }
        }
    }
}
