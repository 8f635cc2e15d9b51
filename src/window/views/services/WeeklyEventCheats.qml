import QtQuick
import Life.Bridge
import Life.Parts

// Which event, its goals, and what to do with it.
Column {
    id: section

    required property ElementNode view
    readonly property ElementNode dropdown: view.part("dropdown")

    spacing: 10

    Picker {
        width: parent.width
        label: "Weekly event"
        options: section.dropdown.options
        value: section.dropdown.chosen
        onPicked: index => section.dropdown.choose(index)
    }
    ViewRows { width: parent.width; part: section.view.part("goals"); spacing: 10 }
    ViewRows { width: parent.width; part: section.view.part("buttons"); spacing: 10 }
}
