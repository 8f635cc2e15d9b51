import QtQuick
import Life.Bridge
import Life.Parts

Item {
    id: panel

    required property ElementNode view

    implicitHeight: Math.max(44, title.implicitHeight)
    component Arrow: RoundButton {
        required property ElementNode button
        label: button.label
        enabled: button.interactable
        opacity: enabled ? 1 : .5
        onClicked: button.press()
    }
    Arrow { button: panel.view.part("left"); icon: "back" }
    Arrow { button: panel.view.part("right"); icon: "next"; anchors.right: parent.right }
    Sans {
        id: title
        x: 52
        width: parent.width - 104
        anchors.verticalCenter: parent.verticalCenter
        text: panel.view.part("title").text
        strong: true
        horizontalAlignment: Text.AlignHCenter
    }
}
