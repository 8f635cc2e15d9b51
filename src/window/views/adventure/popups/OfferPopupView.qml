import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        icon: popup.view.part("icon").icon
        title: popup.view.part("header").text
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        footer: PartAction {
            part: popup.view.part("buy")
            note: popup.view.part("sale").active ? popup.view.part("sale").text : ""
            gold: true
            waiting: popup.view.part("tooDear").active
            Twinkle { anchors.fill: parent }
        }

        ViewRows { width: parent.width; part: popup.view.part("items"); spacing: 8 }
    }
    EnterKey { onPressed: popup.view.part("buy").press() }
    EscapeKey { onPressed: popup.view.part("close").press() }
}
