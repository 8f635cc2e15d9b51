pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// A bar for a wait: stripes run along it, also while it stands still.
Bar {
    id: bar

    readonly property real stripe: 20

    Item {
        x: bar.radius
        width: bar.width * bar.shown - 2 * bar.radius
        height: bar.height
        visible: width > 0
        clip: true

        Row {
            x: -bar.stripe
            Repeater {
                model: Math.max(0, Math.ceil(bar.width / bar.stripe)) + 1
                Item {
                    width: bar.stripe
                    height: bar.height
                    Rectangle {
                        anchors.centerIn: parent
                        width: 7
                        height: 2 * parent.height
                        rotation: 24
                        color: Qt.alpha("white", .35)
                    }
                }
            }
            NumberAnimation on x {
                running: bar.visible && !Theme.reducedMotion
                loops: Animation.Infinite
                from: -bar.stripe
                to: 0
                duration: 1000
            }
        }
    }
}
