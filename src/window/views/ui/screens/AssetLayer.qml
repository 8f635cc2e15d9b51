import QtQuick
import Life.Bridge
import Life.Parts

// One picture of several that lie on the tile of a belonging.
Item {
    id: layer

    required property ElementNode view
    readonly property ElementNode image: view.part("image")

    x: 12
    y: 12
    width: 48
    height: 48
    Icon {
        anchors.centerIn: parent
        name: layer.image.icon
        size: 27
        color: layer.image.color === "" ? "#34264B" : layer.image.color
    }
}
