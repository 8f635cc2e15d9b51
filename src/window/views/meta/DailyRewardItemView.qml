import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One thing that was in the parcel.
Item {
    id: thing

    required property ElementNode view
    readonly property ElementNode value: view.part("value")

    implicitHeight: Math.max(52, words.height)

    IconTile {
        anchors.verticalCenter: parent.verticalCenter
        icon: thing.view.part("icon").icon
        accent: Theme.gold
    }
    Serif {
        id: words
        x: 60
        width: parent.width - x - (thing.value.active ? amount.width + 8 : 0)
        anchors.verticalCenter: parent.verticalCenter
        text: thing.view.part("description").text
        size: Theme.type.diary
    }
    Pill {
        id: amount
        visible: thing.value.active
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        text: thing.value.text
        accent: Theme.accent(thing.value.color)
    }
}
