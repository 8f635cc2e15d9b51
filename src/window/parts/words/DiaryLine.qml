import QtQuick
import Life.Theme

// Something that happened to me.
Item {
    id: line

    property string icon
    property string text
    property color color: Theme.slot("HistoryLog", Theme.ink)

    implicitWidth: 358
    implicitHeight: Math.max(28, words.implicitHeight + 4)

    Icon {
        x: -1
        width: 26
        height: words.size * 1.6
        name: line.icon
        size: 19
    }
    Serif {
        id: words
        x: line.icon === "" ? 0 : 33
        width: parent.width - x
        text: line.text
        color: line.color
    }
}
