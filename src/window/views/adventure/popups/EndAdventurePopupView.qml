import QtQuick
import Life.Bridge

Item {
    id: popup

    required property ElementNode view
    readonly property var pictures: ({"ending:sos": "sea/dusk 🚢 🆘 🔥", "ending:radio": "summit/dusk 🚁 📻", "ending:heart": "heart ✨"})

    IslandCard {
        picture: popup.pictures[popup.view.part("picture").icon] || ""
        title: popup.view.part("header").text
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons") }

        PopupText { text: popup.view.part("content").text }
        Medals { part: popup.view.part("medals") }
    }
}
