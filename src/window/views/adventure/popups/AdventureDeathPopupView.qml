import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// No key answers this one unaimed.
Item {
    id: popup

    required property ElementNode view

    IslandCard {
        picture: "beach/night"
        title: popup.view.part("header").text
        footer: Column {
            width: parent.width
            spacing: 12
            PartAction {
                part: popup.view.part("revive")
                note: popup.view.part("price").text
                gold: true
            }
            PartAction { part: popup.view.part("ok") }
        }

        Avatar {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 84
            height: 84
            accent: Theme.plum
            PersonFace { anchors.fill: parent; part: popup.view.part("face"); round: true }
        }
        PopupText { text: popup.view.part("content").text }
    }
}
