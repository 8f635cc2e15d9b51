import QtQuick
import Life.Theme

// A name and its value; side by side where they fit, one above the other where they don't.
Item {
    id: line

    property string label
    property string value
    property string icon            // before the value
    property string endIcon         // behind it
    property real valueRoom: 0      // makes values of several lines equally wide
    property bool divider: false
    property color valueColor: Theme.ink
    readonly property real signs: (sign.visible ? sign.width + 4 : 0) + (endSign.visible ? endSign.width + 4 : 0)
    readonly property bool tight: value !== "" && name.implicitWidth + number.implicitWidth + signs + 16 > width

    width: parent ? parent.width : implicitWidth
    implicitWidth: 298
    implicitHeight: Math.max(42, (tight ? name.height + number.height : Math.max(name.height, number.height)) + 18)

    Rectangle {
        visible: line.divider
        width: parent.width
        height: 1
        color: Theme.rule
    }
    Sans {
        id: name
        y: line.tight ? 9 : (parent.height - height) / 2
        width: parent.width
        text: line.label
        size: Theme.type.number
        color: Theme.inkSoft
    }
    Sans {
        id: number
        anchors.right: parent.right
        anchors.rightMargin: endSign.visible ? endSign.width + 4 : 0
        y: line.tight ? name.y + name.height : (parent.height - height) / 2
        width: Math.min(Math.ceil(Math.max(implicitWidth, line.tight ? 0 : line.valueRoom)), parent.width - line.signs)
        text: line.value
        size: Theme.type.number
        strong: true
        color: line.valueColor
        horizontalAlignment: Text.AlignRight
    }
    Icon {
        id: sign
        visible: line.icon !== ""
        anchors.right: number.left
        anchors.rightMargin: 4
        anchors.verticalCenter: number.verticalCenter
        name: line.icon
        size: Theme.type.number * 1.25
    }
    Icon {
        id: endSign
        visible: line.endIcon !== ""
        anchors.right: parent.right
        anchors.verticalCenter: number.verticalCenter
        name: line.endIcon
        color: line.valueColor
        size: Theme.type.number * 1.25
    }
}
