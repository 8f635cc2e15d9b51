import Life.Bridge
import Life.Parts

ActionButton {
    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    text: button.text
    onPressStarted: button.touched()
    onClicked: button.press()
}
