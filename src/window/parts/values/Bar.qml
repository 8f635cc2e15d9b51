import QtQuick
import Life.Theme

// How far or how much, from 0 to 1.
Rectangle {
    id: bar

    property real value
    property color fill: Theme.leaf.base
    property string label
    readonly property real shown: Math.max(0, Math.min(1, moving))
    property real moving: value
    property bool animated: true    // false where the game itself moves the value
    property int dyeing: Theme.motion.bar   // how long a new colour takes

    implicitWidth: 120
    implicitHeight: 8
    radius: height / 2
    color: Theme.track
    Accessible.role: Accessible.ProgressBar
    Accessible.name: label

    Behavior on moving {
        enabled: bar.animated
        NumberAnimation { duration: Theme.motion.bar; easing.type: Easing.OutCubic }
    }
    Rectangle {
        id: ink
        visible: bar.shown > 0
        width: Math.max(parent.height, parent.width * bar.shown)
        height: parent.height
        radius: height / 2
        color: bar.fill
        Behavior on color {
            enabled: ink.color.a > 0 // the first one is there at once
            ColorAnimation { duration: bar.dyeing }
        }
    }
}
