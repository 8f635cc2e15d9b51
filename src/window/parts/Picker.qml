pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// Chooses one of several. Opens in its place and shows three rows, the others scroll. An option is {text, icon}.
Item {
    id: picker

    property string label
    property string placeholder
    property var options: []
    property int value: -1
    property bool open: false
    readonly property real rowHeight: Math.max(48, Theme.type.text * 1.4 + 16)
    readonly property var chosen: value >= 0 && value < options.length ? options[value] : null

    signal opened()
    signal picked(int index)

    implicitWidth: 326
    implicitHeight: name.height + box.height

    function toggle() {
        open = !open
        if (open)
            opened()
    }

    FieldLabel {
        id: name
        width: parent.width
        text: picker.label
    }
    Rectangle {
        id: box
        y: name.height
        width: parent.width
        height: head.height + (picker.open ? Math.min(3, picker.options.length) * picker.rowHeight + 6 : 0)
        radius: 16
        color: picker.enabled ? Theme.card : Theme.well
        border.width: 2
        border.color: picker.open ? Theme.plum.base : Theme.field
        clip: true
        Behavior on height {
            NumberAnimation { duration: Theme.motion.veil; easing.type: Easing.OutCubic }
        }

        Pressable {
            id: head
            width: parent.width
            height: Math.max(50, picker.rowHeight)
            ringRadius: 12
            label: picker.label + ": " + (picker.chosen ? picker.chosen.text : picker.placeholder)
            Accessible.role: Accessible.ComboBox
            onClicked: picker.toggle()
            Icon {
                id: picture
                visible: picker.chosen !== null && !!picker.chosen.icon
                x: 12
                name: visible ? picker.chosen.icon : ""
                size: 24
                anchors.verticalCenter: parent.verticalCenter
            }
            Sans {
                x: picture.visible ? 52 : 16
                width: parent.width - x - 44
                anchors.verticalCenter: parent.verticalCenter
                text: picker.chosen ? picker.chosen.text : picker.placeholder
                strong: picker.chosen !== null
                color: picker.chosen ? Theme.ink : Theme.inkMute
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                Accessible.ignored: true
            }
            Icon {
                anchors.right: parent.right
                anchors.rightMargin: 14
                anchors.verticalCenter: parent.verticalCenter
                name: "down"
                size: 22
                color: Theme.plum.text
                rotation: picker.open ? 180 : 0
                Behavior on rotation {
                    NumberAnimation { duration: Theme.motion.veil }
                }
            }
        }
        ListView {
            y: head.height
            width: parent.width
            height: Math.min(3, count) * picker.rowHeight
            visible: box.height > head.height
            clip: true
            boundsBehavior: Flickable.StopAtBounds
            model: picker.options
            delegate: Pressable {
                id: option
                required property var modelData
                required property int index
                width: box.width
                height: picker.rowHeight
                ringRadius: 12
                label: modelData.text
                Accessible.role: Accessible.ListItem
                onClicked: {
                    picker.open = false
                    picker.picked(index)
                }
                Rectangle {
                    anchors.fill: parent
                    anchors.leftMargin: 6
                    anchors.rightMargin: 6
                    anchors.topMargin: 2
                    anchors.bottomMargin: 2
                    radius: 12
                    color: option.index === picker.value ? Theme.plum.soft : Theme.inset
                    opacity: option.index === picker.value ? 1 : option.sink
                }
                Icon {
                    id: sign
                    visible: !!option.modelData.icon
                    x: 12
                    name: option.modelData.icon || ""
                    anchors.verticalCenter: parent.verticalCenter
                }
                Sans {
                    x: sign.visible ? 52 : 16
                    width: parent.width - x - 16
                    anchors.verticalCenter: parent.verticalCenter
                    text: option.modelData.text
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                    Accessible.ignored: true
                }
            }
        }
    }
}
