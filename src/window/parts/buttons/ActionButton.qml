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
    readonly property bool large: minimumHeight > 60
    readonly property bool upright: large && icon !== "" && width < 130    // no room for words beside the icon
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
        radius: button.large ? 20 : 18
        depth: button.enabled ? 4 : 0
        sink: button.sink
        color: button.pale ? Theme.well : !button.gold ? button.accent.soft : button.waiting ? Theme.sunSoft : Theme.sun
        edge: button.pale ? Theme.edge : !button.gold ? button.accent.edge : button.waiting ? Theme.gold.edge : Theme.sunEdge

        Item {
            id: line
            readonly property real spaceBefore: button.icon === "" ? 0 : picture.width + 8
            anchors.centerIn: parent
            implicitWidth: button.upright ? words.width : spaceBefore + words.width
            implicitHeight: button.upright ? picture.height + 2 + words.height : Math.max(button.icon === "" ? 0 : picture.height, words.height)
            Icon {
                id: picture
                visible: button.icon !== ""
                name: button.icon
                color: button.ink
                opacity: button.enabled ? 1 : .45
                x: button.upright ? (line.width - width) / 2 : 0
                y: button.upright ? 0 : (line.height - height) / 2
            }
            Column {
                id: words
                readonly property real room: button.width - (button.upright ? 16 : 24 + line.spaceBefore)
                readonly property bool centred: button.icon === "" || button.upright
                x: button.upright ? 0 : line.spaceBefore
                y: button.upright ? picture.height + 2 : (line.height - height) / 2
                Sans {
                    id: title
                    width: Math.min(Math.ceil(implicitWidth), words.room)
                    text: button.text
                    size: whole.letters
                    strong: true
                    color: button.ink
                    lineHeight: .98
                    maximumLineCount: 6
                    elide: Text.ElideRight
                    horizontalAlignment: words.centred ? Text.AlignHCenter : Text.AlignLeft
                    x: words.centred ? (words.width - width) / 2 : 0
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
                    x: words.centred ? (words.width - width) / 2 : 0
                    Accessible.ignored: true
                }
            }
        }
    }
}
