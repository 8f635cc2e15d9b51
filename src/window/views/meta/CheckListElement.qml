import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One goal of the week, and its box.
Item {
    id: goal

    required property ElementNode view
    readonly property bool done: view.part("tick").active
    readonly property bool lost: view.part("cross").active

    implicitHeight: Math.max(28, words.height)

    Rectangle {
        width: 26
        height: 26
        radius: 8
        anchors.verticalCenter: parent.verticalCenter
        color: goal.done ? Theme.leaf.soft : goal.lost ? Theme.coral.soft : Theme.card
        border.width: 2
        border.color: goal.done ? Theme.leaf.edge : goal.lost ? Theme.coral.edge : Theme.field
        Icon {
            visible: goal.done || goal.lost
            anchors.centerIn: parent
            name: goal.done ? "check" : "close"
            size: 18
            color: goal.done ? Theme.leaf.base : Theme.coral.base
        }
    }
    Sans {
        id: words
        x: 36
        width: parent.width - x
        anchors.verticalCenter: parent.verticalCenter
        text: goal.view.part("text").text
        size: Theme.type.detail
        color: goal.lost ? Theme.coral.text : goal.done ? Theme.leaf.text : Theme.ink
    }
}
