pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Theme

// Pots of colour side by side. A finger may also slide over them; what it is on is taken at once.
Item {
    id: pots

    required property ElementNode view
    readonly property ElementNode slider: view.part("slider")
    readonly property real place: width / Math.max(1, stops.count)
    readonly property real size: Math.min(44, place - 4)
    property int chosen: slider.value

    implicitWidth: 326
    implicitHeight: 56
    enabled: slider.interactable
    opacity: enabled || stops.count === 1 ? 1 : .35
    activeFocusOnTab: enabled
    Accessible.role: Accessible.Slider
    Accessible.name: slider.label
    Accessible.focusable: true
    Accessible.onIncreaseAction: pots.take(chosen + 1)
    Accessible.onDecreaseAction: pots.take(chosen - 1)
    Keys.onLeftPressed: take(chosen - 1)
    Keys.onRightPressed: take(chosen + 1)

    function take(stop: int) {
        const meant = Math.max(0, Math.min(stops.count - 1, stop))
        if (meant !== slider.value)
            slider.drag(meant)
    }

    Rectangle { // the ring around the one I have
        property real stop: pots.chosen
        x: (stop + .5) * pots.place - width / 2
        anchors.verticalCenter: parent.verticalCenter
        width: pots.size + 10
        height: width
        radius: width / 2
        color: "transparent"
        border.width: pots.activeFocus ? 5 : 3
        border.color: Theme.plum.base
        Behavior on stop {
            NumberAnimation { duration: Theme.motion.release; easing.type: Easing.OutBack }
        }
    }
    Repeater {
        id: stops
        model: pots.view.part("stops").rows
        ColorStop {
            required property ElementNode element
            required property int index
            view: element
            x: (index + .5) * pots.place - width / 2
            y: (pots.height - height) / 2
            width: pots.size
            height: width
        }
    }
    MouseArea {
        anchors.fill: parent
        preventStealing: true
        cursorShape: Qt.PointingHandCursor
        onPressed: mouse => pots.take(Math.floor(mouse.x / pots.place))
        onPositionChanged: mouse => pots.take(Math.floor(mouse.x / pots.place))
    }
}
