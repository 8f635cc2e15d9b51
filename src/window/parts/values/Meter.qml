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
    property alias dyeing: bar.dyeing
    property color fill: Theme.levelColor(value, lessIsBetter)
    property color track: Theme.slot("ProgressBarFrame", Theme.track)
    property string change          // what has just happened to it: "+5"
    property Accent changeAccent: Theme.leaf
    property real room: 0           // that the bar leaves at its end
    property real foot: 0           // and below it
    readonly property bool alarming: Qt.colorEqual(fill, Theme.coral.base)
    property string text: whole(bar.moving * 100).toString()

    implicitWidth: 160
    implicitHeight: Math.max(name.implicitHeight, 22) + 16 + foot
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
        x: picture.visible ? 23 : 0
        width: parent.width - x - number.width - 6 - (news.visible ? news.width + 4 : 0)
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.type.smallest
        text: meter.label
        size: Theme.type.detail
        elide: Text.ElideRight
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Pill {
        id: news
        visible: meter.change !== ""
        anchors.right: number.left
        anchors.rightMargin: 4
        anchors.verticalCenter: number.verticalCenter
        width: implicitWidth - 4
        height: size * 1.6
        text: meter.change
        accent: meter.changeAccent
        size: Theme.type.tileLabel
    }
    Sans {
        id: number
        anchors.right: parent.right
        anchors.baseline: name.baseline
        text: meter.text
        size: Theme.type.number
        strong: true
        color: meter.alarming ? Theme.coral.text : Theme.ink
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Bar {
        id: bar
        anchors.bottom: parent.bottom
        anchors.bottomMargin: meter.foot
        width: parent.width - meter.room
        height: 10
        value: meter.value / 100
        fill: meter.fill
        color: meter.alarming ? Theme.coral.soft : meter.track
        Accessible.ignored: true
    }
}
