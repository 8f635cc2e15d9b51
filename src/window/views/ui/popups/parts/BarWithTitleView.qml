import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Meter {
    required property ElementNode view
    readonly property ElementNode bar: view.part("bar")

    label: view.part("title").text
    text: view.part("value").text
    change: view.part("change").text
    changeAccent: Theme.accent(view.part("change").color)
    value: bar.fill * 100
    animated: false // the game moves it
    dyeing: 1400
    track: Theme.slot("PopupBarBg", Theme.track)
    fill: Theme.colorOf(bar.color)
}
