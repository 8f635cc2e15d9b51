pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint

// Paper pieces from the back to the front: [fill, path] or [line, path, width].
Item {
    id: drawing

    property var pieces: []
    property size box

    Repeater {
        model: drawing.pieces
        Cutout {
            required property var modelData
            anchors.fill: parent
            boxWidth: drawing.box.width
            boxHeight: drawing.box.height
            d: modelData[1]
            fill: modelData[2] ? "transparent" : modelData[0]
            stroke: modelData[2] ? modelData[0] : "transparent"
            strokeWidth: modelData[2] || 0
        }
    }
}
