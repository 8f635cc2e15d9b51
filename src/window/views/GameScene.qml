import QtQuick
import Life.Bridge

// The screens of a life, and the popups above them.
Item {
    id: scene

    required property ElementNode view

    Repeater {
        model: scene.view.part("screens").rows
        delegate: ViewHost {
            anchors.fill: parent
        }
    }
    Repeater {
        model: scene.view.part("popups").rows
        delegate: ViewHost {
            anchors.fill: parent
        }
    }
}
