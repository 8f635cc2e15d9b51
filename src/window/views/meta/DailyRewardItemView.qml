import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One thing that was in the parcel.
Item {
    id: thing

    required property ElementNode view
    readonly property ElementNode value: view.part("value")
    // With large letters the amount gets a line of its own.
    readonly property bool stacked: value.active && amount.width > width / 3

    implicitHeight: Math.max(52, words.height + (stacked ? amount.height + 4 : 0))

    IconTile {
        anchors.verticalCenter: parent.verticalCenter
        icon: thing.view.part("icon").icon
        accent: Theme.gold
    }
    Serif {
        id: words
        x: 60
        width: parent.width - x - (thing.value.active && !thing.stacked ? amount.width + 8 : 0)
        y: thing.stacked ? 0 : (parent.height - height) / 2
        text: thing.view.part("description").text
        size: Theme.type.diary
    }
    Pill {
        id: amount
        visible: thing.value.active
        x: thing.stacked ? words.x : parent.width - width
        y: (parent.height - height) / (thing.stacked ? 1 : 2)
        text: thing.value.text
        accent: Theme.accent(thing.value.color)
    }
}
