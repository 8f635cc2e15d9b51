import QtQuick
import Life.Theme

// Leaves it to chance. The little sign tells how many throws are left.
Pressable {
    id: button

    property string text
    property string icon: "🎲"
    property Accent accent: Theme.plum

    ringRadius: 22
    implicitWidth: 72
    implicitHeight: 62
    onClicked: roll.restart()

    Paper {
        anchors.fill: parent
        radius: 22
        depth: 5
        sink: button.sink
        color: button.accent.soft
        edge: button.accent.edge
        Icon {
            id: dice
            anchors.centerIn: parent
            name: button.icon
            size: 32
            NumberAnimation {
                id: roll
                target: dice
                property: "rotation"
                from: 0
                to: 360
                duration: Theme.motion.screen
                easing.type: Easing.OutCubic
            }
        }
    }
    Pill {
        x: parent.width - width + 6
        y: -8
        text: button.text
        accent: button.accent
        size: 13
        border.width: 2
        border.color: Theme.card
    }
}
