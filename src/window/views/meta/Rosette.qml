import QtQuick
import Life.Paint
import Life.Parts
import Life.Theme

// A medal, folded from paper. One that is not gained yet lies flat and keeps its picture to itself.
Item {
    id: rosette

    property string icon
    property string metal
    property bool locked: false
    readonly property var tones: locked ? [Theme.well, Theme.well] : Theme.metal(metal)

    implicitWidth: 52
    implicitHeight: width * 56 / 48

    component Piece: Cutout {
        anchors.fill: parent
        boxWidth: 48
        boxHeight: 56
    }

    Piece {
        fill: rosette.locked ? Theme.well : Theme.coral.base
        d: "M15 34 L24 38 L18 56 L14.5 50.5 L8 52 Z M33 34 L24 38 L30 56 L33.5 50.5 L40 52 Z"
    }
    Piece {
        fill: rosette.tones[0]
        d: "M24.0 3.0 A5.6 5.6 0 0 1 33.5 5.5 A5.6 5.6 0 0 1 40.5 12.5 A5.6 5.6 0 0 1 43.0 22.0 A5.6 5.6 0 0 1 40.5 31.5 A5.6 5.6 0 0 1 33.5 38.5 A5.6 5.6 0 0 1 24.0 41.0 A5.6 5.6 0 0 1 14.5 38.5 A5.6 5.6 0 0 1 7.5 31.5 A5.6 5.6 0 0 1 5.0 22.0 A5.6 5.6 0 0 1 7.5 12.5 A5.6 5.6 0 0 1 14.5 5.5 A5.6 5.6 0 0 1 24.0 3.0 Z"
    }
    Piece {
        fill: rosette.locked ? Theme.inset : "#FFFDF8"
        stroke: rosette.locked ? Theme.rule : rosette.tones[1]
        strokeWidth: 1.6
        d: "M9.5 22 a14.5 14.5 0 1 0 29 0 a14.5 14.5 0 1 0 -29 0 Z"
    }
    Icon {
        visible: !rosette.locked
        x: (parent.width - width) / 2
        y: parent.width * 22 / 48 - height / 2
        name: rosette.icon
        size: parent.width * .38
    }
    Serif {
        visible: rosette.locked
        x: (parent.width - width) / 2
        y: parent.width * 22 / 48 - height / 2
        text: "?"
        size: parent.width * .42
        strong: true
        color: Theme.inkSoft
        Accessible.ignored: true
    }
}
