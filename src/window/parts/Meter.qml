import QtQuick
import Life.Theme

// A value from 0 to 100 with its name and number over its bar.
Item {
    id: meter

    property string icon
    property string label
    property real value
    property bool lessIsBetter: false
    property alias animated: bar.animated
    property color fill: Theme.levelColor(value, lessIsBetter)
    property string text: whole(bar.moving * 100).toString()

    implicitWidth: 160
    implicitHeight: Math.max(name.implicitHeight, 22) + 16
    Accessible.role: Accessible.ProgressBar
    Accessible.name: label + " " + whole(value)

    // As everywhere: what is not full yet is not counted.
    function whole(percent: real): int {
        return Math.floor(percent + .001)
    }

    Icon {
        id: picture
        x: -3
        visible: meter.icon !== ""
        name: meter.icon
        size: 18
        anchors.verticalCenter: name.verticalCenter
    }
    Sans {
        id: name
        x: meter.icon === "" ? 0 : 25
        width: parent.width - x - number.width - 6
        text: meter.label
        size: Theme.type.detail
        elide: Text.ElideRight
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Sans {
        id: number
        anchors.right: parent.right
        anchors.baseline: name.baseline
        text: meter.text
        size: Theme.type.number
        strong: true
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Bar {
        id: bar
        anchors.bottom: parent.bottom
        width: parent.width
        height: 10
        value: meter.value / 100
        fill: meter.fill
        Accessible.ignored: true
    }
}
