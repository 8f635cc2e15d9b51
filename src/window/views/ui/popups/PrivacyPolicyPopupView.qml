import QtQuick
import Life.Bridge
import Life.Parts

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        icon: "🔏"
        title: popup.view.part("header").text
        closeLabel: popup.view.part("header").label
        onCloseClicked: popup.view.part("header").press()

        PopupText { text: popup.view.part("content").text; horizontalAlignment: Text.AlignLeft }
    }
}
