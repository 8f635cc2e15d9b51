pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The rows of a list below whatever stands above them. Only rows in and around the visible part are there; each keeps
// its height when it goes, so that a list of hundreds scrolls and comes back to its place like a short one.
Scroller {
    id: flick

    required property ElementNode list
    property string screenName                  // by which the keyboard finds its row again
    property bool tiled: false                  // rows that are tiles stand two to a line
    property real guess: 72                     // height of a row that nobody has seen yet
    property real canvas: Window.height         // the list is told in parts of it how far it is scrolled
    default property alias above: top.data

    readonly property real side: Theme.sideOf(width)
    readonly property int page: Math.floor(contentY / 160)
    readonly property real from: page * 160 - 480
    readonly property real to: page * 160 + height + 640
    property bool settled: false

    contentHeight: column.height + 24
    clip: true
    onContentHeightChanged: if (!settled) soon.restart()
    onHeightChanged: if (!settled) soon.restart()
    onContentYChanged: if (settled && canvas > 0) list.scrolled(contentY / canvas)
    onPageChanged: tellRows()

    // Goes to where the list was left, once all heights are known.
    function settle() {
        if (settled || canvas <= 0 || height <= 0 || column.height <= 0)
            return
        contentY = Math.max(0, Math.min(list.scroll * canvas, contentHeight - height))
        settled = true
        tellRows()
    }
    function tellRows() {
        const first = column.childAt(side + 20, contentY + 1) as ListPlace
        const last = column.childAt(side + 20, contentY + height - 1) as ListPlace
        list.rowsVisible(first ? first.index : 0, last ? last.index : rows.count)
    }

    Timer {
        id: soon
        interval: 0
        onTriggered: flick.settle()
    }
    Item {
        id: top
        width: flick.width
        height: childrenRect.height
    }
    Flow {
        id: column
        width: flick.width
        topPadding: top.height
        leftPadding: flick.side + (flick.tiled ? 6 : 0)
        rightPadding: leftPadding

        Repeater {
            id: rows
            model: flick.list.rows

            ListPlace {
                id: place

                readonly property bool half: flick.tiled && element !== null && element.has("tile") && element.part("tile").active

                readonly property int other: index + (x > column.leftPadding ? -1 : 1)
                readonly property ListPlace neighbour: half && other < rows.count ? rows.itemAt(other) as ListPlace : null
                property real reach

                width: Math.floor((column.width - 2 * column.leftPadding) / (half ? 2 : 1))
                overhang: flick.tiled && !half ? 6 : 0
                beside: neighbour && neighbour.width === width ? neighbour.known : 0
                guess: half ? 2.4 * flick.guess : flick.guess
                near: flick.settled ? y + Math.max(160, reach) > flick.from && y < flick.to
                                    : index * flick.guess < flick.list.scroll * flick.canvas + 1000

                Binding on reach { // later, since coming near is what gives a row its height
                    value: place.height
                    delayed: true
                }
            }
        }
    }
}
