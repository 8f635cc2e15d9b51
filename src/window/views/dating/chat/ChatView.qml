import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: row

    required property ElementNode view
    readonly property ElementNode unread: view.part("unread")

    label: name.text
    enabled: view.part("button").interactable
    ringRadius: 20
    implicitHeight: Math.max(72, words.height + 20)
    onClicked: view.part("button").press()

    Paper {
        anchors.fill: parent
        sink: row.sink

        RoundFace { x: 10; anchors.verticalCenter: parent.verticalCenter; part: row.view.part("face"); online: row.view.part("online") }
        Column {
            id: words

            x: 74
            width: parent.width - x - (count.visible ? count.width + 22 : 14)
            anchors.verticalCenter: parent.verticalCenter

            Row {
                spacing: 8

                OneLine {
                    id: name

                    width: Math.min(Math.ceil(implicitWidth), words.width - age.width - 8)
                    text: row.view.part("name").text
                    font.family: Theme.serif
                    size: Theme.type.speech
                    strong: true
                }
                Sans { id: age; anchors.baseline: name.baseline; text: row.view.part("age").text; size: Theme.type.smallest; color: Theme.inkSoft }
            }
            OneLine { // the last message, which may have a second
                visible: text !== ""
                width: parent.width
                wrapMode: Text.Wrap
                maximumLineCount: 2
                text: row.view.part("last").text
                size: Theme.type.detail
                color: row.unread.active ? Theme.ink : Theme.inkSoft
            }
        }
        Pill { id: count; visible: row.unread.active; x: parent.width - width - 14; anchors.verticalCenter: parent.verticalCenter; text: row.unread.text; gold: true }
    }
}
