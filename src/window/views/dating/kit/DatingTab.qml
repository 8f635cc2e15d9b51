import Life.Bridge
import Life.Parts

PageTab {
    required property ElementNode view

    label: view.part("button").text
    open: view.part("on").active
    onClicked: view.part("button").press()
}
