import QtQuick
import Life.Bridge
import Life.Theme

// The dating app: its screens, the frame around them, and all that can lie above both.
Rectangle {
    id: scene

    required property ElementNode view

    color: Theme.paper

    DatingFrame {
        anchors.fill: parent
        view: scene.view.part("frame")
    }
    ViewStack {
        part: scene.view.part("overlays")
    }
}
