import QtQuick
import Life.Bridge

Item {
    id: popup

    required property ElementNode view

    StrangerCard {
        view: popup.view
        night: true

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("info") }
    }
}
