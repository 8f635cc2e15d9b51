pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// The place of a row in a list. The row itself is only there while it is near; its height stays.
Item {
    id: place

    required property ElementNode element
    required property int index
    property bool near: true
    property real guess: 72
    property real known: 0

    height: element && element.active ? known > 0 ? known : guess : 0
    Loader {
        active: place.near
        sourceComponent: ViewHost {
            element: place.element
            width: place.width
            height: implicitHeight
            onImplicitHeightChanged: if (implicitHeight > 0) place.known = implicitHeight
        }
    }
}
