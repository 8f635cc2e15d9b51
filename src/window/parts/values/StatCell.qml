import QtQuick
import Life.Theme

// A value in a narrow cell: one of my five on the main screen, or of three on somebody's card. When it is low it shows
// it; when help is on offer, a press takes it.
Pressable {
    id: cell

    property string icon
    property string name
    property real value
    property bool lessIsBetter: false
    property color fill: Theme.levelColor(value, lessIsBetter)
    readonly property bool low: Qt.colorEqual(fill, Theme.coral.base)
    property bool offered: low
    property bool named: true       // unless something else tells its name
    property string boostText: "+ Boost"
    property real letters: Theme.type.smallest  // of the name
    property string change          // what has just happened to it: "+5"
    property Accent changeAccent: Theme.leaf
    property alias animated: bar.animated
    property real turn              // of the bar, in degrees

    label: name + " " + Math.floor(value + .001) + (offered ? ", " + boostText : "")
    ringRadius: 14
    z: activeFocus ? 1 : 0 // its ring lies over its neighbours
    implicitWidth: 70
    implicitHeight: 72

    Rectangle {
        visible: opacity > 0
        opacity: cell.low ? 1 : 0
        x: 1
        width: parent.width - 2
        height: parent.height
        radius: 14
        color: Theme.coral.soft
        Behavior on opacity {
            NumberAnimation { duration: Theme.motion.veil }
        }
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 6
        height: 22
        spacing: 2
        Icon {
            name: cell.icon
            size: 18
            anchors.verticalCenter: parent.verticalCenter
        }
        Sans {
            text: Math.floor(bar.moving * 100 + .001)
            size: Math.min(20, Theme.type.number)
            strong: true
            color: cell.low ? Theme.coral.text : Theme.ink
            anchors.verticalCenter: parent.verticalCenter
            Accessible.ignored: true
        }
        Pill {
            visible: cell.change !== ""
            height: size * 1.6
            text: cell.change
            accent: cell.changeAccent
            size: Theme.type.smallest
            anchors.verticalCenter: parent.verticalCenter
        }
    }
    Bar {
        id: bar
        anchors.horizontalCenter: parent.horizontalCenter
        y: 32
        // while it turns it draws itself in, and touches neither the number nor the name
        width: Math.min(parent.width - 16, height * (1 + 1 / Math.abs(Math.sin(cell.turn * Math.PI / 180))))
        rotation: cell.turn
        value: cell.value / 100
        fill: cell.fill
        color: cell.low ? Theme.card : Theme.slot("ProgressBarFrame", Theme.track)
        Accessible.ignored: true
    }
    Rectangle {
        visible: cell.offered
        x: 3
        y: 44 + cell.sink
        width: parent.width - 6
        height: 22
        radius: 11
        color: Theme.slot("BarBoosterBg", Theme.plum.soft)
        border.width: 1
        border.color: Theme.plum.edge
    }
    Sans {
        visible: cell.named
        x: cell.offered ? 7 : -3
        y: 45 + (cell.offered ? cell.sink : 0)
        width: parent.width - 2 * x
        height: 20
        text: (cell.offered ? "+ " : "") + cell.name
        size: cell.letters
        color: cell.offered ? Theme.plum.text : Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        fontSizeMode: Text.Fit
        minimumPixelSize: cell.offered ? 9 : 11
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        Accessible.ignored: true
    }
}
