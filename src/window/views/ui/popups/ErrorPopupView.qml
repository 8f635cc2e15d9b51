import QtQuick
import Life.Bridge
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    SwipeCard {
        view: popup.view
        icon: "📡"
        accent: Theme.coral

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("button"); bottomPadding: 4 }
    }
}
