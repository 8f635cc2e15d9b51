pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// Somebody new: the face before the sun or the moon, the name, and what little is known of them.
SwipeCard {
    id: card

    required property bool night
    default property alias facts: facts.data
    readonly property color light: night || Theme.dark ? Theme.moon : "#FFD765"

    accent: night ? Theme.storyBlack : Theme.rose
    titleOnStage: true
    stageHeight: 248
    footer: ButtonGrid { part: card.view.part("buttons") }
    stage: [
        Repeater {
            model: card.night ? 22 : 0
            Rectangle {
                required property int index
                x: 14 + (index * 73 % 97) / 97 * (card.width - 28)
                y: 52 + (index * 41 % 89) / 89 * 136
                width: index % 5 === 0 ? 3 : 2
                height: width
                radius: width / 2
                color: Theme.moon
                opacity: .4 + .15 * (index % 4)
            }
        },
        Repeater {
            model: [{radius: 98, opacity: .22}, {radius: 78, opacity: 1}]
            Rectangle {
                required property var modelData
                x: card.width / 2 - radius
                y: 138 - radius
                width: 2 * radius
                height: width
                radius: modelData.radius
                color: card.light
                opacity: modelData.opacity
            }
        },
        PersonFace {
            x: (card.width - width) / 2
            y: card.stageHeight - height - 2
            width: 204
            height: 204
            part: card.view.part("person")
        }
    ]
    content: [
        Serif {
            width: parent.width
            text: card.view.part("name").text
            size: Theme.type.popupTitle
            strong: true
            horizontalAlignment: Text.AlignHCenter
        },
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            scale: Math.min(1, parent.width / Math.max(1, width)) // large letters
            spacing: 8
            Repeater {
                model: card.view.part("pills").rows
                ViewHost { width: implicitWidth }
            }
        },
        Column {
            id: facts
            width: parent.width
            spacing: 12
        }
    ]
}
