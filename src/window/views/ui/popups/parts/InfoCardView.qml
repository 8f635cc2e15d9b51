import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: card

    required property ElementNode view

    label: view.part("card").text
    ringRadius: 20
    implicitHeight: words.height + 24
    onClicked: view.part("card").press()
    Paper {
        anchors.fill: parent
        color: Theme.inset
        sink: card.sink
        border.width: card.view.part("frame").active ? 3 : 0
        border.color: Theme.plum.base
        Icon {
            id: picture
            x: 12
            anchors.verticalCenter: parent.verticalCenter
            name: card.view.part("icon").icon
            size: 32
            visible: name !== ""
        }
        Column {
            id: words
            x: picture.visible ? 64 : 16
            y: 12
            width: parent.width - x - 14
            spacing: 2
            Row {
                width: parent.width
                Sans { width: parent.width - progress.width; text: card.view.part("card").text; strong: true }
                Sans { id: progress; text: card.view.part("progress").text; strong: true; color: Theme.plum.text; wrapMode: Text.NoWrap }
            }
            Sans {
                width: parent.width
                text: card.view.part("content").text
                visible: text !== ""
                size: Theme.type.detail
                color: Theme.inkSoft
            }
            Sans {
                width: parent.width
                text: Theme.inked(card.view.part("info").text)
                visible: text !== ""
                size: Theme.type.smallest
                color: Theme.plum.text
            }
        }
    }
}
