import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The messages, and below them the line to write on. The list holds on to its end: what is put in above moves nothing.
Item {
    id: body

    required property ElementNode view
    property alias above: top.data          // before the oldest message
    property alias instead: notice.data     // in the place of the line, while nothing can be written
    readonly property ElementNode rows: view.part("messages").part("rows")
    readonly property ElementNode composer: view.part("composer")
    readonly property ElementNode gift: view.part("gift")

    Component.onCompleted: if (composer.active) entry.write()

    Scroller {
        id: list

        property real fromEnd: 0
        property real end: 0 // as it was last held: a new height may move the list before it is told
        property bool holding: false

        function hold() {
            holding = true
            end = contentHeight - height
            contentY = Math.max(0, Math.round(end - fromEnd))
            holding = false
        }

        width: parent.width
        height: dock.y
        contentHeight: Math.max(height, Math.ceil(column.height) + 8)
        clip: true
        onContentHeightChanged: hold()
        onHeightChanged: hold()
        onContentYChanged: if (!holding) fromEnd = Math.max(0, end - contentY)
        onDragEnded: if (contentY < -12) body.rows.pulledAtTop()

        Connections {
            target: body.rows
            function onRowWanted() {
                list.fromEnd = 0
                list.hold()
            }
        }
        Column {
            id: column

            y: list.contentHeight - height - 8
            width: list.width

            Column { id: top; width: parent.width }
            ViewRows { width: parent.width; part: body.rows }
        }
    }
    MouseArea {
        anchors.fill: list
        acceptedButtons: Qt.NoButton
        onWheel: wheel => {
            if (list.atYBeginning && wheel.angleDelta.y > 0)
                body.rows.pulledAtTop()
            wheel.accepted = false
        }
    }
    ScrollFade { width: parent.width - 12; height: 12; upper: true }
    Spinner { visible: body.view.part("loading").active; anchors.horizontalCenter: parent.horizontalCenter; y: 12 }
    Item {
        id: dock

        readonly property real start: body.gift.active ? 68 : 12

        y: parent.height - height
        width: parent.width
        height: Math.max(48, body.composer.active ? entry.height : notice.height) + 20

        DatingEntry {
            id: entry

            visible: body.composer.active
            x: dock.start
            y: 8
            width: parent.width - x - (send.visible ? 68 : 12)
            part: body.composer.part("input")
        }
        Column { id: notice; visible: !body.composer.active; x: dock.start; y: 8; width: parent.width - x - 12 }
        PartDisc {
            id: send

            visible: body.composer.active && part.active
            x: parent.width - 60
            y: parent.height - 62
            part: body.composer.part("send")
            icon: "up"
            accent: Theme.rose
            size: 48
            onClicked: entry.write()
        }
        PartDisc { x: 12; y: parent.height - 62; part: body.gift; icon: "🎁"; accent: Theme.gold; size: 48 }
    }
}
