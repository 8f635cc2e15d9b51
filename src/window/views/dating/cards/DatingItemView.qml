import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    id: tile

    required property ElementNode view
    readonly property ElementNode thing: view.part("thing")

    implicitHeight: 104
    radius: 16
    color: Theme.inset

    Thing {
        visible: tile.thing.active
        anchors.horizontalCenter: parent.horizontalCenter
        y: 6
        width: 80
        height: 56
        layers: tile.thing.icon
        night: Theme.dark
    }
    Icon {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        name: tile.view.part("icon").icon
        size: 34
    }
    Sans {
        x: 8
        y: 62
        width: parent.width - 16
        height: 38
        text: tile.view.part("title").text
        size: Theme.type.tileLabel
        strong: true
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        lineHeight: .95
        elide: Text.ElideRight
    }
}
