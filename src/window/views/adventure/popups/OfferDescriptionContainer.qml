import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Row {
    id: line

    required property ElementNode view

    spacing: 10

    IconTile { id: tile; visible: icon !== ""; icon: line.view.part("icon").icon; accent: Theme.gold }
    Column {
        width: line.width - (tile.visible ? tile.width + 10 : 0)
        Sans { width: parent.width; text: line.view.part("title").text; strong: tile.visible }
        Sans { visible: text !== ""; width: parent.width; text: line.view.part("description").text; size: Theme.type.detail; color: Theme.inkSoft }
    }
}
