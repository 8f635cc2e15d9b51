import QtQuick
import Life.Theme

// One of the four doors of the main screen.
Pressable {
    id: door

    property string icon
    property string text
    property Accent accent: Theme.sky
    property bool badge: false
    property real letters: Theme.type.tileLabel

    label: text
    ringRadius: 16
    implicitWidth: 92
    implicitHeight: 70 // in less, the picture gives way

    IconTile {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 2 * door.sink
        width: 64
        height: door.height - 24
        icon: door.icon
        size: Math.min(27, height - 9)
        accent: door.accent
        off: !door.enabled
        Rectangle {
            visible: door.badge
            x: parent.width - 12
            y: -4
            width: 16
            height: 16
            radius: 8
            color: Theme.coral.base
            border.width: 2
            border.color: Theme.card
        }
    }
    TextMetrics {
        id: measured
        font.family: Theme.sans
        font.pixelSize: door.letters
        font.bold: true
        text: door.text
    }
    Sans {
        readonly property bool tall: measured.width > 1.2 * width // a gang's name, in two small lines
        y: door.height - (tall ? 24 : 21)
        width: parent.width
        height: tall ? 27 : 20
        text: door.text
        size: door.letters
        strong: door.enabled
        color: door.enabled ? Theme.ink : Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
        fontSizeMode: Text.Fit
        minimumPixelSize: 9
        lineHeight: tall ? .85 : 1
        wrapMode: tall ? Text.WordWrap : Text.NoWrap
        maximumLineCount: 2
        elide: Text.ElideRight
        Accessible.ignored: true
    }
}
