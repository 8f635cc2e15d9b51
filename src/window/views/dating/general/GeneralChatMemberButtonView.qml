import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// Somebody in the public room.
Pressable {
    id: row

    required property ElementNode view

    label: name.text
    ringRadius: 18
    implicitHeight: Math.max(64, words.height + 16)
    onClicked: view.part("button").press()

    Paper {
        anchors.fill: parent
        radius: 18
        depth: 3
        color: Theme.inset
        sink: row.sink

        RoundFace {
            x: 8
            anchors.verticalCenter: parent.verticalCenter
            size: 48
            part: row.view.part("face")
            online: row.view.part("online")
        }
        Column {
            id: words
            x: 68
            width: fame.x - x - 8
            anchors.verticalCenter: parent.verticalCenter
            OneLine {
                id: name
                width: parent.width
                text: row.view.part("name").text
                font.family: Theme.serif
                size: Theme.type.speech
                strong: true
            }
            OneLine {
                width: parent.width
                text: row.view.part("age").text
                size: Theme.type.smallest
                color: Theme.inkSoft
            }
        }
        FameBadge {
            id: fame
            x: parent.width - width - 12
            anchors.verticalCenter: parent.verticalCenter
            part: row.view.part("fame")
        }
    }
}
