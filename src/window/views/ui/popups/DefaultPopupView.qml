import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    SwipeCard {
        id: card
        view: popup.view
        icon: remembered.count > 0 ? "" : popup.view.part("icon").icon
        accent: remembered.count > 0 ? Theme.storyBlack : Theme.accent(popup.view.part("icon").color)
        titleOnStage: icon === "" && remembered.count === 0 // no stage stays empty
        stageHeight: remembered.count > 0 ? 186 : titleOnStage ? 104 : 136
        stage: [
            ViewStack {
                id: remembered
                part: popup.view.part("stage")
            },
            Icon {
                visible: remembered.count > 0
                x: card.width / 2 + 84
                y: 108
                name: popup.view.part("icon").icon
                size: 44
            }
        ]
        footer: Column {
            width: parent.width
            ViewRows { width: parent.width; part: popup.view.part("button") }
            ButtonGrid { part: popup.view.part("buttons") }
        }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("progress") }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
        ViewRows { width: parent.width; part: popup.view.part("cards"); spacing: 10 }
        ViewRows { width: parent.width; part: popup.view.part("toggles") }
    }
}
