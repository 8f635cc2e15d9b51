import QtQuick
import Life.Parts
import Life.Theme

Rectangle {
    property alias text: words.text

    width: words.implicitWidth + 16
    height: words.implicitHeight + 4
    radius: height / 2
    color: Theme.ink
    Sans {
        id: words
        anchors.centerIn: parent
        size: Theme.type.smallest
        strong: true
        color: Theme.paper
        wrapMode: Text.NoWrap
    }
}
