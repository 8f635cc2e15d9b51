import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// What the two popups share that lead from a life to the island.
Item {
    id: popup

    required property ElementNode view
    default property alias more: rest.data
    property string proposed: "start"   // what Enter presses

    IslandCard {
        picture: "beach 🏕️ 🧳"
        title: popup.view.part("header").text
        footer: Column {
            width: parent.width
            spacing: 12
            PartAction { part: popup.view.part("start"); gold: popup.proposed === "start" }
            PartAction { part: popup.view.part("stay"); gold: popup.proposed === "stay" }
        }

        PopupText { text: popup.view.part("content").text }
        Column { id: rest; width: parent.width; spacing: 10 }
        Pill {
            anchors.horizontalCenter: parent.horizontalCenter
            text: popup.view.part("countdown").part("timer").text
            accent: Theme.sky
        }
    }
    EnterKey { onPressed: popup.view.part(popup.proposed).press() }
    EscapeKey { onPressed: popup.view.part("stay").press() }
}
