import QtQuick
import Life.Theme

// The button of popups and screens: an icon, words that wrap, and a second line such as the reason why it is locked.
// Gold means now or next: one a screen.
Pressable {
    id: button

    property string text
    property string note
    property string icon
    property Accent accent: Theme.quiet
    property bool gold: false
    property bool waiting: false            // something has to be chosen first: a press tells what
    property real size: Theme.type.text
    property real minimumHeight: 52
    readonly property bool pale: !enabled || (waiting && !gold)
    readonly property color ink: pale ? Theme.inkSoft : !gold ? Theme.ink : waiting ? Theme.sunText : Theme.sunInk

    label: note === "" ? text : text + ", " + note
    ringRadius: paper.radius
    implicitWidth: Math.max(120, line.spaceBefore + title.implicitWidth + 32)
    implicitHeight: Math.max(minimumHeight, line.implicitHeight + 20)

    WholeWords {
        id: whole
        words: button.text
        size: button.size
        room: words.room
    }
    Paper {
        id: paper
        anchors.fill: parent
        radius: button.minimumHeight > 60 ? 20 : 18
        depth: button.enabled ? 4 : 0
        sink: button.sink
        color: button.pale ? Theme.well : !button.gold ? button.accent.soft : button.waiting ? Theme.sunSoft : Theme.sun
        edge: button.pale ? Theme.edge : !button.gold ? button.accent.edge : button.waiting ? Theme.gold.edge : Theme.sunEdge

        Row {
            id: line
            readonly property real spaceBefore: button.icon === "" ? 0 : picture.width + spacing
            anchors.centerIn: parent
            spacing: 8
            Icon {
                id: picture
                visible: button.icon !== ""
                name: button.icon
                color: button.ink
                opacity: button.enabled ? 1 : .45
                anchors.verticalCenter: parent.verticalCenter
            }
            Column {
                id: words
                readonly property real room: button.width - 24 - line.spaceBefore
                anchors.verticalCenter: parent.verticalCenter
                Sans {
                    id: title
                    width: Math.min(Math.ceil(implicitWidth), words.room)
                    text: button.text
                    size: whole.letters
                    strong: true
                    color: button.ink
                    lineHeight: .98
                    maximumLineCount: Theme.textScale > 1.3 ? 6 : 3
                    elide: Text.ElideRight
                    horizontalAlignment: button.icon === "" ? Text.AlignHCenter : Text.AlignLeft
                    anchors.horizontalCenter: button.icon === "" ? parent.horizontalCenter : undefined
                    Accessible.ignored: true
                }
                Sans {
                    visible: button.note !== ""
                    width: Math.min(Math.ceil(implicitWidth), words.room)
                    text: button.note
                    maximumLineCount: 2
                    elide: Text.ElideRight
                    size: Theme.type.smallest
                    color: button.ink
                    opacity: .85
                    horizontalAlignment: title.horizontalAlignment
                    anchors.horizontalCenter: button.icon === "" ? parent.horizontalCenter : undefined
                    Accessible.ignored: true
                }
            }
        }
    }
}
