import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// What both layouts of the calendar have around their days.
PopupCard {
    id: card

    required property ElementNode view
    readonly property ElementNode timer: view.part("timer")

    title: view.part("title").text
    icon: "🎁"
    accent: Theme.leaf
    closeLabel: view.part("close").label
    onCloseClicked: view.part("close").press()
    footer: Column {
        width: parent.width
        PopupText { text: card.timer.active ? card.timer.text : "" }
        ViewRows { width: parent.width; part: card.view.part("buttons"); scale: part.scale }
    }
}
