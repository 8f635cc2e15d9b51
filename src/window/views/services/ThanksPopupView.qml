import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    SwipeCard {
        id: card
        view: popup.view
        accent: Theme.gold
        stageHeight: 186
        stage: [
            PersonFace { x: 16; y: 20; width: 164; height: 164; part: popup.view.part("person") },
            SpeechBubble { x: 176; y: 56; width: card.width - 192; text: popup.view.part("bubble").text }
        ]
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons") }

        PopupText { text: popup.view.part("content").text }
    }
}
