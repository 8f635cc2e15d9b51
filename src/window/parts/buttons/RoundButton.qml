import QtQuick
import Life.Theme

// A round entry on the sky: back, close, menu, a gift that waits.
Pressable {
    id: button

    property string icon
    property string caption
    property real captionRoom: Infinity // to the right of the middle
    property bool badge: false
    property color color: Theme.card
    property color edge: Theme.airEdge
    property real depth: 3

    ringRadius: 22
    implicitWidth: 44
    implicitHeight: 44

    Paper {
        anchors.fill: parent
        radius: width / 2
        depth: button.depth
        color: button.color
        edge: button.edge
        sink: button.sink
        Icon {
            anchors.centerIn: parent
            name: button.icon
            size: 22
            opacity: button.enabled ? 1 : .45
        }
    }
    Rectangle {
        visible: button.badge
        x: 31
        y: -2
        width: 16
        height: 16
        radius: 8
        color: Theme.coral.base
        border.width: 2
        border.color: Theme.card
    }
    Rectangle {
        visible: button.caption !== ""
        anchors.horizontalCenter: parent.horizontalCenter
        anchors.horizontalCenterOffset: Math.min(0, button.captionRoom - width / 2)
        y: 35
        width: words.implicitWidth + 12
        height: Math.max(18, words.implicitHeight)
        radius: height / 2
        color: Theme.ink
        Sans {
            id: words
            anchors.centerIn: parent
            text: button.caption
            size: Math.min(16, Theme.type.smallest)
            strong: true
            color: Theme.paper
            wrapMode: Text.NoWrap
        }
    }
}
