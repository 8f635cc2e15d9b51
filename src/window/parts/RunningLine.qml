import QtQuick
import Life.Theme

// One line in the middle of its place. One that is too long for it runs through, now and then or at a click.
Item {
    id: frame

    property alias text: line.text
    property alias size: line.size
    readonly property bool overflows: line.implicitWidth > width
    property real shift: 0

    implicitHeight: line.implicitHeight
    clip: overflows
    onVisibleChanged: if (!visible) run.complete()

    Serif {
        id: line
        x: frame.overflows ? frame.shift : (frame.width - width) / 2
        strong: true
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Timer {
        interval: 3000
        running: frame.overflows && frame.visible && !run.running && !Theme.reducedMotion
        onTriggered: run.start()
    }
    TapHandler {
        enabled: frame.overflows
        onTapped: run.start()
    }
    SequentialAnimation {
        id: run
        NumberAnimation { target: frame; property: "shift"; to: -line.width; duration: 14 * line.width; easing.type: Easing.InOutSine }
        PauseAnimation { duration: 300 }
        NumberAnimation { target: frame; property: "shift"; from: frame.width; to: 0; duration: Theme.motion.year; easing.type: Easing.OutQuad }
    }
}
