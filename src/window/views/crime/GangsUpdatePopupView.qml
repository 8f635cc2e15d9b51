import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode close: view.part("close")

    EnterKey { onPressed: popup.close.press() }
    PopupCard {
        scale: popup.view.part("root").scale
        accent: Theme.coral
        icon: "patch:coral:🧱"
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        onCloseClicked: popup.close.press()
        footer: ActionButton { width: parent.width; text: popup.close.text; gold: true; onClicked: popup.close.press() }

        PopupText { text: popup.view.part("description").text; scale: popup.view.part("description").scale }
        ViewRows { width: parent.width; part: popup.view.part("items"); spacing: 8; scale: part.scale }
    }
}
