import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode bubble: view.part("bubble")

    PopupCard {
        id: card
        title: popup.view.part("name").text
        accent: Theme.sky
        stageHeight: Math.max(card.actorSize + 32, speech.y + speech.height + 48)
        closable: false
        stage: [
            PersonFace {
                x: 10
                y: card.stageHeight - height
                width: card.actorSize + 8
                height: width
                part: popup.view.part("face")
            },
            SpeechBubble {
                id: speech
                x: card.actorSize + 16
                y: 44
                width: card.width - x - 14
                transformOrigin: Item.Left
                scale: popup.bubble.scale
                text: popup.bubble.part("bubbleText").text
            }
        ]

        PopupText {
            visible: popup.view.part("about").active
            text: popup.view.part("about").text + "<br>" + popup.view.part("occupation").text
        }
        ViewRows { visible: !popup.view.part("about").active; width: parent.width; part: popup.view.part("facts") }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4 }
    }
}
