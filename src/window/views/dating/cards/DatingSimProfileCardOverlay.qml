pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// A card lifted over a veil. One that can be answered has a no and a yes below it.
Item {
    id: overlay

    required property ElementNode view
    readonly property ElementNode close: view.part("close")
    readonly property real away: Math.abs(view.part("panel").offset.y)
    readonly property bool answerable: view.has("like")

    anchors.fill: parent
    visible: view.active

    Veil {
        anchors.fill: parent
        open: overlay.view.active && !overlay.view.part("leaving").active
        onClicked: overlay.close.press()
    }
    EscapeKey { onPressed: overlay.close.press() }
    Item {
        anchors.centerIn: parent
        width: Math.min(parent.width - 32, 400)
        height: Math.min(parent.height - 32, 640)
        scale: Theme.reducedMotion ? 1 : 1 - .6 * overlay.away
        opacity: 1 - overlay.away

        MouseArea { anchors.fill: card }
        ProfileCardView {
            id: card

            width: parent.width
            height: parent.height - (overlay.answerable ? 92 : 0)
            view: overlay.view.part("card")
        }
        PartDisc { x: 18; y: 18; part: overlay.close; icon: "close"; visible: !card.full }
        Repeater {
            model: overlay.answerable ? 1 : 0

            Row {
                x: (card.width - width) / 2
                y: card.height + 20
                spacing: 28

                PartDisc { part: overlay.view.part("dislike"); icon: "close"; accent: Theme.coral; size: 68 }
                PartDisc { part: overlay.view.part("like"); icon: "💚"; accent: Theme.leaf; size: 68 }
                Hotkey {
                    keys: [Qt.Key_Left, Qt.Key_Right]
                    onPressed: key => overlay.view.part(key === Qt.Key_Left ? "dislike" : "like").press()
                }
            }
        }
    }
}
