import Life.Bridge
import Life.Parts

Veil {
    required property ElementNode view

    onClicked: view.part("close").press()
}
