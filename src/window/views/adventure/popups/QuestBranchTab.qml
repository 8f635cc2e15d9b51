import Life.Bridge
import Life.Parts

PageTab {
    required property ElementNode view

    icon: view.part("tab").icon.split(":").pop()
    label: view.part("tab").label
    open: view.part("chosen").active
    onClicked: view.part("tab").press()
}
