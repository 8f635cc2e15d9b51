import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: tag

    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    label: pill.text
    ringRadius: 19
    implicitWidth: pill.implicitWidth + 6
    implicitHeight: 38
    Accessible.role: Accessible.CheckBox
    Accessible.checkable: true
    Accessible.checked: button.on
    onClicked: button.press()

    Pill {
        id: pill

        anchors.fill: parent
        text: tag.view.part("label").text
        icon: tag.view.part("icon").icon
        accent: tag.button.on ? Theme.plum : Theme.quiet
        border.width: tag.button.on ? 3 : 1
        border.color: tag.button.on ? Theme.plum.base : Theme.quiet.edge
        scale: 1 - .05 * tag.sink
    }
}
