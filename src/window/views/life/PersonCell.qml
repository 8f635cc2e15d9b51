import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One of three values of a person or a dog, as narrow as my own on the main screen.
StatCell {
    required property ElementNode stat
    readonly property ElementNode bar: stat.part("bar")
    readonly property ElementNode booster: stat.has("booster") ? stat.part("booster") : null

    icon: stat.part("icon").icon
    name: stat.part("text").text.split("<br>")[0]
    value: bar.fill * 100
    animated: false // the game moves it
    fill: Theme.colorOf(bar.color)
    change: stat.has("change") ? stat.part("change").text : ""
    changeAccent: Theme.accent(stat.has("change") ? stat.part("change").color : "")
    offered: booster !== null && booster.active
    boostText: booster ? "+ " + booster.part("button").text : ""
    enabled: offered
    onClicked: booster.part("button").press()
}
