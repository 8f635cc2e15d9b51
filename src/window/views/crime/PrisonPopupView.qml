import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode title: view.part("title")
    readonly property ElementNode life: view.part("life")

    PopupCard {
        id: card
        scale: popup.view.part("root").scale
        title: popup.title.text
        titleScale: popup.title.scale
        accent: Theme.sky
        closable: false
        stage: [
            PersonFace {
                x: 18
                y: 12
                width: 112
                height: width
                part: popup.view.part("face")
                scale: popup.view.part("icon").scale
            },
            Column {
                x: 144
                y: Math.max(12, 54 - height / 2)
                width: card.width - x - 18
                spacing: 2
                TallyMarks {
                    width: parent.width
                    served: Number(popup.view.part("served").text)
                    remaining: Number(popup.view.part("left").text)
                }
                Serif {
                    visible: popup.life.active
                    text: popup.life.text
                    size: Theme.type.popupTitle
                    strong: true
                }
            },
            Sparks {
                anchors.centerIn: parent
                part: popup.view.part("stars")
            }
        ]

        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12; scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4; scale: part.scale }
    }
}
