import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

ActionButton {
    id: answer

    required property ElementNode view
    readonly property ElementNode button: view.part("button")
    readonly property ElementNode value: view.part("value")

    text: button.text
    note: !value.active ? "" : view.part("adsSign").active ? "🎬 " + value.text : value.text
    icon: value.active ? view.part("icon").icon : view.part("adsSign").active ? "🎬" : button.icon
    gold: button.color === "gold"
    waiting: (view.has("pale") && view.part("pale").active) || (gold && view.part("tooDear").active)
    accent: Theme.accent(button.color || "sky")
    enabled: button.interactable
    onPressStarted: button.touched()
    onClicked: button.press()

    Twinkle {
        anchors.fill: parent
        visible: answer.view.part("particles").active
    }
}
