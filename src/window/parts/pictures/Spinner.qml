import QtQuick
import Life.Theme

// The sun turns while something is on its way.
Item {
    id: spinner

    property string label
    property bool running: true
    property color color: Theme.amber

    implicitWidth: 44
    implicitHeight: 44
    Accessible.role: Accessible.Indicator
    Accessible.name: label
    Icon {
        anchors.centerIn: parent
        name: "sun"
        size: Math.min(spinner.width, spinner.height)
        color: spinner.color
        RotationAnimation on rotation {
            running: spinner.running && spinner.visible
            loops: Animation.Infinite
            from: 0
            to: 360
            duration: 4000
        }
    }
}
