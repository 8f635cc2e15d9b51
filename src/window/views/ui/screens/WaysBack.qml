import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One step back, and all the way home; over whatever the screen shows.
Item {
    id: ways

    required property ElementNode header

    readonly property real side: Theme.sideOf(width)

    implicitWidth: 390
    implicitHeight: 68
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
        icon: "🏡"
        label: ways.header.part("home").label
        onClicked: ways.header.part("home").press()
    }
}
