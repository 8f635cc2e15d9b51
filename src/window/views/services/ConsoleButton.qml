import Life.Bridge
import Life.Parts

ActionButton {
    required property ElementNode view
    readonly property ElementNode part: view.part("button")

    minimumHeight: 44
    text: part.text
    enabled: part.interactable
    onClicked: part.press()
}
