import QtQuick
import Life.Bridge
import Life.Paint
import Life.Theme

// Faint dots on the colour of a section of the menus. It lies below the screen that it belongs to.
Rectangle {
    id: ground

    required property ElementNode view
    readonly property Accent accent: Theme.accent(view.part("background").color)
    readonly property int gap: 28

    z: -1
    anchors.fill: parent
    color: Theme.dark ? Qt.tint(Theme.paper, Qt.alpha(accent.base, .1)) : Qt.tint(accent.soft, Qt.alpha(Theme.card, .25))
    clip: true

    Cutout { // strokes without a length, with round ends
        anchors.fill: parent
        boxWidth: width
        boxHeight: height
        fill: "transparent"
        stroke: Qt.alpha(ground.accent.base, .16)
        strokeWidth: 4
        d: {
            let dots = ""
            for (let row = 0; row * ground.gap / 2 < height; ++row)
                for (let x = 6 + row % 2 * ground.gap / 2; x < width; x += ground.gap)
                    dots += `M${x} ${row * ground.gap / 2} H${x + .1} `
            return dots
        }
    }
}
