import QtQuick
import Life.Theme

// A row that may be wider than its place. It follows the finger and the wheel, and stands in the middle while it fits.
Flickable {
    id: scroller

    default property alias items: row.data
    readonly property real spacing: row.spacing
    readonly property real margin: 16 // it reaches over the sheet's margins, so that the next one peeps in
    readonly property real room: width - 2 * margin

    property Item wanted

    onContentWidthChanged: reveal(wanted)

    function reveal(item: Item) {
        wanted = item
        if (item && !moving)
            contentX = Math.max(0, Math.min(contentWidth - width, row.x + item.x + item.width / 2 - width / 2))
    }

    height: row.height + 8
    contentWidth: Math.max(width, row.width + 2 * margin)
    flickableDirection: Flickable.HorizontalFlick
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    WheelHandler {
        onWheel: event => scroller.contentX = Math.max(0, Math.min(scroller.contentWidth - scroller.width,
                                                                   scroller.contentX - event.angleDelta.x - event.angleDelta.y))
    }

    Behavior on contentX {
        enabled: !scroller.moving
        NumberAnimation { duration: Theme.motion.screen; easing.type: Easing.OutCubic }
    }
    Row {
        id: row
        parent: scroller.contentItem
        x: (scroller.contentWidth - width) / 2
        y: 4
        spacing: 6
    }
}
