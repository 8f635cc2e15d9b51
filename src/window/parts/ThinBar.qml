import QtQuick
import Life.Keys
import Life.Theme

// Shows that there is more and how much; the pointer can hold it, and the keys for pages move it.
Item {
    id: bar

    required property Flickable flick
    readonly property real range: flick.contentHeight + flick.topMargin + flick.bottomMargin - flick.height
    readonly property real start: flick.originY - flick.topMargin

    signal moved()

    function scrollTo(place: real) {
        moved()
        flick.cancelFlick()
        flick.contentY = start + Math.max(0, Math.min(range, place))
    }

    parent: flick
    visible: range > 1
    x: flick.width - width
    y: 4
    width: 12
    height: flick.height - 8
    Accessible.ignored: true

    Rectangle {
        x: thumb.x
        width: thumb.width
        height: parent.height
        radius: thumb.radius
        color: Theme.slot("ScrollBarBg", "transparent")
    }
    Rectangle {
        id: thumb
        x: parent.width - width - 3
        y: (parent.height - height) * Math.max(0, Math.min(1, (bar.flick.contentY - bar.start) / Math.max(1, bar.range)))
        width: area.containsMouse || area.pressed ? 7 : 4
        height: Math.max(28, parent.height * bar.flick.height / Math.max(1, bar.flick.height + bar.range))
        radius: width / 2
        color: Theme.inkMute
        opacity: area.containsMouse || bar.flick.moving ? .9 : .5
    }
    MouseArea {
        id: area
        anchors.fill: parent
        hoverEnabled: true
        preventStealing: true
        function follow() {
            bar.scrollTo(bar.range * (mouseY - thumb.height / 2) / Math.max(1, height - thumb.height))
        }
        onPressed: follow()
        onPositionChanged: if (pressed) follow()
    }
    Hotkey {
        keys: [Qt.Key_PageUp, Qt.Key_PageDown, Qt.Key_Home, Qt.Key_End]
        repeats: true
        onPressed: key => {
            const page = Math.max(bar.flick.height / 2, bar.flick.height - 110) * (key === Qt.Key_PageUp ? -1 : 1)
            bar.scrollTo(key === Qt.Key_Home ? 0 : key === Qt.Key_End ? bar.range : bar.flick.contentY - bar.start + page)
        }
    }
}
