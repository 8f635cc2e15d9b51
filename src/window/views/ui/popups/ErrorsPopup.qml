import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    Hotkey { // the only answer; of several none is proposed
        keys: [Qt.Key_Return, Qt.Key_Enter, Qt.Key_Escape]
        enabled: answers.children.length === 2 // with the repeater
        onPressed: popup.view.part("button").press()
    }
    PopupCard {
        icon: "🩹"
        accent: Theme.coral
        title: popup.view.part("header").text
        closable: false

        PopupText { text: popup.view.part("content").text }
        ViewRows { id: answers; width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4 }
    }
}
