import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

ActionButton {
    id: answer

    required property ElementNode view
    readonly property ElementNode button: view.part("button")
    readonly property ElementNode value: view.part("value")

    // On gold a yellow sign would be lost.
    readonly property bool pilled: gold && value.active

    text: button.text
    label: value.active ? text + ", " + value.text : text
    note: pilled || !value.active ? "" : view.part("adsSign").active ? "🎬 " + value.text : value.text
    icon: pilled ? "" : value.active ? view.part("icon").icon : view.part("adsSign").active ? "🎬" : button.icon
    gold: button.color === "gold"
    waiting: (view.has("pale") && view.part("pale").active) || (gold && view.part("tooDear").active)
    accent: Theme.accent(button.color || "sky")
    enabled: button.interactable
    onPressStarted: button.touched()
    onClicked: button.press()

    Pill {
        visible: answer.pilled
        x: parent.width - width - 12
        anchors.verticalCenter: parent.verticalCenter
        size: 14
        icon: answer.view.part("icon").icon
        text: answer.value.text
    }
    Twinkle {
        anchors.fill: parent
        visible: answer.view.part("particles").active
    }
}
