import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One step back, and all the way home; over whatever the screen shows. Once that scrolls, they get a strip of
// paper under which it passes.
Item {
    id: ways

    required property ElementNode header
    property real scrolled: 0
    property string title: header.part("title").text

    readonly property real side: Theme.sideOf(width)

    implicitWidth: 390
    implicitHeight: 68
    Rectangle {
        anchors.fill: parent
        color: Theme.paper
        opacity: Math.max(0, Math.min(1, (ways.scrolled - 8) / 12))
        visible: opacity > 0
        MouseArea { // what has passed under it is not pressed
            anchors.fill: parent
            hoverEnabled: true
        }
        RunningLine {
            anchors.centerIn: parent
            width: parent.width - 2 * ways.side - 136
            opacity: Math.max(0, Math.min(1, (ways.scrolled - 52) / 16)) // once the large title is covered
            text: ways.title
            size: Theme.type.section
        }
        Rectangle {
            y: parent.height
            width: parent.width
            height: 2
            color: Theme.edge
        }
    }
    RoundButton {
        x: ways.side + 12
        y: 12
        icon: "back"
        label: ways.header.part("back").label
        onClicked: ways.header.part("back").press()
    }
    RoundButton {
        x: parent.width - ways.side - 56
        y: 12
        icon: "close"
        label: ways.header.part("home").label
        onClicked: ways.header.part("home").press()
    }
}
