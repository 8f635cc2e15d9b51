import Life.Bridge
import Life.Parts

InfoBox {
    required property ElementNode view

    ViewRows { width: parent.width; part: view.part("lines") }
}
