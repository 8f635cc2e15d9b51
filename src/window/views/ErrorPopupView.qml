import QtQuick
import Life.Bridge
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode close: view.part("close")

    SwipeCard {
        area: popup.view.part("drag")
        icon: "📡"
        accent: Theme.coral
        title: popup.view.part("header").text
        closable: popup.close.interactable
        closeLabel: popup.close.label
        onCloseClicked: popup.close.press()

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("button"); bottomPadding: 4 }
    }
}
