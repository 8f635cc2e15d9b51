import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: point

    required property ElementNode view

    Avatar {
        anchors.centerIn: parent
        width: 46
        height: 46
        accent: Theme.leaf
        border.width: 3
        border.color: Theme.leaf.base
        PersonFace { anchors.fill: parent; part: point.view.part("face"); round: true }
    }
}
