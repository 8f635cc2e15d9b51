import QtQuick
import Life.Bridge

Item {
    id: popup

    required property ElementNode view

    SwipeCard {
        view: popup.view
        icon: popup.view.part("icon").icon
        stageHeight: icon === "" ? 72 : 136
        footer: ViewRows { width: parent.width; part: popup.view.part("button") }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("progress") }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
        ViewRows { width: parent.width; part: popup.view.part("cards"); spacing: 10 }
        ViewRows { width: parent.width; part: popup.view.part("toggles") }
        ButtonGrid { part: popup.view.part("buttons") }
    }
}
