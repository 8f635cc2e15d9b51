import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

InfoLine {
    id: line

    required property ElementNode view
    readonly property ElementNode amount: view.part("value")

    label: Theme.inked(view.part("title").text)
    value: view.part("valueContainer").active ? Theme.inked(amount.text) : ""
    icon: view.part("leftIcon").icon
    endIcon: view.part("rightIcon").icon
    valueColor: endIcon === "check" ? Theme.leaf.text : Theme.ink
    valueRoom: room.implicitWidth

    Sans { // the widest of all values in this column
        id: room
        visible: false
        text: line.view.part("widest").text
        size: Theme.type.number
        strong: true
        wrapMode: Text.NoWrap
    }
}
