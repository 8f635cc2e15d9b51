import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: field

    required property ElementNode view
    readonly property ElementNode input: view.part("input")
    readonly property ElementNode button: view.part("button")

    implicitHeight: entry.implicitHeight
    TextEntry {
        id: entry
        width: parent.width - (dice.visible ? 58 : 0)
        label: field.input.label
        text: field.input.text
        placeholder: field.input.placeholder
        maximumLength: field.input.limit
        capitals: field.input.names
        enabled: field.input.interactable
        onEdited: text => field.input.type(text)
    }
    RoundButton {
        id: dice
        visible: field.button.active
        anchors.right: parent.right
        y: entry.height - 47
        icon: "🎲"
        color: Theme.plum.soft
        edge: Theme.plum.edge
        label: field.button.label
        onClicked: field.button.press()
    }
}
