import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        id: card
        closable: false
        title: popup.view.part("header").text
        stageHeight: Math.min(picture.implicitHeight, card.room * .45)
        accent: Accent {
            base: "transparent"
            stage: picture.sky
            stageInk: Theme.ink
        }
        stage: EndingPicture {
            id: picture
            width: card.width
            height: card.stageHeight - 4
            name: popup.view.part("picture").icon
        }
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons") }

        PopupText { text: popup.view.part("content").text }
        Medals { part: popup.view.part("medals") }
    }
}
