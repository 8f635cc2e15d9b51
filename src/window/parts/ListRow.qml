import QtQuick
import Life.Theme

// One entry of a menu: a picture, a title, a line about it, and at the end a price, a lock or an arrow.
Pressable {
    id: row

    property string icon
    property Accent accent: Theme.plum
    property string title
    property string detail
    property string tag             // a hint in gold beside the title
    property string price
    property bool locked: false     // stays visible; `detail` tells why
    property bool arrow: false
    property bool toggled: false    // a switch at the end, which shows `on`
    property bool on: false
    property bool divider: false    // a line above, for every row but the first
    property real progress: -1      // from 0 to 1; less than 0 hides it
    property alias face: actor.data // stands in place of the icon, in a circle

    label: title + (tag === "" ? "" : ", " + tag) + (detail === "" ? "" : ", " + detail) + (price === "" ? "" : ", " + price)
    ringRadius: 16
    implicitWidth: 366
    implicitHeight: Math.max(progress >= 0 ? 84 : 72, words.implicitHeight + 24)

    Rectangle {
        visible: row.divider
        x: 72
        width: parent.width - 84
        height: 1
        color: Theme.rule
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 4
        radius: 16
        color: Theme.inset
        opacity: row.sink
    }
    IconTile {
        visible: actor.children.length === 0
        x: 12
        y: 12
        icon: row.icon
        accent: row.accent
        off: row.locked
    }
    Avatar {
        id: circle
        visible: actor.children.length > 0
        x: 11
        y: 11
        accent: row.accent
        Item {
            id: actor
            anchors.fill: parent
        }
    }
    Column {
        id: words
        x: 72
        y: Math.max(12, (72 - heading.height - about.height) / 2)
        width: row.width - x - end.width - 22
        Flow {
            id: heading
            width: parent.width
            spacing: 8
            Sans {
                width: Math.min(Math.ceil(implicitWidth), words.width)
                text: row.title
                size: Theme.type.rowTitle
                strong: true
                color: row.locked ? Theme.inkMute : Theme.ink
                maximumLineCount: 2
                elide: Text.ElideRight
                Accessible.ignored: true
            }
            Pill {
                visible: row.tag !== ""
                text: row.tag
                gold: true
                size: Theme.type.smallest
                height: size * 1.7
                maximumWidth: words.width
            }
        }
        Sans {
            id: about
            width: parent.width
            visible: row.detail !== ""
            height: visible ? implicitHeight : 0
            text: row.detail
            size: Theme.type.detail
            color: Theme.inkSoft
            maximumLineCount: 2
            elide: Text.ElideRight
            Accessible.ignored: true
        }
        Item {
            visible: row.progress >= 0
            width: row.width - 72 - 14
            height: percent.implicitHeight + 2
            Bar {
                width: parent.width - 50
                value: Math.max(0, row.progress)
                fill: row.accent.base
                anchors.verticalCenter: percent.verticalCenter
                Accessible.ignored: true
            }
            Sans {
                id: percent
                anchors.right: parent.right
                anchors.bottom: parent.bottom
                text: Math.round(row.progress * 100) + "%"
                size: Theme.type.tileLabel
                strong: true
                color: row.accent.text
                Accessible.ignored: true
            }
        }
    }
    Row {
        id: end
        anchors.right: parent.right
        anchors.rightMargin: 12
        y: (72 - height) / 2
        spacing: 6
        Pill {
            visible: row.price !== "" && !row.locked
            text: row.price
            maximumWidth: row.width * .34
        }
        Toggle {
            visible: row.toggled
            width: 56
            label: row.title
            on: row.on
            onToggled: row.clicked()
        }
        Icon {
            visible: row.locked && !row.toggled
            name: "🔒"
            size: 18
            opacity: .6
        }
        Icon {
            visible: row.arrow && !row.locked
            name: "next"
            size: 16
            color: Theme.inkMute
            anchors.verticalCenter: parent.verticalCenter
        }
    }
}
