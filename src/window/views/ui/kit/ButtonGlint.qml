import QtQuick
import Life.Bridge

// Light that sweeps over the button it lies in.
Item {
    id: button

    required property ElementNode part
    property real seconds: .7

    anchors.fill: parent
    clip: true
    Connections {
        target: button.part
        function onEffect() { sweep.restart() }
    }
    Rectangle {
        id: glint
        x: -2 * width
        y: -button.height / 2
        width: 22
        height: 2 * button.height
        rotation: 20
        color: "#FFFFFF"
        opacity: .4
        visible: sweep.running
        NumberAnimation on x {
            id: sweep
            running: false
            from: -2 * glint.width
            to: button.width + glint.width
            duration: 1000 * button.seconds
        }
    }
}
