import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: offer

    required property ElementNode view
    readonly property ElementNode button: view.part("offer")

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
            detail: offer.view.part("description").text
            price: offer.view.part("price").text
            onClicked: offer.button.press()
        }
    }
}
