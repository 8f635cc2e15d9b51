import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Veil {
    id: back

    required property ElementNode view
    readonly property bool between: view.part("spinner").active // two popups, when the screen may change
    readonly property bool early: visible && !between && view.tagged("Morning") !== null // only the morning lies behind

    color: Qt.alpha(Theme.veil, Theme.veil.a * (early ? .25 : 1))
    onClicked: view.part("close").press()
    Spinner {
        anchors.centerIn: parent
        width: 72
        height: 72
        color: Theme.sun
        visible: opacity > 0
        opacity: back.view.part("spinner").active ? 1 : 0
        Behavior on opacity { // the frame between two popups is too short for it
            NumberAnimation { duration: Theme.motion.veil; easing.type: Easing.InCubic }
        }
    }
}
