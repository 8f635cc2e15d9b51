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
        horizon: 156
        Face {
            look: "{}"
            x: 10
            y: 74
            width: 140
            height: 140
            age: 24
        }
    }
    MoneyPill {
        x: 12
        y: 12
        text: "$12,480"
    }
    Row {
        anchors.right: parent.right
        anchors.rightMargin: 12
        y: 12
        spacing: 8
        RoundButton { icon: "🎁"; badge: true }
        RoundButton { icon: "🏆"; caption: "2d 4h" }
        RoundButton { icon: "menu" }
    }
    Column {
        x: 160
        y: 78
        width: parent.width - 172
        Serif {
            width: parent.width
            text: "Amélie Nakamura"
            size: Theme.type.name
            strong: true
            lineHeight: .88
        }
        Sans {
            width: parent.width
            text: "Age 24 · Pastry chef"
            size: Theme.type.number
            strong: true
        }
    }
    Paper {
        x: 12
        y: 206
        width: parent.width - 24
        height: 84
        lift: 6
        Row {
            x: 6
            y: 6
            Repeater {
                model: [
                    {icon: "😊", name: "Happiness", value: 72}, {icon: "❤️", name: "Health", value: 26},
                    {icon: "🧠", name: "Smarts", value: 64}, {icon: "✨", name: "Looks", value: 58},
                    {icon: "🌀", name: "Stress", value: 34, lessIsBetter: true}
                ]
                StatCell {
                    required property var modelData
                    width: (page.width - 36) / 5
                    icon: modelData.icon
                    name: modelData.name
                    value: modelData.value
                    lessIsBetter: modelData.lessIsBetter === true
                }
            }
        }
    }
    Item {
        y: 302
        width: parent.width
        height: dock.y - y
        clip: true
        Column {
            x: 16
            width: parent.width - 32
            anchors.bottom: parent.bottom
            anchors.bottomMargin: 12
            spacing: 6
            DiaryHeading { width: parent.width; text: "Age 22"; year: "2047" }
            DiaryLine { width: parent.width; icon: "🥐"; text: "I started as an apprentice at <b>Maison Bel</b>. My first croissant was “brave”." }
            DiaryHeading { width: parent.width; text: "Age 23"; year: "2048" }
            DiaryLine { width: parent.width; icon: "🍒"; text: "<b>Hugo</b> asked me out over a burnt tart." }
            DiaryLine { width: parent.width; icon: "🏡"; text: "We moved in above the bakery." }
            DiaryHeading { width: parent.width; text: "Age 24"; year: "2049"; now: true }
            DiaryLine { width: parent.width; icon: "🧦"; text: "Grandma <b>Odette</b> sent socks. Again." }
            DiaryLine { width: parent.width; icon: "🤒"; text: "I caught the flu and whispered my orders for a week." }
            DiaryLine { width: parent.width; icon: "👩‍🍳"; text: "I was promoted to pastry chef!" }
        }
        ScrollFade { width: parent.width; upper: true }
    }
    Sheet {
        id: dock
        y: parent.height - height
        width: parent.width
        height: 172
        padding: 8
        Row {
            y: 2
            Repeater {
                model: [
                    {icon: "💼", text: "Occupation", accent: "sky"}, {icon: "🏡", text: "Assets", accent: "leaf"},
                    {icon: "💞", text: "Relationships", accent: "rose"}, {icon: "🎡", text: "Activities", accent: "plum"}
                ]
                DockButton {
                    required property var modelData
                    width: (page.width - 16) / 4
                    icon: modelData.icon
                    text: modelData.text
                    accent: Theme.accent(modelData.accent)
                }
            }
        }
        TimeButton { x: 4; y: 82; text: "Go back" }
        AgeButton { x: 86; y: 82; width: page.width - 106 }
    }
}
