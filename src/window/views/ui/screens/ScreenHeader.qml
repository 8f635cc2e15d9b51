import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The stage of a list with its title. Entries without a heading of their own keep a little more distance to it.
Item {
    id: top

    required property ElementNode header
    property alias paper: stage.paper
    readonly property ElementNode icon: top.header.part("icon")

    implicitHeight: stage.height + (top.header.part("bottomLine").active ? 10 : 8)
    StageHeader {
        id: stage
        width: parent.width
        icon: top.icon.icon
        title: top.header.part("title").text
        text: top.header.part("description").text
        accent: Theme.accent(top.icon.color)
    }
}
