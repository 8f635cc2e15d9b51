import QtQuick
import Life.Theme

// A few words on a soft round ground: a price, an age, a hint.
Rectangle {
    id: pill

    property string text
    property string icon
    property Accent accent: Theme.leaf
    property bool gold: false
    property real size: Theme.type.detail
    property real maximumWidth: 1000

    implicitWidth: Math.min(maximumWidth, words.implicitWidth + (icon === "" ? 0 : picture.width + 4) + size * 1.4)
    implicitHeight: size * 2
    radius: height / 2
    color: gold ? Theme.sun : accent.soft

    Row {
        anchors.centerIn: parent
        spacing: 4
        Icon {
            id: picture
            visible: pill.icon !== ""
            name: pill.icon
            size: pill.size * 1.1
            color: words.color
            anchors.verticalCenter: parent.verticalCenter
        }
        Sans {
            id: words
            width: Math.min(Math.ceil(implicitWidth), pill.width - pill.size * .8 - (pill.icon === "" ? 0 : picture.width + 4))
            text: pill.text
            size: pill.size
            strong: true
            color: pill.gold ? Theme.sunInk : pill.accent.text
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            anchors.verticalCenter: parent.verticalCenter
        }
    }
}
