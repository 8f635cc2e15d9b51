import QtQuick
import Life.Bridge
import Life.Parts

// A button of a popup that is a part of its own.
ActionButton {
    required property ElementNode part

    width: parent ? parent.width : 0
    visible: part.active
    enabled: part.interactable
    text: part.text
    onClicked: part.press()
}
