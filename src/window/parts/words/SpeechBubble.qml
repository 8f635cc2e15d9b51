import QtQuick
import Life.Paint
import Life.Theme

// What somebody says. The tail points to the left, to the right for what I say, or down to who stands below.
Item {
    id: bubble

    property string text
    property bool mine: false
    property bool tail: true
    property bool above: false
    property color edge: Theme.airEdge
    property real maximumWidth: 240
    property alias lineHeight: words.lineHeight

    implicitWidth: Math.min(maximumWidth, Math.ceil(words.implicitWidth) + 30)
    implicitHeight: words.implicitHeight + 26

    Paper {
        anchors.fill: parent
        edge: bubble.edge
        color: bubble.mine ? Theme.plum.soft : Theme.card
    }
    Cutout {
        visible: bubble.tail && !bubble.above
        x: bubble.mine ? parent.width - 4 : -16
        y: Math.min(48, parent.height - 40)
        width: 20
        height: 24
        boxWidth: 20
        boxHeight: 24
        fill: bubble.mine ? Theme.plum.soft : Theme.card
        d: bubble.mine ? "M2 2 C8 10 14 14 20 15 C12 22 2 22 0 16 Z" : "M18 2 C12 10 6 14 0 15 C8 22 18 22 20 16 Z"
    }
    Cutout {
        visible: bubble.tail && bubble.above
        x: parent.width / 2 - 12
        y: parent.height - 2
        width: 24
        height: 18
        boxWidth: 24
        boxHeight: 18
        fill: Theme.card
        d: "M0 0 C5 8 6 13 4 18 C14 15 21 9 24 0 Z"
    }
    WholeWords {
        id: whole
        words: bubble.text
        size: Theme.type.speech
        room: Math.min(bubble.width, bubble.maximumWidth) - 30
        font.family: Theme.serif
        font.bold: false
    }
    Serif {
        id: words
        x: 15
        y: 12
        width: parent.width - 30
        text: bubble.text
        size: whole.letters
    }
}
