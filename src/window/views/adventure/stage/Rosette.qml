import QtQuick
import Life.Parts
import Life.Theme

// A paper rosette, pale until it is won.
Item {
    id: rosette

    property string icon
    property bool won
    readonly property real unit: width / 64

    implicitWidth: 64
    implicitHeight: 76 * unit

    function frill(): string {
        let path = "M58 32"
        for (let i = 1; i <= 14; ++i)
            path += ` A6.5 6.5 0 0 1 ${32 + 26 * Math.cos(i * Math.PI / 7)} ${32 + 26 * Math.sin(i * Math.PI / 7)}`
        return path + " Z"
    }

    Pieces {
        anchors.fill: parent
        box: Qt.size(64, 76)
        pieces: [[rosette.won ? Theme.coral.base : Theme.field, "M18 48 L10 72 L20 68 L26 76 L32 54 L38 76 L44 68 L54 72 L46 48 Z"],
            [rosette.won ? Theme.sun : Theme.rule, rosette.frill()], [Theme.card, "M13 32 a19 19 0 1 0 38 0 a19 19 0 1 0 -38 0 Z"]]
    }
    Icon {
        x: 32 * rosette.unit - width / 2
        y: 32 * rosette.unit - height / 2
        name: rosette.icon
        size: 22 * rosette.unit
        opacity: rosette.won ? 1 : .45
    }
}
