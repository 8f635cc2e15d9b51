import QtQuick
import Life.Bridge
import Life.Parts

// A popup that a finger can pull away.
PopupCard {
    required property ElementNode area

    pullable: area.interactable
    onPullBegan: (x, y) => area.dragBegan(x, y)
    onPulled: (x, y) => area.dragged(x, y)
    onPullEnded: (x, y) => area.dragEnded(x, y)
}
