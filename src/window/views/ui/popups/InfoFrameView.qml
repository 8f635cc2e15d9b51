import Life.Bridge
import Life.Parts

InfoBox {
    id: frame

    required property ElementNode view

    ViewRows { width: parent.width; part: frame.view.part("lines") }
}
