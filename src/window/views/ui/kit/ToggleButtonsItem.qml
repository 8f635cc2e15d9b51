import QtQuick
import Life.Bridge
import Life.Parts

Choice {
    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    text: button.text
    icon: view.part("icon").icon
    on: button.on
    enabled: button.interactable
    scale: on ? 1 : .9
    onClicked: button.press()
    Behavior on scale {
        NumberAnimation { duration: 100 }
    }
}
