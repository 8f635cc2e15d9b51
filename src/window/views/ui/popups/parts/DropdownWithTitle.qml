import Life.Bridge
import Life.Parts

Picker {
    required property ElementNode view
    readonly property ElementNode dropdown: view.part("dropdown")

    label: view.part("title").text
    placeholder: dropdown.placeholder
    options: dropdown.options
    value: dropdown.chosen
    enabled: dropdown.interactable
    onOpened: dropdown.open()
    onPicked: index => dropdown.choose(index)
}
