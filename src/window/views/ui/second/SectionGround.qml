import QtQuick
import QtQuick.Shapes
import Life.Bridge
import Life.Theme

// Faint dots on the colour of a section of the menus. It lies below the screen that it belongs to.
Rectangle {
    id: ground

    required property ElementNode view
    readonly property Accent accent: Theme.accent(view.part("background").color)
    readonly property int gap: 28

    z: -1
    anchors.fill: parent
    color: Qt.tint(Theme.paper, Qt.alpha(accent.base, Theme.dark ? .1 : .13))
    clip: true

    Shape {
        ShapePath { // lines of round dashes without a length
            strokeColor: Qt.alpha(ground.accent.base, .22)
            strokeWidth: 4
            strokeStyle: ShapePath.DashLine
            dashPattern: [.01, ground.gap / 4 - .01]
            capStyle: ShapePath.RoundCap
            fillColor: "transparent"
            PathSvg {
                path: Array.from({length: Math.ceil(2 * ground.height / ground.gap)}, (_, row) => `M ${6 + row % 2 * ground.gap / 2} ${row * ground.gap / 2} H ${ground.width}`).join(" ")
            }
        }
    }
}
