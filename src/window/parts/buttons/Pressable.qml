import QtQuick
import Life.Theme

// What can be pressed, whatever it looks like. `sink` runs from 0 to 1 while it is held; the finger has at least 44 px.
Item {
    id: root

    property string label
    property real ringRadius: 18
    property real ringMargin: -4    // above 0 where its edge is cut off
    property alias mouse: area.enabled
    readonly property bool hovered: area.containsMouse && enabled
    readonly property bool held: area.pressed && enabled
    property real sink: held ? 1 : 0

    signal pressStarted()
    signal clicked()

    activeFocusOnTab: enabled
    Accessible.role: Accessible.Button
    Accessible.name: Accessible.stripHtml(label)
    Accessible.focusable: true
    Accessible.onPressAction: root.press()
    Keys.onSpacePressed: event => { if (!event.isAutoRepeat) press() }
    Keys.onReturnPressed: event => { if (!event.isAutoRepeat) press() }
    Keys.onEnterPressed: event => { if (!event.isAutoRepeat) press() }

    function press() {
        if (!enabled)
            return
        pressStarted()
        clicked()
    }

    Behavior on sink {
        NumberAnimation {
            duration: root.held ? Theme.motion.press : Theme.motion.release
            easing.type: root.held ? Easing.OutQuad : Easing.OutBack
        }
    }
    MouseArea {
        id: area
        property real clickedAt: 0
        anchors.centerIn: parent
        width: Math.max(44, parent.width)
        height: Math.max(44, parent.height)
        cursorShape: Qt.PointingHandCursor
        hoverEnabled: true
        onPressed: root.pressStarted()
        onClicked: {
            clickedAt = Date.now()
            root.clicked()
        }
        // The second half of a double click counts only where the first one fell, not on what has come in its place.
        onDoubleClicked: if (Date.now() - clickedAt < 1000) root.clicked()
    }
    Rectangle { // where the pointer is
        visible: root.hovered && !root.held
        z: 1
        anchors.fill: parent
        anchors.margins: Math.max(0, root.ringMargin)
        radius: root.ringRadius
        color: Theme.hover
    }
    FocusRing {
        anchors.margins: root.ringMargin
        radius: root.ringRadius + Math.max(0, -root.ringMargin)
    }
}
