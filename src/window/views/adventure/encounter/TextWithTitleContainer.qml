import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A row of a result. With nothing but a title it is the heading of the others.
Item {
    id: row

    required property ElementNode view
    readonly property ElementNode title: view.part("title")
    readonly property ElementNode words: view.part("text")
    readonly property string icon: view.part("icon").icon
    readonly property bool heading: icon === "" && !words.active && !title.text.includes("<")

    implicitHeight: Math.max(lines.height, icon === "" ? 0 : 28)

    Icon {
        visible: row.icon !== ""
        name: row.icon
        size: 22
    }
    Column {
        id: lines
        x: row.icon === "" ? 0 : 36
        width: parent.width - x
        anchors.verticalCenter: parent.verticalCenter
        Sans {
            visible: row.title.active
            width: parent.width
            text: Theme.inked(row.title.text)
            size: row.heading ? Theme.type.smallest : Theme.type.detail
            color: row.heading ? Theme.inkSoft : Theme.ink
            strong: true
        }
        Sans {
            visible: row.words.active
            width: parent.width
            text: Theme.inked(row.words.text)
            size: Theme.type.detail
        }
    }
}
