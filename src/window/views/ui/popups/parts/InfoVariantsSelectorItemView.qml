import Life.Bridge
import Life.Parts

Choice {
    required property ElementNode view
    readonly property ElementNode toggle: view.part("toggle")

    text: toggle.text
    on: toggle.on
    onClicked: toggle.press()
}
