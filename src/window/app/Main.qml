import QtQuick
import QtQuick.Window
import Life.Bridge
import Life.Theme

// The game's window: all that stands on the stage, from the back to the front.
Window {
    id: window

    required property ElementNode stage

    width: 390
    height: 844
    minimumWidth: 320
    minimumHeight: 560
    visible: true
    title: "One Life"
    color: Theme.paper

    ViewStack {
        part: window.stage
    }
    ViewStack {
        part: window.stage.part("lasting")
    }
}
