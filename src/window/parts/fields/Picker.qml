pragma ComponentBehavior: Bound
import QtQuick
import Life.Keys
import Life.Theme

// Chooses one of several. Opens in its place and shows three rows at a time. The arrows walk through them. An option is
// {text, icon}.
Item {
    id: picker

    property string label
    property string placeholder
    property var options: []
    property int value: -1
    property bool open: false
    readonly property real rowHeight: Math.max(48, Theme.type.text * 1.4 + 16)
    readonly property real listHeight: Math.min(3, options.length) * rowHeight
    readonly property var chosen: value >= 0 && value < options.length ? options[value] : null

    // A long one takes a second line.
    component Words: Sans {
        y: 5
        height: parent.height - 10
        verticalAlignment: Text.AlignVCenter
        lineHeight: 1
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.type.smallest
        maximumLineCount: 2
        elide: Text.ElideRight
        Accessible.ignored: true
    }

    signal opened()
    signal picked(int index)

    implicitWidth: 326
    implicitHeight: name.height + box.height

    function toggle() {
        open = !open
        if (open)
            opened()
    }

    function walk(by: int) {
        const next = Math.max(0, Math.min(options.length - 1, value + by))
        list.positionViewAtIndex(next, ListView.Contain)
        if (next !== value && options.length > 0)
            picked(next)
    }

    Keys.onUpPressed: walk(-1)
    Keys.onDownPressed: walk(1)
    Hotkey {
        keys: [Qt.Key_Up, Qt.Key_Down]
        repeats: true
        onPressed: key => picker.walk(key === Qt.Key_Up ? -1 : 1)
    }
    EscapeKey {
        enabled: picker.open
        onPressed: picker.open = false
    }
    // Keys that go on to another control close it; a click only takes the focus away.
    readonly property Item focused: Window.activeFocusItem
    onFocusedChanged: if (open && focused !== head && focused?.activeFocusOnTab) open = false
    onHeightChanged: if (open) follow.restart()
    Revealer { id: revealer }
    Timer { // once what lies around it has made room
        id: follow
        interval: 20
        onTriggered: revealer.reveal(box)
    }
    FieldLabel {
        id: name
        width: parent.width
        text: picker.label
        opacity: picker.chosen || picker.placeholder !== picker.label ? 1 : 0 // the empty box says it
    }
    Rectangle {
        id: box
        y: name.height
        width: parent.width
        height: head.height + (picker.open ? picker.listHeight + 6 : 0)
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
            ringRadius: 16
            ringMargin: 0
            label: picker.label + ": " + (picker.chosen ? picker.chosen.text : picker.placeholder)
            Accessible.role: Accessible.ComboBox
            onClicked: picker.toggle()
            OptionPicture {
                id: picture
                name: picker.chosen && picker.chosen.icon || ""
                anchors.verticalCenter: parent.verticalCenter
            }
            Words {
                x: picture.visible ? 52 : 16
                width: parent.width - x - 44
                text: picker.chosen ? Theme.inked(picker.chosen.text) : picker.placeholder
                strong: picker.chosen !== null
                color: picker.chosen ? Theme.ink : Theme.inkSoft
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
            id: list
            y: head.height
            width: parent.width
            height: picker.listHeight
            visible: box.height > head.height
            clip: true
            boundsBehavior: Flickable.StopAtBounds
            model: picker.options
            onVisibleChanged: if (visible) positionViewAtIndex(Math.max(0, picker.value), ListView.Contain)
            ThinBar { flick: list }
            delegate: Pressable {
                id: option
                required property var modelData
                required property int index
                width: box.width
                height: picker.rowHeight
                ringRadius: 12
                ringMargin: 3
                activeFocusOnTab: false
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
                OptionPicture {
                    id: sign
                    name: option.modelData.icon || ""
                    anchors.verticalCenter: parent.verticalCenter
                }
                Words {
                    x: sign.visible ? 52 : 16
                    width: parent.width - x - 16
                    text: Theme.inked(option.modelData.text)
                }
            }
        }
    }
}
