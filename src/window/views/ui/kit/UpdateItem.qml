import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: item

    required property ElementNode view

    implicitHeight: Math.max(44, words.implicitHeight)
    IconTile {
        id: tile
        icon: item.view.part("image").icon
        accent: Theme.plum
        anchors.verticalCenter: parent.verticalCenter
    }
    Sans {
        id: words
        x: tile.width + 12
        width: parent.width - x
        anchors.verticalCenter: parent.verticalCenter
        text: item.view.part("label").text
    }
}
