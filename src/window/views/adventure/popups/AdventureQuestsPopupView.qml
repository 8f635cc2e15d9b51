pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The three ways home, a tab for each.
Item {
    id: popup

    required property ElementNode view

    PopupCard {
        icon: "🗺️"
        accent: Theme.gold
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()

        Row {
            id: tabs
            width: parent.width
            topPadding: 6 // for the ring of who comes by keys
            spacing: 8
            Repeater {
                model: popup.view.part("tabs").rows
                ViewHost { width: (tabs.width - 16) / 3 }
            }
        }
        Item { // as high as the longest way, so that the tabs stay where they are
            id: ways
            width: parent.width
            height: childrenRect.height
            Repeater {
                model: popup.view.part("branches").rows
                ViewHost { width: ways.width }
            }
        }
    }
    EscapeKey { onPressed: popup.view.part("close").press() }
}
