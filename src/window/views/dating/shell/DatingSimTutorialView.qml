pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The first visit: four cards to read, and later a card that shows how it wants to be moved.
Item {
    id: root

    required property ElementNode view
    readonly property ElementNode first: view.part("first")
    readonly property ElementNode second: view.part("second")
    readonly property real inset: Theme.sideOf(width) + 12

    Rectangle {
        visible: root.first.active
        y: root.first.offset.y * root.height
        width: parent.width
        height: parent.height
        color: Theme.paper

        KeyCover {}
        MouseArea {
            anchors.fill: parent
        }
        Scene {
            id: stage
            width: parent.width
            height: root.height < 700 ? 110 : 184
            stage: "Old"
            sunX: width - root.inset - 54
            sunY: horizon - 4
            sunRadius: 38
            horizon: height - 62
            town: false
            clouds: []
        }
        Serif {
            id: title
            x: root.inset + 58
            y: stage.horizon / 2 - 12
            width: parent.width - x - root.inset
            text: root.first.part("title").text
            size: Theme.type.name
            strong: true
        }
        Scroller {
            x: root.inset
            y: stage.height
            width: parent.width - 2 * root.inset
            height: accept.y - y - 10
            contentHeight: cards.height + 8
            clip: true
            Column {
                id: cards
                width: parent.width
                spacing: 14
                Repeater {
                    model: root.first.part("messages").rows
                    ViewHost {
                        width: cards.width
                    }
                }
            }
        }
        ActionButton {
            id: accept
            x: root.inset
            y: parent.height - height - 20
            width: parent.width - 2 * root.inset
            text: root.first.part("accept").text
            gold: true
            onClicked: root.first.part("accept").press()
        }
        PartDisc { // after the way in: Tab comes there first
            x: root.inset
            y: title.y + (title.height - height) / 2
            part: root.first.part("exit")
            icon: "back"
        }
        EnterKey {
            onPressed: root.first.part("accept").press()
        }
        EscapeKey {
            onPressed: root.first.part("exit").press()
        }
    }

    Rectangle { // takes no press: whoever has understood can begin
        id: hint
        visible: root.second.active
        anchors.fill: parent
        opacity: Math.max(0, Math.min(1, root.second.alpha * 2))
        color: Theme.veil

        Paper {
            id: card
            anchors.horizontalCenter: parent.horizontalCenter
            y: parent.height * .42 - height / 2
            width: 132
            height: 176
            color: Theme.rose.soft
            edge: Theme.rose.edge
            transformOrigin: Item.Bottom
            Component.onCompleted: rotation = 10 // as it stands when nothing moves
            Icon {
                anchors.centerIn: parent
                name: card.rotation >= 0 ? "💚" : "👋"
                size: 56
            }
            SequentialAnimation on rotation {
                running: hint.visible && !Theme.motion.reduced
                loops: Animation.Infinite
                NumberAnimation { to: 18; duration: 500; easing.type: Easing.InOutSine }
                NumberAnimation { to: -18; duration: 900; easing.type: Easing.InOutSine }
                NumberAnimation { to: 0; duration: 400; easing.type: Easing.InOutSine }
            }
        }
        Row {
            x: root.inset
            y: card.y + card.height + 36
            spacing: 12
            Repeater {
                model: ["dislike", "like"]
                Card {
                    id: tip
                    required property string modelData
                    readonly property Accent accent: modelData === "like" ? Theme.leaf : Theme.coral
                    width: (root.width - 2 * root.inset - 12) / 2
                    padding: 14
                    spacing: 6
                    color: accent.soft
                    edge: accent.edge
                    Icon {
                        anchors.horizontalCenter: parent.horizontalCenter
                        name: tip.modelData === "like" ? "next" : "back"
                        color: tip.accent.text
                    }
                    Sans {
                        width: parent.width
                        text: root.second.part(tip.modelData).text
                        strong: true
                        color: tip.accent.text
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
    }
}
