pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// Arrows that climb one behind the other, without end.
Item {
    id: stream

    property real size: 8
    property color color: Theme.plum.text

    implicitWidth: size
    implicitHeight: 2 * size
    clip: true
    Column {
        Repeater {
            model: Math.floor(stream.height / stream.size) + 2
            Icon { name: "up"; size: stream.size; color: stream.color }
        }
        NumberAnimation on y {
            running: stream.visible && !Theme.reducedMotion
            loops: Animation.Infinite
            from: 0
            to: -stream.size
            duration: 1000
        }
    }
}
