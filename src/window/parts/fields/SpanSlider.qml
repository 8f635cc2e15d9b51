pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// From this much to that much.
Item {
    id: slider

    property string label
    property string text
    property real from: 0
    property real to: 100
    property real step: 1
    property real low: 0
    property real high: 100
    property Accent accent: Theme.plum
    property real shownLow: low
    property real shownHigh: high

    signal moved(real low, real high)

    implicitWidth: 326
    implicitHeight: head.height + 44

    onLowChanged: shownLow = low
    onHighChanged: shownHigh = high

    function share(amount: real): real {
        return to > from ? Math.max(0, Math.min(1, (amount - from) / (to - from))) : 0
    }

    function wish(upper: bool, wanted: real) {
        const stepped = step > 0 ? from + Math.round((wanted - from) / step) * step : wanted
        if (upper)
            shownHigh = Math.max(shownLow, Math.min(to, stepped))
        else
            shownLow = Math.min(shownHigh, Math.max(from, stepped))
        moved(shownLow, shownHigh)
    }

    SliderHead {
        id: head
        width: parent.width
        label: slider.label
        text: slider.text
    }
    Item {
        id: track
        y: head.height
        width: parent.width
        height: 44
        Rectangle {
            y: 17
            width: parent.width
            height: 10
            radius: 5
            color: Theme.well
        }
        Rectangle {
            x: lower.x + 15
            y: 17
            width: upper.x - lower.x
            height: 10
            color: slider.accent.base
        }
        SliderKnob {
            id: lower
            x: slider.share(slider.shownLow) * (track.width - 30)
            y: 6
            accent: slider.accent
            activeFocusOnTab: true
            border.width: activeFocus ? 8 : 4
            Accessible.role: Accessible.Slider
            Accessible.name: slider.label + " " + slider.shownLow
            Accessible.focusable: true
            Keys.onLeftPressed: slider.wish(false, slider.shownLow - slider.step)
            Keys.onRightPressed: slider.wish(false, slider.shownLow + slider.step)
        }
        SliderKnob {
            id: upper
            x: slider.share(slider.shownHigh) * (track.width - 30)
            y: 6
            accent: slider.accent
            activeFocusOnTab: true
            border.width: activeFocus ? 8 : 4
            Accessible.role: Accessible.Slider
            Accessible.name: slider.label + " " + slider.shownHigh
            Accessible.focusable: true
            Keys.onLeftPressed: slider.wish(true, slider.shownHigh - slider.step)
            Keys.onRightPressed: slider.wish(true, slider.shownHigh + slider.step)
        }
        MouseArea {
            anchors.fill: parent
            preventStealing: true
            cursorShape: Qt.PointingHandCursor
            property bool ofHigh
            function drag(x: real) {
                slider.wish(ofHigh, slider.from + (x - 15) / Math.max(1, width - 30) * (slider.to - slider.from))
            }
            onPressed: mouse => {
                const middle = (lower.x + upper.x) / 2 + 15
                ofHigh = mouse.x > middle || (mouse.x === middle && slider.shownHigh < slider.to)
                drag(mouse.x)
            }
            onPositionChanged: mouse => drag(mouse.x)
        }
    }
}
