import QtQuick
import Life.Keys
import Life.Theme

// Dims what lies behind a popup and keeps taps and keys from it.
Rectangle {
    id: veil

    property bool open: true

    signal clicked()

    color: Theme.veil
    opacity: open ? 1 : 0
    visible: opacity > 0
    Behavior on opacity {
        NumberAnimation { duration: Theme.motion.veil }
    }
    KeyCover {}
    MouseArea {
        anchors.fill: parent
        hoverEnabled: true
        onClicked: veil.clicked()
        onWheel: wheel => wheel.accepted = true
    }
}
