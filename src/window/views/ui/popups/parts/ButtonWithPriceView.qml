import Life.Bridge
import Life.Parts
import Life.Theme

ActionButton {
    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    text: button.text
    note: view.part("price").text
    icon: "💰"
    accent: Theme.leaf
    enabled: button.interactable
    onPressStarted: button.touched()
    onClicked: button.press()
}
