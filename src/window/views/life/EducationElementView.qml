import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: row

    required property ElementNode view

    implicitWidth: 340
    implicitHeight: Math.max(60, title.implicitHeight + 16)
    IconTile {
        id: tile
        anchors.verticalCenter: parent.verticalCenter
        icon: row.view.part("icon").icon
        color: Theme.slot("EducationInfo", Theme.sky.soft)
    }
    Sans {
        id: title
        x: tile.width + 12
        width: parent.width - x - mark.width - 8
        anchors.verticalCenter: parent.verticalCenter
        text: row.view.part("title").text
        strong: true
    }
    Icon {
        id: mark
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        name: row.view.part("done").active ? "🎓" : "📖"
        size: 22
    }
}
