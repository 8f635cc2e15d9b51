import Life.Bridge
import Life.Parts
import Life.Theme

InfoBox {
    id: frame

    required property ElementNode view

    color: Theme.slot(view.has("ofResult") ? "InfoFrameResult" : "InfoFrame", Theme.inset)

    ViewRows { width: parent.width; part: frame.view.part("lines") }
}
