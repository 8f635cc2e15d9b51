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
            PersonFace { x: 16; y: 184 - height; width: card.actorSize; height: width; part: popup.view.part("person") },
            SpeechBubble { x: card.actorSize + 12; y: 56; width: card.width - x - 16; text: popup.view.part("bubble").text }
        ]
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons") }

        PopupText { text: popup.view.part("content").text }
    }
}
