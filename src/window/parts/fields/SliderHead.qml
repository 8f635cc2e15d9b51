import QtQuick
import Life.Theme

// What a slider is for, and how much that is now. The slider itself is what gets read aloud.
Item {
    id: head

    property string label
    property string text

    height: Math.max(name.implicitHeight, amount.implicitHeight)
    Sans {
        id: name
        width: parent.width - amount.width - 10
        text: head.label
        size: Theme.type.detail
        strong: true
        color: Theme.inkSoft
        maximumLineCount: 2
        elide: Text.ElideRight
        anchors.bottom: parent.bottom
        Accessible.ignored: true
    }
    Sans {
        id: amount
        anchors.right: parent.right
        anchors.bottom: parent.bottom
        text: head.text
        strong: true
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
}
