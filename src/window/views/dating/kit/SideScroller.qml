pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// Rows side by side that may be more than fit. The wheel moves them, and so does the keyboard's focus.
Flickable {
    id: strip

    required property ElementNode rows
    readonly property Item focused: Window.activeFocusItem

    contentWidth: line.width + 24
    flickableDirection: Flickable.HorizontalFlick
    clip: true
    onFocusedChanged: {
        for (let item = focused; item; item = item.parent)
            if (item.parent === line)
                moveTo(item.x + item.width / 2 - width / 2)
    }

    function moveTo(place: real) {
        contentX = Math.max(0, Math.min(contentWidth - width, place))
    }

    WheelHandler { onWheel: wheel => strip.moveTo(strip.contentX - wheel.angleDelta.y - wheel.angleDelta.x) }
    Row {
        id: line

        x: 12
        y: 5
        spacing: 6

        Repeater {
            model: strip.rows.rows

            ViewHost {}
        }
    }
}
