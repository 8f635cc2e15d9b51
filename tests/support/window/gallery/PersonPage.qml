pragma ComponentBehavior: Bound
import QtQuick
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    id: page
    color: Theme.paper

    Scene {
        width: parent.width
        height: 314
        stage: "Old"
        sunX: 104
        sunY: 160
        sunRadius: 80
        horizon: 214
        town: false
        Face { look: "{}"; x: 6; y: 64; width: 196; height: 196; age: 71 }
    }
    RoundButton { x: 12; y: 12; icon: "back" }
    MoneyPill { anchors.right: parent.right; anchors.rightMargin: 12; y: 12; text: "$12,480" }
    SpeechBubble {
        x: 196
        y: 78
        width: 182
        text: "Come here, let me look at you. Have you eaten?"
        edge: Theme.dark ? Theme.edge : "#C97F7A"
    }
    Card {
        x: 12
        y: 250
        width: parent.width - 24
        radius: 24
        padding: 16
        lift: 6
        Serif { width: parent.width; text: "Odette Laurent"; size: Theme.type.popupTitle; strong: true }
        Sans { width: parent.width; text: "My grandmother · 71 · Retired florist"; size: Theme.type.number; color: Theme.inkSoft; bottomPadding: 10 }
        Row {
            spacing: 18
            Meter { width: (page.width - 74) / 2; icon: "💛"; label: "Relationship"; value: 86 }
            Meter { width: (page.width - 74) / 2; icon: "🌷"; label: "Sympathy"; value: 54 }
        }
    }
    Grid {
        x: 12
        y: 404
        columns: 3
        spacing: 10
        Repeater {
            model: [
                ["💬", "Talk", "sky"], ["☕", "Spend time", "sky"], ["📷", "Remember", "sky"],
                ["🌹", "Compliment", "rose"], ["🎁", "Give a gift", "rose"], ["🤝", "Introduce Hugo", "rose"],
                ["🃏", "Play cards", "plum"], ["🥧", "Bake a pie", "plum"], ["💵", "Ask for money", "leaf", "Next year"],
                ["😤", "Argue", "coral"], ["🤡", "Prank", "coral"], ["👋", "Lose touch", "coral"]
            ]
            Tile {
                required property var modelData
                width: (page.width - 44) / 3
                icon: modelData[0]
                text: modelData[1]
                accent: Theme.accent(modelData[2])
                note: modelData[3] || ""
                locked: note !== ""
            }
        }
    }
    ScrollFade { anchors.bottom: parent.bottom; width: parent.width }
}
