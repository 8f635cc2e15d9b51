import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// A match or a gift. Writing is the gold answer.
PopupCard {
    id: card

    required property ElementNode view

    title: view.part("header").text
    accent: Theme.rose
    closeLabel: view.part("close").label
    onCloseClicked: view.part("close").press()
    footer: Column {
        width: parent.width
        spacing: 10

        PartButton { width: parent.width; part: card.view.part("write"); gold: true }
        PartButton { width: parent.width; part: card.view.part("give"); icon: "🎁" }
    }

    EnterKey { onPressed: card.view.part("write").press() }
}
