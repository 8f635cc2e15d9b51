pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A card that tilts with the finger, and gets its stamp.
Item {
    id: place

    required property ElementNode view
    readonly property ElementNode content: view.part("content")
    readonly property ElementNode touch: view.part("touch")
    readonly property bool front: view.part("front").active
    readonly property real canvas: width + 24

    component Stamp: Paper {
        id: stamp

        required property ElementNode part
        property Accent accent
        property string sign

        y: 28
        width: 96
        height: 96
        radius: 48
        color: accent.soft
        edge: accent.edge
        border.width: 5
        border.color: accent.base
        opacity: Math.min(1, 3 * part.alpha)
        visible: opacity > 0

        Icon { anchors.centerIn: parent; name: stamp.sign; size: 48; color: stamp.accent.base }
    }

    z: front ? 1 : 0
    enabled: front
    visible: front || !card.loading
    scale: view.scale
    transformOrigin: Item.Top
    transform: Translate {
        x: place.view.offset.x * place.canvas
        y: (place.view.scale - 1) * 220 // the next one peeps over the top
    }

    ProfileCardView {
        id: card

        readonly property real gone: Math.abs(place.content.offset.x)

        x: Theme.reducedMotion ? 0 : place.content.offset.x * place.canvas * 1.4
        width: parent.width
        height: parent.height
        view: place.view.part("card")
        rotation: Theme.reducedMotion ? 0 : place.content.rotation
        transformOrigin: Item.Bottom
        opacity: Math.min(1, (.9 - gone) * (Theme.reducedMotion ? 1.2 : 5))

        Stamp { x: 22; part: place.view.part("yes"); accent: Theme.leaf; sign: "💚"; rotation: -14 }
        Stamp { x: parent.width - 118; part: place.view.part("no"); accent: Theme.coral; sign: "close"; rotation: 14 }
    }
    DragHandler {
        property real last

        target: null
        yAxis.enabled: false
        onActiveChanged: {
            if (active) {
                place.touch.dragBegan(centroid.scenePressPosition.x / place.canvas, 0)
                last = centroid.scenePosition.x / place.canvas
            } else {
                place.touch.dragEnded(last, 0)
            }
        }
        onCentroidChanged: {
            if (active) {
                last = centroid.scenePosition.x / place.canvas
                place.touch.dragged(last, 0)
            }
        }
    }
}
