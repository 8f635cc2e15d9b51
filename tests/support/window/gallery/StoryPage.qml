import QtQuick
import Life.Paint
import Life.Parts
import Life.Theme

Item {
    MainPage { anchors.fill: parent }
    Veil { anchors.fill: parent }
    PopupCard {
        id: card
        title: "One rainy evening…"
        titleOnStage: true
        closable: false
        accent: Theme.story("blue")
        stage: [
            Rectangle { x: 252; y: 52; width: 64; height: 64; radius: 32; color: "#22FFE3A0" },
            Rectangle { x: 262; y: 62; width: 44; height: 44; radius: 22; color: "#FFE3A0" },
            Cutout {
                width: 366
                height: 140
                stroke: "#66FFFFFF"
                strokeWidth: 2
                d: "M40 66 l-5 16 M84 54 l-5 16 M66 96 l-5 16 M132 64 l-5 16 M28 112 l-5 16 M176 58 l-5 16 M222 74 l-5 16 M240 108 l-5 16 M330 66 l-5 16 M344 106 l-5 16 M206 112 l-5 16 M108 92 l-5 16 M320 124 l-5 16"
            },
            Icon { x: 60; y: 84; name: "🏠"; size: 70 },
            Icon { x: 180; y: 100; name: "🐈"; size: 56 },
            Icon { x: 250; y: 120; name: "🐈‍⬛"; size: 38 }
        ]
        Serif {
            width: parent.width
            text: "A wet cat has followed me home three nights in a row. Tonight it brought a friend, and they are both looking at the door handle."
            size: Theme.type.story
            lineHeight: 1.14
            bottomPadding: 8
        }
        AnswerGrid {
            ActionButton { minimumHeight: 68; size: Theme.type.number; accent: card.accent; icon: "🚪"; text: "Let them both in" }
            ActionButton { minimumHeight: 68; size: Theme.type.number; accent: card.accent; icon: "📞"; text: "Call the shelter" }
            ActionButton { minimumHeight: 68; size: Theme.type.number; accent: card.accent; icon: "🐟"; text: "Offer a fish, then decide" }
            ActionButton { minimumHeight: 68; size: Theme.type.number; accent: Theme.plum; icon: "🎲"; text: "Let chance decide" }
        }
    }
}
