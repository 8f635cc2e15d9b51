import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property bool locked: view.part("lock").active

    Item {
        width: parent.width
        height: Math.max(78, words.height + 22)
        opacity: sheet.button.alpha
        Accessible.role: Accessible.ListItem
        Accessible.name: sheet.button.text

        Rectangle {
            visible: !sheet.first
            x: 76
            width: parent.width - 88
            height: 1
            color: Theme.rule
        }
        Rosette {
            x: 12
            anchors.verticalCenter: parent.verticalCenter
            icon: sheet.button.icon
            metal: sheet.button.color
            locked: sheet.locked
        }
        Column {
            id: words
            x: 76
            width: parent.width - x - 40
            anchors.verticalCenter: parent.verticalCenter
            Sans {
                width: parent.width
                text: sheet.button.text
                size: Theme.type.rowTitle
                strong: !sheet.locked
                color: sheet.locked ? Theme.inkSoft : Theme.ink
            }
            Sans {
                width: parent.width
                text: sheet.view.part("description").text
                size: Theme.type.detail
                color: Theme.inkSoft
            }
        }
        Icon {
            x: parent.width - width - 12
            anchors.verticalCenter: parent.verticalCenter
            name: sheet.locked ? "🔒" : "check"
            size: 18
            color: Theme.leaf.base
            opacity: sheet.locked ? .6 : 1
        }
    }
}
