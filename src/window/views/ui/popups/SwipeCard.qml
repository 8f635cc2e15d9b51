import QtQuick
import Life.Bridge
import Life.Parts

// A popup that a finger can pull away, or its cross close.
PopupCard {
    required property ElementNode view
    readonly property ElementNode close: view.part("close")
    readonly property ElementNode area: view.part("drag")

    title: view.part("header").text
    closable: close.interactable
    closeLabel: close.label
    onCloseClicked: close.press()
    pullable: area.interactable
    onPullBegan: (x, y) => area.dragBegan(x, y)
    onPulled: (x, y) => area.dragged(x, y)
    onPullEnded: (x, y) => area.dragEnded(x, y)
}
