import QtQuick
import Life.Theme

// How much: drag it, or go step by step with minus and plus. `moved` tells the wished value; `value` is what holds.
Item {
    id: slider

    property string label
    property string text            // the value in words, "$260"
    property real from: 0
    property real to: 100
    property real step: 1
    property real value: 0
    property bool buttons: true
    property string picture         // an emoji to hold it by
    property Accent accent: Theme.plum
    readonly property real share: to > from ? Math.max(0, Math.min(1, (shown - from) / (to - from))) : 0
    property real shown: value      // runs ahead of `value` while a finger is on it

    signal moved(real value)

    implicitWidth: 326
    implicitHeight: head.height + 48
    activeFocusOnTab: true
    Accessible.role: Accessible.Slider
    Accessible.name: label + " " + text
    Accessible.focusable: true
    Accessible.onIncreaseAction: slider.wish(shown + step)
    Accessible.onDecreaseAction: slider.wish(shown - step)
    Keys.onLeftPressed: wish(shown - step)
    Keys.onRightPressed: wish(shown + step)

    onValueChanged: shown = value

    function wish(wanted: real) {
        const stepped = step > 0 ? from + Math.round((wanted - from) / step) * step : wanted
        const allowed = Math.max(from, Math.min(to, stepped))
        if (allowed === shown)
            return
        shown = allowed
        settle.restart()
        moved(allowed)
    }

    Timer { // if the wish was not granted, go back
        id: settle
        interval: 150
        onTriggered: if (!area.pressed) slider.shown = slider.value
    }
    SliderHead {
        id: head
        width: parent.width
        label: slider.label
        text: slider.text
    }
    RoundButton {
        visible: slider.buttons
        y: head.height + 4
        icon: "minus"
        Accessible.ignored: true // the slider itself can be moved by voice
        activeFocusOnTab: false
        color: slider.accent.soft
        edge: slider.accent.edge
        enabled: slider.enabled && slider.share > 0
        onClicked: slider.wish(slider.shown - slider.step)
    }
    RoundButton {
        visible: slider.buttons
        anchors.right: parent.right
        y: head.height + 4
        icon: "plus"
        Accessible.ignored: true
        activeFocusOnTab: false
        color: slider.accent.soft
        edge: slider.accent.edge
        enabled: slider.enabled && slider.share < 1
        onClicked: slider.wish(slider.shown + slider.step)
    }
    Item {
        id: track
        x: slider.buttons ? 54 : 0
        y: head.height + 4
        width: parent.width - 2 * x
        height: 44
        readonly property real thick: slider.picture === "" ? 10 : 16
        Rectangle {
            y: 22 - track.thick / 2
            width: parent.width
            height: track.thick
            radius: height / 2
            color: Theme.well
        }
        Rectangle {
            y: 22 - track.thick / 2
            width: knob.x + knob.width / 2
            height: track.thick
            radius: height / 2
            color: slider.enabled ? slider.accent.base : Theme.inkMute
            Behavior on color {
                ColorAnimation { duration: 100 }
            }
        }
        SliderKnob {
            id: knob
            x: slider.share * (parent.width - width)
            y: 21 - height / 2
            width: slider.picture === "" ? 30 : 42
            height: width
            accent: slider.accent
            sink: area.pressed ? .6 : 0
            scale: area.containsMouse ? 1.08 : 1
            Icon {
                anchors.centerIn: parent
                visible: slider.picture !== ""
                name: slider.picture
                size: 22
            }
        }
        MouseArea {
            id: area
            anchors.fill: parent
            preventStealing: true
            hoverEnabled: true
            cursorShape: Qt.PointingHandCursor
            function drag(x: real) {
                slider.wish(slider.from + (x - knob.width / 2) / Math.max(1, width - knob.width) * (slider.to - slider.from))
            }
            onPressed: mouse => drag(mouse.x)
            onPositionChanged: mouse => { if (pressed) drag(mouse.x) }
            onReleased: settle.restart()
        }
    }
    FocusRing {
        anchors.margins: -4
        radius: 14
    }
}
