import Life.Bridge
import Life.Parts

Toggle {
    required property ElementNode view
    readonly property ElementNode toggle: view.part("toggle")

    text: toggle.text
    on: toggle.on
    enabled: toggle.interactable
    onToggled: toggle.press()
}
