import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// A face in a list, with a green dot while its owner is online.
Item {
    id: place

    required property ElementNode part
    property ElementNode online
    property real size: 52

    implicitWidth: size
    implicitHeight: size

    Avatar {
        anchors.fill: parent
        accent: Theme.rose

        PersonFace { anchors.fill: parent; part: place.part; round: true; opacity: place.part.alpha }
    }
    Rectangle {
        visible: place.online ? place.online.part("on").active : false
        x: parent.width - 15
        y: x
        width: 16
        height: 16
        radius: 8
        color: Theme.leaf.base
        border.width: 2
        border.color: Theme.card
    }
}
