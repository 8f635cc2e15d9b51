import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One thing to know, on a card of its own.
Paper {
    id: card

    required property ElementNode view

    implicitHeight: Math.max(icon.height, words.height) + 28

    Rectangle {
        id: icon
        x: 14
        y: 14
        width: 52
        height: 52
        radius: 16
        color: Theme.rose.soft
        Icon {
            anchors.centerIn: parent
            name: card.view.part("icon").icon
            size: 27
        }
    }
    Column {
        id: words
        x: 80
        y: 14
        width: parent.width - 94
        spacing: 2
        Serif {
            width: parent.width
            text: card.view.part("label").text
            size: Theme.type.section
            strong: true
        }
        Sans {
            width: parent.width
            text: card.view.part("content").text
            size: Theme.type.detail
            color: Theme.inkSoft
        }
    }
}
