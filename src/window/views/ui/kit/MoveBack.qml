import QtQuick
import Life.Bridge
import Life.Keys

Item {
    id: ways

    required property ElementNode view
    readonly property ElementNode swipe: view.part("swipe")

    EscapeKey {
        enabled: ways.view.part("key").interactable
        onPressed: ways.view.part("key").press()
    }
    Item { // where a swipe begins: the margin, because taps do not reach what lies below it
        width: 12
        height: parent.height
        DragHandler {
            target: null
            onActiveChanged: {
                const share = (place) => Qt.point(place.x / ways.width, place.y / ways.height)
                const from = share(centroid.scenePressPosition), to = share(centroid.scenePosition)
                if (active)
                    ways.swipe.dragBegan(from.x, from.y)
                else
                    ways.swipe.dragEnded(to.x, to.y)
            }
        }
    }
}
