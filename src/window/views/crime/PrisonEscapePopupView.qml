pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property var directions: ["left", "up", "down", "right"]

    function go(direction: string) {
        view.part(direction).press()
    }

    PopupCard {
        id: card
        scale: popup.view.part("root").scale
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        titleOnStage: true
        stageHeight: 84
        accent: Theme.plum
        closable: false

        Sans {
            id: rules
            width: parent.width
            text: popup.view.part("rules").text
            scale: popup.view.part("rules").scale
            size: Theme.type.number
            color: Theme.inkSoft
            horizontalAlignment: Text.AlignHCenter
        }
        MazeYard {
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.max(200, Math.min(parent.width, card.room - rules.height - 230))
            view: popup.view
            onSwiped: direction => popup.go(direction)
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 6
            Sans {
                text: popup.view.part("status").text
                size: Theme.type.number
                strong: true
                rightPadding: 4
            }
            Repeater {
                model: Number(popup.view.part("allFreeMoves").text)
                Rectangle {
                    required property int index
                    anchors.verticalCenter: parent.verticalCenter
                    width: 12
                    height: 12
                    radius: 6
                    color: index < Number(popup.view.part("freeMoves").text) ? Theme.sun : Theme.rule
                    Behavior on color {
                        ColorAnimation { duration: Theme.motion.veil }
                    }
                }
            }
        }
        footer: Row {
            x: (card.width - 40 - width) / 2
            spacing: 14
            Repeater {
                model: popup.directions
                RoundButton {
                    required property string modelData
                    width: 54
                    height: 54
                    ringRadius: 27
                    icon: modelData === "left" ? "back" : modelData === "right" ? "next" : modelData
                    label: popup.view.part(modelData).label
                    color: Theme.plum.soft
                    edge: Theme.plum.edge
                    onClicked: popup.go(modelData)
                }
            }
        }
    }
    Hotkey {
        id: arrows
        keys: [Qt.Key_Left, Qt.Key_Up, Qt.Key_Down, Qt.Key_Right, Qt.Key_A, Qt.Key_W, Qt.Key_S, Qt.Key_D]
        beforeFocus: true
        onPressed: key => popup.go(popup.directions[Array.from(arrows.keys).indexOf(key) % 4])
    }
}
