pragma ComponentBehavior: Bound
import QtQuick
import Life.Parts
import Life.Theme

Rectangle {
    id: page
    color: Theme.paper

    Grid {
        columns: 2
        Repeater {
            model: ["Baby", "Child", "Teenager", "Adult", "Old", "Death"]
            Scene {
                id: scene
                required property string modelData
                width: page.width / 2
                height: 130
                stage: modelData
                sunX: 56
                sunY: 66
                sunRadius: 30
                horizon: 76
                townX: width - 80
                townScale: .7
                Sans { x: 10; y: 8; text: scene.modelData; strong: true; color: scene.night ? "#FFF2DC" : Theme.ink }
            }
        }
    }
    Grid {
        x: 12
        y: 402
        columns: 3
        spacing: 8
        Repeater {
            model: ["pink", "cyan", "blue", "red", "green", "black", "yellow", "beige", "gold"]
            Rectangle {
                id: header
                required property string modelData
                readonly property Accent accent: Theme.story(modelData)
                width: (page.width - 40) / 3
                height: 96
                radius: 12
                color: accent.stage
                clip: true
                Serif { x: 10; y: 6; text: header.modelData; strong: true; color: header.accent.stageInk }
                HillLine { y: 30; width: parent.width; height: 30; tint: header.accent.base; paper: Theme.card }
                Rectangle { y: 58; width: parent.width; height: 38; color: Theme.card }
                ActionButton { x: 8; y: 56; width: parent.width - 16; minimumHeight: 30; height: 30; text: "Yes"; accent: header.accent }
            }
        }
    }
    Row {
        x: 12
        y: 726
        spacing: 8
        Repeater {
            model: ["coral", "leaf", "sky", "plum", "rose", "gold", "plain"]
            Pill {
                required property string modelData
                text: modelData
                accent: Theme.accent(modelData)
                size: 12
            }
        }
    }
    Row {
        x: 12
        y: 766
        spacing: 10
        Repeater {
            model: ["back", "next", "up", "down", "close", "menu", "plus", "minus", "check", "sun"]
            Icon {
                required property string modelData
                name: modelData
            }
        }
    }
}
