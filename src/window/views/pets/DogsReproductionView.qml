import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// Who one parent of a litter is; its picture stands on the stage above.
Column {
    id: card

    required property ElementNode view
    readonly property string note: view.part("note").text

    component Fact: Sans {
        width: parent ? parent.width : 0
        size: Theme.type.detail
        color: Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
    }

    Fact { text: card.view.part("role").text + (card.note === "" ? "" : " · " + card.note) }
    Serif {
        width: parent.width
        text: card.view.part("name").text
        size: Theme.type.section
        strong: true
        horizontalAlignment: Text.AlignHCenter
    }
    Fact { text: card.view.part("breed").text }
}
