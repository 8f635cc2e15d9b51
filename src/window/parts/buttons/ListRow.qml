import QtQuick
import Life.Theme

// One entry of a menu: a picture, a title, a line about it, and at the end a price, a lock or an arrow.
Pressable {
    id: row

    property string icon
    property bool fullIcon: false   // it fills its tile
    property Accent accent: Theme.plum
    property string title
    property string detail
    property string tag             // a hint in gold beside the title
    property string price
    property string per             // below the price: "a year"
    property bool locked: false     // stays visible; `detail` tells why
    property bool arrow: false
    property bool toggled: false    // a switch at the end, which shows `on`
    property bool on: false
    property bool divider: false    // a line above, for every row but the first
    property real progress: -1      // from 0 to 1; less than 0 hides it
    property string progressTitle
    property Accent level: accent   // of the progress; coral is an alarm
    property alias face: actor.data // stands in place of the icon, in a circle
    property alias picture: frame.data // or something wider, as it is
    readonly property real lead: frame.children.length > 0 ? frame.childrenRect.width + 22 : 72
    readonly property real band: Math.max(72, frame.childrenRect.height + 20) // what stands side by side is centred in it

    label: title + (tag === "" ? "" : ", " + tag) + (detail === "" ? "" : ", " + detail) + (price === "" ? "" : ", " + price + " " + per)
    ringRadius: 16
    ringMargin: 3
    implicitWidth: 366
    implicitHeight: Math.max(progress >= 0 ? 84 : band, words.implicitHeight + 24)

    Rectangle {
        visible: row.divider
        x: row.lead
        width: parent.width - x - 12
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
        visible: actor.children.length === 0 && frame.children.length === 0
        x: 12
        y: 12
        icon: row.icon
        size: row.fullIcon ? 34 : 27
        accent: row.accent
        off: row.locked
    }
    Avatar {
        visible: actor.children.length > 0
        x: 11
        y: 11
        accent: row.accent
        Item {
            id: actor
            anchors.fill: parent
        }
    }
    Item {
        id: frame
        x: 10
        y: 10
    }
    WholeWords {
        id: whole
        words: row.title
        size: Theme.type.rowTitle
        room: words.width
        font.bold: !row.locked
    }
    Column {
        id: words
        x: row.lead
        y: Math.max(12, (row.band - heading.height - about.height) / 2)
        width: row.width - x - end.width - 22
        Flow {
            id: heading
            width: parent.width
            spacing: 8
            Sans {
                width: Math.min(Math.ceil(implicitWidth), words.width)
                text: row.title
                size: whole.letters
                strong: !row.locked
                color: row.locked ? Theme.inkSoft : Theme.ink
                maximumLineCount: Theme.textScale > 1.3 ? 4 : 3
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
            height: row.detail !== "" ? implicitHeight : 0
            text: row.detail
            size: Theme.type.detail
            color: Theme.inkSoft
            maximumLineCount: Theme.textScale > 1.3 ? 7 : 4
            elide: Text.ElideRight
            Accessible.ignored: true
        }
        Item {
            visible: row.progress >= 0
            width: row.width - 72 - 14
            height: percent.implicitHeight + 2
            Sans {
                id: barName
                width: Math.min(Math.ceil(implicitWidth), parent.width * .5)
                text: row.progressTitle
                size: Theme.type.tileLabel
                color: Theme.inkSoft
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                anchors.bottom: parent.bottom
                Accessible.ignored: true
            }
            Bar {
                x: row.progressTitle === "" ? 0 : barName.width + 8
                width: parent.width - x - Math.max(50, percent.width + 8)
                value: Math.max(0, row.progress)
                fill: row.level.base
                color: row.level === Theme.coral ? Theme.coral.soft : Theme.track
                anchors.verticalCenter: percent.verticalCenter
                Accessible.ignored: true
            }
            Sans {
                id: percent
                anchors.right: parent.right
                anchors.bottom: parent.bottom
                text: (row.level === Theme.coral ? "⚠️ " : "") + Math.floor(row.progress * 100 + .001) + Theme.percentMark
                size: Theme.type.tileLabel
                strong: true
                color: row.level.text
                Accessible.ignored: true
            }
        }
    }
    Row {
        id: end
        anchors.right: parent.right
        anchors.rightMargin: 12
        y: (row.band - height) / 2
        spacing: 6
        Column {
            visible: row.price !== "" && (!row.locked || row.per !== "")
            Pill {
                anchors.horizontalCenter: parent.horizontalCenter
                text: row.price
                icon: row.locked ? "🔒" : ""
                accent: row.locked ? Theme.quiet : Theme.leaf
                size: Math.min(Theme.type.detail, 16) // more would leave no room for the digits
                maximumWidth: row.width * .34
            }
            Sans {
                visible: row.per !== ""
                anchors.horizontalCenter: parent.horizontalCenter
                text: row.per
                size: Theme.type.smallest
                color: Theme.inkSoft
                Accessible.ignored: true
            }
        }
        Toggle {
            visible: row.toggled
            width: 56
            label: row.title
            activeFocusOnTab: false // the row is the switch
            on: row.on
            onToggled: row.clicked()
        }
        Icon {
            visible: row.locked && !row.toggled && row.per === ""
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
