import QtQuick
import Life.Theme

// A name and its value; side by side where they fit, one above the other where they don't.
Item {
    id: line

    property string label
    property string value
    property bool divider: false
    property color valueColor: Theme.ink
    readonly property bool tight: name.implicitWidth + number.implicitWidth + 16 > width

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
        width: Math.min(Math.ceil(implicitWidth), parent.width)
        text: line.label
        size: Theme.type.number
        color: Theme.inkSoft
    }
    Sans {
        id: number
        anchors.right: parent.right
        y: line.tight ? name.y + name.height : (parent.height - height) / 2
        width: Math.min(Math.ceil(implicitWidth), parent.width)
        text: line.value
        size: Theme.type.number
        strong: true
        color: line.valueColor
        horizontalAlignment: Text.AlignRight
    }
}
