import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

InfoLine {
    id: line

    required property ElementNode view
    readonly property ElementNode amount: view.part("value")

    label: inked(view.part("title").text)
    value: view.part("valueContainer").active ? inked(amount.text) : ""
    icon: view.part("leftIcon").icon
    endIcon: view.part("rightIcon").icon
    valueColor: endIcon === "check" ? Theme.leaf.text : Theme.ink
    valueRoom: room.implicitWidth

    // A line may ask for the colours "leaf", "ink" and "mute", which follow day and night.
    function inked(text: var): string {
        const inks = {leaf: Theme.leaf.text, ink: Theme.ink, mute: Theme.inkMute}
        return text.replace(/color="(leaf|ink|mute)"/g, (tag, name) => 'color="' + inks[name] + '"')
    }

    Sans { // the widest of all values in this column
        id: room
        visible: false
        text: line.view.part("widest").text
        size: Theme.type.number
        strong: true
        wrapMode: Text.NoWrap
    }
}
