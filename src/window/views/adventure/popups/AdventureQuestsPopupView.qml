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
            spacing: 8
            Repeater {
                model: popup.view.part("tabs").rows
                ViewHost { width: (tabs.width - 16) / 3 }
            }
        }
        ViewRows { width: parent.width; part: popup.view.part("branches") }
    }
    EscapeKey { onPressed: popup.view.part("close").press() }
}
