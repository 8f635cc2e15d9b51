import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    Hotkey {
        keys: [Qt.Key_Up, Qt.Key_Down, Qt.Key_Left, Qt.Key_Right]
        onPressed: key => {
            popup.forceActiveFocus() // from now on Enter takes what is framed
            popup.view.part(key === Qt.Key_Up || key === Qt.Key_Left ? "previous" : "next").press()
        }
    }
    PopupCard {
        title: popup.view.part("header").text
        icon: popup.view.part("icon").icon
        accent: Theme.accent(popup.view.part("icon").color)
        closable: false
        stage: Icon {
            x: 18
            y: 16
            rotation: -8
            name: popup.view.part("patch").icon
            size: 44
        }
        footer: ViewRows { width: parent.width; part: popup.view.part("button") }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("ways"); spacing: 10 }
    }
}
