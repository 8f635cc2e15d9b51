import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode bubble: view.part("bubble")

    SwipeCard {
        id: card
        view: popup.view
        accent: Theme.accent(popup.view.part("stage").color)
        stageHeight: Math.max(card.actorSize + 22, speech.visible ? speech.y + speech.height + 44 : 0)
        footer: Column {
            width: parent.width
            ViewRows { width: parent.width; part: popup.view.part("button") }
            ButtonGrid { part: popup.view.part("buttons") }
        }
        stage: [
            PersonFace {
                x: popup.bubble.active ? 16 : (card.width - width) / 2
                y: card.stageHeight - height - 2
                width: card.actorSize
                height: width
                part: popup.view.part("person")
                visible: part.active
            },
            SpeechBubble {
                id: speech
                visible: popup.bubble.active
                x: card.actorSize + 12
                y: card.closable ? 64 : 20 // below the cross
                width: card.width - x - 16
                text: popup.bubble.text
            }
        ]

        Column {
            width: parent.width
            spacing: 2

            Sans {
                width: parent.width
                text: popup.view.part("name").text
                visible: text !== ""
                strong: true
                horizontalAlignment: Text.AlignHCenter
            }
            Sans {
                width: parent.width
                text: popup.view.part("caption").text
                visible: text !== ""
                size: Theme.type.detail
                color: Theme.inkSoft
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Serif {
            width: parent.width
            text: popup.view.part("content").text
            visible: text !== ""
            size: Theme.type.speech
            horizontalAlignment: Text.AlignHCenter
        }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
    }
}
