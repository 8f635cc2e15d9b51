import QtQuick
import Life.Theme

// What it costs in all.
Rectangle {
    id: line

    property string label: "Total"
    property string value
    property Accent accent: Theme.leaf

    implicitWidth: 326
    implicitHeight: Math.max(46, number.implicitHeight + 14)
    radius: 16
    color: accent.soft
    Sans {
        x: 14
        width: parent.width - number.width - 36
        anchors.verticalCenter: parent.verticalCenter
        text: line.label
        strong: true
        color: line.accent.text
        elide: Text.ElideRight
        maximumLineCount: 2
    }
    Sans {
        id: number
        anchors.right: parent.right
        anchors.rightMargin: 14
        anchors.verticalCenter: parent.verticalCenter
        text: line.value
        size: Theme.type.text * 1.25
        strong: true
        color: line.accent.text
        wrapMode: Text.NoWrap
    }
}
