import QtQuick
import Life.Bridge
import Life.Parts

// A wide button that shows and presses a part.
ActionButton {
    required property ElementNode part

    visible: part.active
    enabled: part.interactable
    text: part.text
    onClicked: part.press()
}
