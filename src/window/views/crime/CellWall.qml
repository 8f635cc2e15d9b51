pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// A wall before the whole sky, which shows only through one barred window.
Item {
    id: wall

    property rect opening
    readonly property color stone: Theme.dark ? "#37334F" : "#D9D3CB"
    readonly property color joint: Theme.dark ? "#2E2A45" : "#CDC6BD"
    readonly property color iron: Theme.dark ? "#15112A" : "#5C5568"

    component Masonry: Rectangle {
        id: piece
        color: wall.stone
        clip: true
        Repeater {
            model: Math.ceil(wall.height / 30)
            Row {
                required property int index
                x: -piece.x - index % 2 * 34
                y: index * 30 - piece.y
                Repeater {
                    model: piece.visible ? Math.ceil(wall.width / 68) + 1 : 0
                    Rectangle {
                        width: 68
                        height: 30
                        radius: 4
                        color: "transparent"
                        border.color: wall.joint
                    }
                }
            }
        }
    }
    Masonry { width: wall.opening.x; height: wall.height }
    Masonry { x: wall.opening.right; width: wall.width - x; height: wall.height }
    Masonry { x: wall.opening.x; width: wall.opening.width; height: wall.opening.y }
    Masonry { x: wall.opening.x; y: wall.opening.bottom; width: wall.opening.width; height: wall.height - y }

    Rectangle {
        x: wall.opening.x - 4
        y: wall.opening.y - 4
        width: wall.opening.width + 8
        height: wall.opening.height + 8
        radius: 9
        color: "transparent"
        border.width: 5
        border.color: wall.iron
        Repeater {
            model: 4
            Rectangle {
                required property int index
                x: (index + 1) * (wall.opening.width + 8) / 5 - 2
                width: 4
                height: wall.opening.height + 8
                color: wall.iron
            }
        }
    }
}
