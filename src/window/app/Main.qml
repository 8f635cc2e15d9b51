import QtQuick
import QtQuick.Window
import Life.Bridge
import Life.Keys
import Life.Theme
import Life.Views

// The game's window: all that stands on the stage, from the back to the front.
Window {
    id: window

    required property ElementNode stage

    width: 390
    height: Math.max(minimumHeight, Math.min(844, Screen.desktopAvailableHeight - 64)) // and room for its title
    minimumWidth: 320
    minimumHeight: 560
    visible: true
    title: "One Life"
    color: Theme.slot("PopupFullBg", Theme.paper)

    Keyboard {
        anchors.fill: parent
        WholeStage {
            anchors.fill: parent
            stage: window.stage
        }
    }
}
