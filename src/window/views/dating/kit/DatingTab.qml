import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Choice {
    required property ElementNode view

    text: view.part("button").text
    on: view.part("on").active
    accent: Theme.rose
    onClicked: view.part("button").press()
}
