pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// Evening on the hills: in two houses somebody is still up.
Rectangle {
    id: root

    required property ElementNode view
    readonly property real inset: Theme.sideOf(width) + 40

    color: Theme.paper

    KeyCover {}
    MouseArea {
        anchors.fill: parent
    }
    Scene {
        id: scene
        width: parent.width
        height: parent.height * .72
        stage: "Old"
        sunX: width / 2
        sunY: horizon - 24
        sunRadius: 64
        horizon: height - 130
        town: false
        clouds: [{x: .2, y: height * .3, size: .9}, {x: .76, y: height * .44, size: .7}]
    }
    Repeater {
        model: [-1, 1]
        Item {
            id: house
            required property int modelData
            x: root.width / 2 + modelData * 92 - width / 2
            y: scene.horizon + (modelData < 0 ? 22 : 34)
            width: 56
            height: 46
            Item { // the roof: the upper half of a square on its corner
                x: -10
                y: -30
                width: 76
                height: 34
                clip: true
                Rectangle {
                    x: 12
                    y: 10
                    width: 52
                    height: 52
                    radius: 5
                    rotation: 45
                    color: house.modelData < 0 ? Theme.rose.base : Theme.plum.base
                }
            }
            Rectangle {
                y: 4
                width: parent.width
                height: parent.height
                radius: 3
                color: Theme.card
            }
            Rectangle {
                anchors.centerIn: parent
                anchors.verticalCenterOffset: 3
                width: 20
                height: 22
                radius: 5
                color: Theme.sun
                border.width: 2
                border.color: Theme.sunEdge
            }
        }
    }
    LoadingBar {
        id: bar
        x: root.inset
        y: parent.height * .81
        width: parent.width - 2 * root.inset
        height: 12
        value: root.view.part("bar").fill
        fill: Theme.rose.base
        label: words.text
    }
    Serif {
        id: words
        x: root.inset
        y: bar.y + 28
        width: bar.width
        text: root.view.part("text").text
        horizontalAlignment: Text.AlignHCenter
    }
}
