pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Paint
import Life.Parts
import Life.Theme

// One message: the player's on the right in rose, the others' on the left. What it says is put into it.
Item {
    id: row

    required property ElementNode view
    property real wanted                    // how wide what it says would like to be
    property alias below: under.data
    default property alias content: said.data
    readonly property bool mine: view.part("mine").active
    readonly property bool liked: view.part("liked").active
    readonly property ElementNode button: view.part("button")
    readonly property ElementNode date: view.part("date")
    readonly property ElementNode portrait: view.part("senderButton")
    readonly property string sender: view.part("sender").text
    readonly property string status: mine ? view.part("status").icon : ""
    readonly property real margin: sender === "" ? 12 : 54

    implicitHeight: under.y + under.height + 6

    Pill {
        visible: row.date.active
        anchors.horizontalCenter: parent.horizontalCenter
        y: 10
        text: row.date.text
        accent: Theme.gold
        size: Theme.type.smallest
    }
    Repeater {
        model: row.portrait.active ? 1 : 0

        Pressable {
            x: row.mine ? row.width - 48 : 8
            y: bubble.y + bubble.height - 38
            width: 40
            height: 40
            ringRadius: 20
            label: row.sender
            onClicked: row.portrait.press()

            RoundFace { size: 40; part: row.view.part("face") }
        }
    }
    Pressable {
        id: bubble

        x: row.mine ? row.width - width - row.margin : row.margin
        y: row.date.active ? 2 * Theme.type.smallest + 22 : 4
        width: Math.min(row.width * .74, Math.max(row.wanted, foot.width, name.visible ? name.implicitWidth : 0, 42) + 29)
        height: Math.max(44, column.height + 14)
        scale: Theme.reducedMotion ? 1 : row.view.scale
        opacity: Theme.reducedMotion ? row.view.scale : 1
        transformOrigin: row.mine ? Item.BottomRight : Item.BottomLeft
        label: row.view.part("text").text
        onClicked: row.button.press()

        Paper {
            anchors.fill: parent
            radius: 18
            depth: 3
            color: row.status === "failed" ? Theme.coral.soft : row.mine ? Theme.rose.soft : Theme.card
            edge: row.status === "failed" ? Theme.coral.edge : row.mine ? Theme.rose.edge : Theme.edge
            sink: bubble.sink

            Column {
                id: column

                x: 14
                y: 8
                width: parent.width - 28

                OneLine { id: name; visible: text !== ""; width: parent.width; text: row.sender; size: Theme.type.smallest; strong: true; color: Theme.rose.text }
                Column { id: said; width: parent.width }
                Row {
                    id: foot

                    x: row.mine ? parent.width - width : 0
                    spacing: 3

                    Sans {
                        text: row.button.text || row.view.part("time").text
                        size: Theme.type.smallest
                        color: row.status === "failed" ? Theme.coral.text : Theme.inkSoft
                    }
                    Cutout {
                        visible: row.mine && row.status !== "failed"
                        anchors.verticalCenter: parent.verticalCenter
                        width: 18
                        height: 12
                        strokeWidth: 1.8
                        stroke: row.status === "read" ? Theme.leaf.base : Theme.inkMute
                        d: row.status === "sending" ? "M4 6 a5 5 0 1 0 10 0 a5 5 0 1 0 -10 0 M9 3.5 V6 H11"
                         : row.status === "read" ? "M1 6.5 L4.5 10 L11 2 M9 9 L10 10 L17 2" : "M4 6.5 L7.5 10 L14 2"
                    }
                }
            }
        }
        Cutout {
            visible: !row.mine || row.liked
            x: row.mine ? -12 : parent.width - 12
            y: parent.height - 19
            width: 24
            height: 24
            d: "M12 20.5 C4 14.5 2.5 11.5 2.5 8.8 C2.5 3.6 9.4 2.4 12 7.4 C14.6 2.4 21.5 3.6 21.5 8.8 C21.5 11.5 20 14.5 12 20.5 Z"
            fill: row.liked ? Theme.rose.base : Theme.card
            stroke: row.liked ? Theme.rose.base : Theme.inkMute
            strokeWidth: 1.6
            scale: row.liked ? 1 : .8

            Behavior on scale {
                NumberAnimation { duration: Theme.motion.shake; easing.type: Easing.OutBack; easing.overshoot: 6 }
            }
        }
    }
    Column { id: under; x: bubble.x; y: bubble.y + bubble.height; width: bubble.width }
}
