import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The card of an air drop, with all that is in the crate.
Item {
    id: offer

    required property ElementNode view
    readonly property ElementNode button: view.part("offer")
    readonly property var lines: view.part("description").text.split("<br>")

    implicitHeight: card.height + 18

    Card {
        id: card
        x: 12
        width: parent.width - 24
        color: Theme.sky.soft
        edge: Theme.sky.edge
        ListRow {
            width: parent.width
            icon: offer.button.icon
            accent: Theme.plain
            title: offer.button.text
            detail: offer.lines[0]
            price: offer.view.part("price").text
            onClicked: offer.button.press()
        }
        Sans {
            width: parent.width
            leftPadding: 72
            rightPadding: 16
            bottomPadding: 12
            text: offer.lines.slice(1).join("<br>")
            size: Theme.type.detail
            strong: true
            TapHandler { onTapped: offer.button.press() }
        }
    }
    Twinkle { anchors.fill: card }
}
