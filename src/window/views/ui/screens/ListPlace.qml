import QtQuick
import Life.Bridge

// The place of a row in a list. The row itself is only there while it is near; its height stays.
Item {
    id: place

    required property ElementNode element
    required property int index
    property bool near: true
    property real guess: 72
    property real overhang: 0   // on both sides
    property real known: 0
    property real beside: 0     // the height of its neighbour, if two stand in a line
    readonly property Item row: loader.item as Item
    readonly property real rowHeight: row ? row.implicitHeight : 0

    height: element && element.active ? known > 0 ? Math.max(known, beside) : guess : 0
    onRowHeightChanged: if (rowHeight > 0) known = rowHeight
    onNearChanged: bring()
    Component.onCompleted: bring()

    function bring() {
        if (!near)
            loader.source = ""
        else if (!loader.item)
            loader.setSource("qrc:/qt/qml/Life/Bridge/ViewHost.qml", {element: place.element})
    }
    Loader {
        id: loader
        x: -place.overhang
        width: parent.width + 2 * place.overhang
        height: Math.max(place.rowHeight, place.beside)
    }
}
