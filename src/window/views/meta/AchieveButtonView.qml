import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property bool locked: view.part("lock").active

    Item { // the keys walk over them all, to read what each is for
        readonly property string label: sheet.button.text + ", " + sheet.view.part("description").text

        width: parent.width
        height: Math.max(78, words.height + 22)
        opacity: sheet.button.alpha
        activeFocusOnTab: true
        Accessible.role: Accessible.ListItem
        Accessible.name: label
        Accessible.focusable: true

        FocusRing {
            anchors.margins: 3
            radius: 16
        }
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
