import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// Neither answer is the golden one.
Item {
    id: consent

    required property ElementNode view
    readonly property ElementNode allow: view.part("allow")
    readonly property ElementNode refuse: view.part("refuse")

    Veil { anchors.fill: parent; open: true }
    EscapeKey { onPressed: consent.refuse.press() }
    PopupCard {
        icon: "🪧"
        accent: Theme.leaf
        title: consent.view.part("header").text
        closable: false
        PopupText { text: consent.view.part("content").text }
        ActionButton { width: parent.width; text: consent.allow.text; onClicked: consent.allow.press() }
        ActionButton { width: parent.width; text: consent.refuse.text; onClicked: consent.refuse.press() }
    }
}
