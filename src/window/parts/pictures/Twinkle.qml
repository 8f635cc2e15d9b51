pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// A few stars along the edge of something special. They twinkle for a while and then stay.
Item {
    id: twinkle

    Repeater {
        model: twinkle.visible ? [[.06, .1, 13], [.9, .04, 16], [.97, .78, 11]] : []
        Icon {
            id: star
            required property var modelData
            required property int index
            x: modelData[0] * twinkle.width - width / 2
            y: modelData[1] * twinkle.height - height / 2
            name: "⭐"
            size: modelData[2]
            SequentialAnimation on scale {
                running: !Theme.reducedMotion
                loops: 4
                PauseAnimation { duration: 200 + 230 * star.index }
                NumberAnimation { to: .3; duration: 300 }
                NumberAnimation { to: 1; duration: 400; easing.type: Easing.OutBack }
            }
        }
    }
}
