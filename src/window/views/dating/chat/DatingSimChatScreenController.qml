pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingCover {
    id: screen

    readonly property ElementNode start: view.part("start")
    readonly property ElementNode earlier: view.part("earlier")

    Pressable {
        x: screen.side + 64
        y: 8
        width: screen.column - 128
        height: 52
        label: screen.view.part("profile").label
        onClicked: screen.view.part("profile").press()

        RoundFace { y: 3; size: 46; part: screen.view.part("face"); online: screen.view.part("online") }
        Column {
            x: 56
            width: parent.width - x
            anchors.verticalCenter: parent.verticalCenter

            OneLine { width: parent.width; text: screen.view.part("name").text; font.family: Theme.serif; size: Theme.type.section; strong: true }
            OneLine { width: parent.width; text: screen.view.part("age").text; size: Theme.type.smallest; color: Theme.inkSoft }
        }
    }
    PartDisc { x: parent.width - screen.side - 56; y: 12; part: screen.view.part("more"); icon: "🚩" }
    Rectangle { y: 66; width: parent.width; height: 2; color: Theme.edge }
    ConversationBody {
        id: body

        x: screen.side
        y: 68
        width: screen.column
        height: parent.height - y
        view: screen.view
        above: Item {
            width: body.width
            height: screen.earlier.active ? 64 : 0

            PartButton { anchors.centerIn: parent; part: screen.earlier; accent: Theme.plain; minimumHeight: 44; size: Theme.type.detail }
        }
        instead: Rectangle {
            width: parent.width
            height: Math.max(48, banner.height + 20)
            radius: 18
            color: Theme.well

            Serif { id: banner; x: 14; width: parent.width - 28; anchors.verticalCenter: parent.verticalCenter; text: screen.view.part("banner").text }
        }
    }
    DatingEmpty {
        visible: screen.view.part("empty").active
        anchors.centerIn: parent
        width: Math.min(parent.width - 48, 320)
        face: screen.view.part("largeFace")
        text: screen.start.active ? screen.start.part("invitation").text : ""

        Row {
            id: quick

            visible: screen.start.active
            width: parent.width
            spacing: 10

            Repeater {
                model: screen.start.part("quickWords").rows

                PartDisc {
                    required property ElementNode element

                    part: element.part("button")
                    icon: part.text
                    label: part.text
                    size: (quick.width - 30) / 4
                    accent: Theme.rose
                }
            }
        }
    }
    ConversationSheets { view: screen.view }
}
