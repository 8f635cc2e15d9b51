import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Tile {
    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    icon: button.icon
    text: button.text
    locked: view.part("lock").active
    note: locked ? view.part("description").text : ""
    accent: Theme.accent(button.color)
    enabled: button.interactable
    onPressStarted: button.touched()
    onClicked: button.press()
}
