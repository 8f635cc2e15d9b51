import QtQuick
import Life.Theme

// What can be pressed, whatever it looks like. `sink` runs from 0 to 1 while it is held; the finger has at least 44 px.
Item {
    id: root

    property string label
    property real ringRadius: 18
    readonly property bool held: area.pressed && enabled
    property real sink: held ? 1 : 0

    signal pressStarted()
    signal clicked()

    activeFocusOnTab: enabled
    Accessible.role: Accessible.Button
    Accessible.name: Accessible.stripHtml(label)
    Accessible.focusable: true
    Accessible.onPressAction: root.press()
    Keys.onSpacePressed: press()
    Keys.onReturnPressed: press()
    Keys.onEnterPressed: press()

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
        anchors.centerIn: parent
        width: Math.max(44, parent.width)
        height: Math.max(44, parent.height)
        cursorShape: Qt.PointingHandCursor
        onPressed: root.pressStarted()
        onClicked: root.clicked()
    }
    Rectangle { // where the keyboard is
        visible: root.activeFocus
        z: 2
        anchors.fill: parent
        anchors.margins: -4
        radius: root.ringRadius + 4
        color: "transparent"
        border.width: 3
        border.color: Theme.plum.base
    }
}
