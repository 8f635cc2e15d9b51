import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: choice

    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    label: button.label
    ringRadius: 8
    onClicked: button.press()

    Backdrop { anchors.fill: parent; name: choice.button.icon; radius: 6 }
    Rectangle {
        anchors.fill: parent
        anchors.margins: -2
        radius: 8
        color: "transparent"
        border.width: choice.view.part("on").active ? 4 : 3
        border.color: choice.view.part("on").active ? Theme.plum.base : Theme.card
    }
}
