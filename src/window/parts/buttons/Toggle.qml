import QtQuick
import Life.Theme

// On or off.
Pressable {
    id: toggle

    property string text
    property string note
    property string icon
    property bool on: false
    property bool shown: on         // follows the finger at once, then what holds

    signal toggled(bool on)

    label: text
    ringRadius: 14
    implicitWidth: 326
    implicitHeight: Math.max(52, words.height + 14)
    Accessible.role: Accessible.CheckBox
    Accessible.checkable: true
    Accessible.checked: on
    onOnChanged: shown = on
    onClicked: {
        shown = !shown
        settle.restart()
        toggled(shown)
    }
    Timer {
        id: settle
        interval: 150
        onTriggered: toggle.shown = toggle.on
    }

    Icon {
        visible: toggle.icon !== ""
        name: toggle.icon
        anchors.verticalCenter: parent.verticalCenter
    }
    Column {
        id: words
        x: toggle.icon === "" ? 0 : 40
        width: parent.width - x - 68
        anchors.verticalCenter: parent.verticalCenter
        Sans {
            width: parent.width
            text: toggle.text
            strong: toggle.enabled
            color: toggle.enabled ? Theme.ink : Theme.inkSoft
            Accessible.ignored: true
        }
        Sans {
            visible: toggle.note !== ""
            width: parent.width
            text: toggle.note
            size: Theme.type.detail
            color: Theme.inkSoft
            Accessible.ignored: true
        }
    }
    Rectangle {
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        width: 56
        height: 32
        radius: 16
        color: toggle.shown ? Theme.leaf.base : Theme.well
        border.width: toggle.shown ? 0 : 2
        border.color: Theme.field
        opacity: toggle.enabled ? 1 : .5
        Behavior on color {
            ColorAnimation { duration: Theme.motion.release }
        }
        Paper {
            x: toggle.shown ? 27 : 4
            y: 3
            width: 25
            height: 25
            radius: 13
            depth: 2
            color: Theme.knob
            edge: toggle.shown ? Theme.leaf.text : Theme.field
            Behavior on x {
                NumberAnimation { duration: Theme.motion.release; easing.type: Easing.OutBack }
            }
        }
    }
}
