import QtQuick
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    color: Theme.paper

    Column {
        x: 12
        y: 14
        width: parent.width - 24
        spacing: 18
        Card {
            width: parent.width
            padding: 16
            spacing: 14
            AnswerGrid {
                ActionButton { icon: "check"; text: "Begin this life"; gold: true }
                ActionButton { text: "Not now" }
                ActionButton { icon: "🏖️"; text: "Retire"; note: "From 60"; enabled: false }
                ActionButton { icon: "🗑️"; text: "Sell the car"; accent: Theme.coral }
            }
            Flow {
                width: parent.width
                spacing: 10
                Pill { text: "$80" }
                Pill { text: "Age 24"; accent: Theme.gold }
                Pill { text: "Helps now"; gold: true }
                Pill { text: "2 tickets"; icon: "🎟️"; accent: Theme.plum }
                Spinner { width: 28; height: 28 }
            }
            Meter { width: parent.width; icon: "🧠"; label: "Smarts"; value: 64 }
            Meter { width: parent.width; icon: "🌀"; label: "Stress"; value: 81; lessIsBetter: true }
        }
        AnswerGrid {
            ActionButton { icon: "👶"; text: "New life"; accent: Theme.plain }
            ActionButton { icon: "⏳"; text: "Go back"; accent: Theme.plum }
        }
        Card {
            width: parent.width
            ListRow { width: parent.width; title: "Hugo Bernard"; detail: "Boyfriend, 27"; arrow: true; accent: Theme.sky; face: Face { look: "{}"; anchors.fill: parent; round: true; age: 27; female: false } }
            ListRow { width: parent.width; title: "Odette Laurent"; detail: "Grandmother, 71"; arrow: true; divider: true; accent: Theme.rose; face: Face { look: "{}"; anchors.fill: parent; round: true; age: 71 } }
        }
        Row {
            spacing: 20
            SpeechBubble { text: "Have you eaten?"; x: 16 }
            SpeechBubble { text: "Twice."; mine: true }
        }
    }
}
