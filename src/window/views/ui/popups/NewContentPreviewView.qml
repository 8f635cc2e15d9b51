import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode later: view.part("later")
    readonly property ElementNode goTo: view.part("goTo")

    EnterKey { onPressed: popup.goTo.press() }
    EscapeKey { onPressed: popup.later.press() }
    PopupCard {
        scale: popup.view.part("root").scale
        accent: Theme.plum
        icon: popup.view.part("icon").icon
        iconScale: popup.view.part("icon").scale
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        closable: false
        footer: AnswerGrid {
            ActionButton { text: popup.later.text; onClicked: popup.later.press() }
            ActionButton { text: popup.goTo.text; icon: popup.goTo.icon; gold: true; onClicked: popup.goTo.press() }
        }

        PopupText { text: popup.view.part("description").text; scale: popup.view.part("description").scale }
        ViewRows { width: parent.width; part: popup.view.part("items"); spacing: 8; scale: part.scale }
    }
}
