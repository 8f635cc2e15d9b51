import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The parcel is open.
Item {
    id: popup

    required property ElementNode view
    property alias icon: card.icon
    property alias stage: actors.data

    PopupCard {
        id: card
        title: popup.view.part("title").text
        icon: "🎁"
        accent: Theme.gold
        closable: false
        stage: Item {
            id: actors
            anchors.fill: parent
            Twinkle { anchors.centerIn: parent; width: 150; height: 90 }
        }
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); scale: part.scale }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("items"); spacing: 8; scale: part.scale }
    }
}
