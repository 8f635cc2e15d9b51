pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One stop on the dotted path.
Item {
    id: step

    required property ElementNode view
    readonly property bool done: view.part("status").text === "Completed"
    readonly property bool open: view.part("status").text === "Opened"

    implicitHeight: Math.max(38, words.height + 12)

    Repeater {
        model: Math.max(0, Math.floor((step.height - 24) / 7))
        Rectangle {
            required property int index
            x: 10.5
            y: 27 + 7 * index
            width: 3
            height: 3
            radius: 1.5
            color: Theme.inkMute
        }
    }
    Rectangle {
        width: 24
        height: 24
        radius: 12
        color: step.done ? Theme.leaf.base : step.open ? Theme.sun : Theme.well
        Icon { visible: step.done; anchors.centerIn: parent; name: "check"; size: 14; color: Theme.white }
    }
    Sans {
        id: words
        x: 36
        width: parent.width - x
        text: step.view.part("text").text
        size: Theme.type.number
        strong: step.open
        color: step.open ? Theme.ink : Theme.inkSoft
    }
}
