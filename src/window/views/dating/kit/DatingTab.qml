import Life.Bridge
import Life.Parts

Choice {
    required property ElementNode view

    text: view.part("button").text
    on: view.part("on").active
    onClicked: view.part("button").press()
}
