import QtQuick
import Life.Bridge

// The screens of a life, and the popups above them.
Item {
    id: scene

    required property ElementNode view

    ViewStack {
        part: scene.view.part("screens")
    }
    ViewStack {
        part: scene.view.part("popups")
    }
    ViewStack {
        part: scene.view.part("medals")
    }
}
