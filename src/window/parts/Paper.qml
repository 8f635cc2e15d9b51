pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// A sheet of paper: a flat face on its solid edge. `lift` adds the faint shadow of what lies over a scene, `sink` (0 to
// 1) presses the face down onto its edge.
Item {
    id: paper

    property color color: Theme.card
    property color edge: Theme.edge
    property real radius: 20
    property real depth: 4
    property real lift: 0
    property real sink: 0
    property alias border: face.border
    default property alias content: face.data

    Repeater {
        model: paper.lift > 0 ? 3 : 0
        Rectangle {
            required property int index
            readonly property real share: (index + 1) / 3
            x: paper.lift * share * .9
            y: paper.height * .5
            width: paper.width - 2 * x
            height: paper.height * .5 + paper.depth + paper.lift * share
            radius: Math.min(paper.radius, height / 2)
            color: Theme.shadow
        }
    }
    Rectangle {
        visible: paper.depth > 0
        y: paper.depth
        width: paper.width
        height: paper.height
        radius: paper.radius
        color: paper.edge
    }
    Rectangle {
        id: face
        y: paper.depth * paper.sink
        width: paper.width
        height: paper.height
        radius: paper.radius
        color: paper.color
    }
}
