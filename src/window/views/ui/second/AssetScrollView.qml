pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys

// Pages of things side by side, moved by a drag, the wheel or the arrow keys.
Item {
    id: pages

    required property ElementNode view
    readonly property ElementNode content: view.part("content")
    readonly property ElementNode touch: view.part("touch")

    function turn(forward: bool) {
        view.part(forward ? "next" : "previous").press()
    }

    implicitWidth: 390
    implicitHeight: row.height + (dots.visible ? 26 : 4)
    clip: true

    Row {
        id: row
        x: pages.content.offset.x * pages.width

        Repeater {
            id: all
            model: pages.content.rows
            ViewHost { width: pages.width }
        }
    }
    Row {
        id: dots
        visible: all.count > 1
        anchors.horizontalCenter: parent.horizontalCenter
        y: row.height + 6
        spacing: 8

        Repeater {
            model: pages.view.part("dots").rows
            ViewHost {}
        }
    }
    DragHandler {
        target: null
        enabled: all.count > 1
        yAxis.enabled: false

        property point at

        onActiveChanged: {
            if (active)
                pages.touch.dragBegan(centroid.pressPosition.x / pages.width, 0)
            else
                pages.touch.dragEnded(at.x / pages.width, 0)
        }
        onCentroidChanged: {
            if (!active)
                return
            at = centroid.position
            pages.touch.dragged(at.x / pages.width, 0)
        }
    }
    WheelHandler {
        enabled: all.count > 1
        onWheel: event => {
            if (!pause.running)
                pages.turn(event.angleDelta.x + event.angleDelta.y < 0)
            pause.restart()
        }
    }
    Timer { // one turn of the wheel is one page
        id: pause
        interval: 120
    }
    Hotkey {
        enabled: all.count > 1
        keys: [Qt.Key_Left, Qt.Key_Right]
        onPressed: key => pages.turn(key === Qt.Key_Right)
    }
}
