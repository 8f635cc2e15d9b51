import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        icon: "🩹"
        accent: Theme.coral
        title: popup.view.part("header").text
        closable: false

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4 }
    }
}
