pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// The yard from above. It is night there whatever the theme says.
Rectangle {
    id: yard

    required property ElementNode view
    readonly property ElementNode prisoner: view.part("prisoner")
    readonly property ElementNode guard: view.part("guard")
    readonly property var lines: view.part("walls").text.split("/")
    readonly property int columns: Math.max(1, lines[0].length)
    readonly property int rows: lines.length
    readonly property real rim: .8 // of the ring, in cells
    readonly property real cell: width / (columns + 2 * rim)
    readonly property real thick: Math.max(5, Math.round(cell * .17))
    readonly property real towardsGuard: Math.sign(guard.offset.x - prisoner.offset.x)

    signal swiped(string direction)

    function placeOf(offset: point): point {
        return Qt.point((offset.x * (columns + 2) - 1 + rim) * cell, (offset.y * (rows + 2) - 1 + rim) * cell)
    }

    height: cell * (rows + 2 * rim)
    radius: 20
    color: "#1C1A45"
    Accessible.ignored: true

    component OnCell: Item {
        required property int index
        readonly property int column: index % yard.columns
        readonly property int row: Math.floor(index / yard.columns)
        readonly property int sides: parseInt(yard.lines[row]?.[column] ?? "0", 16)
        x: (column + yard.rim) * yard.cell
        y: (row + yard.rim) * yard.cell
        width: yard.cell
        height: yard.cell
    }
    // All walls once as their edge and once as their top, so that they join.
    component Walls: Item {
        id: walls
        property color paint
        Repeater {
            model: yard.columns * yard.rows
            OnCell {
                id: walled
                Repeater {
                    model: 4
                    Rectangle {
                        required property int modelData
                        readonly property bool upright: modelData === 0 || modelData === 3
                        visible: walled.sides & (1 << modelData)
                        x: (modelData === 3 ? yard.cell : 0) - yard.thick / 2
                        y: (modelData === 2 ? yard.cell : 0) - yard.thick / 2
                        width: (upright ? 0 : yard.cell) + yard.thick
                        height: (upright ? yard.cell : 0) + yard.thick
                        radius: yard.thick / 2
                        color: walls.paint
                    }
                }
            }
        }
    }

    Item { // outside
        readonly property point place: yard.placeOf(yard.view.part("exit").offset)
        x: Math.max(0, place.x)
        y: Math.max(0, place.y)
        width: Math.min(yard.width, place.x + yard.cell) - x
        height: Math.min(yard.height, place.y + yard.cell) - y
        Rectangle {
            anchors.fill: parent
            color: "#3F9A6B"
        }
        Icon {
            anchors.right: parent.right
            anchors.bottom: parent.bottom
            name: "🌿"
            size: yard.cell * .32
        }
        Icon {
            x: yard.cell * .06
            y: yard.cell * .04
            name: "🌙"
            size: yard.cell * .42
        }
    }
    Repeater {
        model: yard.columns * yard.rows
        OnCell {
            id: tile
            Rectangle {
                anchors.fill: parent
                color: (tile.column + tile.row) % 2 ? "#3C3A78" : "#454388"
            }
        }
    }
    Walls { y: 3; paint: "#15112A" }
    Walls { paint: "#E9DDC6" }

    PersonFace {
        id: me
        property point bump
        readonly property point place: yard.placeOf(yard.prisoner.offset)
        x: place.x + bump.x
        y: place.y + bump.y - 2
        width: yard.cell
        height: width
        part: yard.view.part("face")
        rotation: yard.view.part("near").active ? 12 * yard.towardsGuard : 0
        Behavior on rotation {
            NumberAnimation { duration: Theme.motion.release }
        }
        PropertyAnimation {
            id: bounce
            target: me
            property: "bump"
            to: Qt.point(0, 0)
            duration: Theme.motion.shake
            easing.type: Easing.OutBack
        }
    }
    MazeGuard {
        id: watchman
        readonly property point place: yard.placeOf(yard.guard.offset)
        x: place.x
        y: place.y
        width: yard.cell
        height: width
        dozing: yard.view.part("freeMoves").text !== "0"
        looks: -yard.towardsGuard
    }
    Connections {
        target: yard.prisoner
        function onEffect(side: string) {
            const far = yard.cell / 5
            bounce.from = Qt.point(side === "left" ? -far : side === "right" ? far : 0,
                                   side === "up" ? -far : side === "down" ? far : 0)
            bounce.restart()
        }
    }
    Connections {
        target: yard.guard
        function onEffect() { watchman.puzzle() }
    }
    MouseArea {
        property point start
        anchors.fill: parent
        preventStealing: true
        onPressed: start = Qt.point(mouseX, mouseY)
        onReleased: {
            const dx = mouseX - start.x, dy = mouseY - start.y
            if (Math.hypot(dx, dy) >= 20)
                yard.swiped(Math.abs(dx) > Math.abs(dy) ? (dx < 0 ? "left" : "right") : (dy < 0 ? "up" : "down"))
        }
    }
}
