import QtQuick
import Life.Bridge
import Life.Theme

// The dating app: its screens, the frame around them, and all that can lie above both.
Rectangle {
    id: scene

    required property ElementNode view

    color: Theme.paper

    ViewStack {
        part: scene.view.part("screens")
    }
    Item {
        anchors.fill: parent
        visible: scene.view.part("content").active
        ViewStack {
            part: scene.view.part("content")
        }
    }
    ViewStack {
        part: scene.view.part("overlays")
    }
}
