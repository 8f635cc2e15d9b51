import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A parameter or a skill, as a line of the profile.
Meter {
    required property ElementNode view
    readonly property ElementNode bar: view.part("bar")

    icon: view.part("icon").icon
    label: view.part("title").text
    value: bar.fill * 100
    animated: false // the game moves it
    fill: Theme.colorOf(bar.color)
    text: view.part("value").text
}
