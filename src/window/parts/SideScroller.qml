import QtQuick
import Life.Theme

// A row that may be wider than its place. It follows the finger, the wheel and the keyboard's focus.
Flickable {
    id: scroller

    default property alias items: row.data
    property real margin: 12
    property bool centred: false // while it fits
    readonly property real spacing: row.spacing
    readonly property real room: width - 2 * margin
    readonly property Item focused: Window.activeFocusItem
    property Item wanted
    property bool placing: false

    function moveTo(place: real) { contentX = Math.max(0, Math.min(contentWidth - width, place)) }
    function reveal(item: Item) {
        wanted = item
        if (item && !moving) moveTo(item.mapToItem(contentItem, item.width / 2, 0).x - width / 2)
    }
    function place(item: Item) { // at once, while the row finds its size
        placing = true
        reveal(item)
        placing = false
    }

    height: row.height + 8
    contentWidth: Math.max(width, row.width + 2 * margin)
    flickableDirection: Flickable.HorizontalFlick
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    onWidthChanged: place(wanted)
    onContentWidthChanged: place(wanted)
    onFocusedChanged: {
        for (let item = focused; item; item = item.parent)
            if (item === row) reveal(focused)
    }

    WheelHandler { onWheel: wheel => scroller.moveTo(scroller.contentX - wheel.angleDelta.x - wheel.angleDelta.y) }
    Behavior on contentX {
        enabled: !scroller.moving && !scroller.placing
        NumberAnimation { duration: Theme.motion.screen; easing.type: Easing.OutCubic }
    }
    Row {
        id: row

        parent: scroller.contentItem
        x: scroller.centred ? (scroller.contentWidth - width) / 2 : scroller.margin
        y: 4
        spacing: 6
        onXChanged: scroller.place(scroller.wanted)
    }
}
