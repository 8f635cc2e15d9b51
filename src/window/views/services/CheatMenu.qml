import Life.Bridge
import Life.Parts

Picker {
    required property ElementNode view
    readonly property ElementNode dropdown: view.part("dropdown")

    label: "Relationship (testers only)"
    options: dropdown.options
    value: dropdown.chosen
    onPicked: index => dropdown.choose(index)
}
