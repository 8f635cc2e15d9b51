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
    Item { // where a swipe begins: below all screens, so that a tap is theirs
        parent: ways.Window.contentItem
        z: -1
        width: ways.width * .08
        height: ways.height
        DragHandler {
            target: null
            yAxis.enabled: false
            grabPermissions: PointerHandler.CanTakeOverFromAnything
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
