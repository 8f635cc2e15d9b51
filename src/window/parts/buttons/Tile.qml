import QtQuick
import Life.Theme

// A thing to do, in a grid.
Pressable {
    id: tile

    property string icon
    property string text
    property string note            // why it is locked, or what it costs
    property Accent accent: Theme.sky
    property bool locked: false

    label: note === "" ? text : text + ", " + note
    ringRadius: 20
    implicitWidth: 115
    implicitHeight: Math.max(96, words.y + words.height + 10)

    WholeWords {
        id: whole
        words: tile.text
        size: Theme.type.tileLabel
        room: tile.width - 12
    }
    Paper {
        anchors.fill: parent
        depth: tile.locked ? 0 : 4
        color: tile.locked ? Theme.well : Theme.card
        sink: tile.sink
        IconTile {
            id: picture
            anchors.horizontalCenter: parent.horizontalCenter
            y: tile.note === "" ? 12 : 8
            width: 60
            height: tile.note === "" ? 42 : 38
            radius: 15
            icon: tile.icon
            accent: tile.accent
            off: tile.locked
        }
        Column {
            id: words
            x: 6
            y: picture.y + picture.height + (tile.note === "" ? 7 : 3)
            width: parent.width - 12
            Sans {
                width: parent.width
                text: tile.text
                size: whole.letters
                strong: true
                color: tile.locked ? Theme.inkSoft : Theme.ink
                lineHeight: 1
                horizontalAlignment: Text.AlignHCenter
                maximumLineCount: 3
                elide: Text.ElideRight
                Accessible.ignored: true
            }
            Sans {
                visible: tile.note !== ""
                width: parent.width
                text: tile.note
                size: Theme.type.smallest
                color: Theme.inkSoft
                lineHeight: 1
                horizontalAlignment: Text.AlignHCenter
                maximumLineCount: 3
                elide: Text.ElideRight
                Accessible.ignored: true
            }
        }
    }
}
