import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A bar that follows the world, with the offer to raise it at once.
Meter {
    id: meter

    required property ElementNode stat
    readonly property ElementNode bar: stat.part("bar")
    readonly property ElementNode booster: stat.has("booster") ? stat.part("booster") : null
    readonly property var lines: stat.part("text").text.split("<br>")

    visible: stat.active
    icon: stat.part("icon").icon
    label: lines[0]
    value: bar.fill * 100
    animated: false // the game moves it
    fill: Theme.colorOf(bar.color)
    Pill {
        visible: meter.booster && meter.booster.active
        anchors.right: parent.right
        anchors.bottom: parent.bottom
        anchors.bottomMargin: -6
        text: meter.booster ? meter.booster.part("button").text : ""
        gold: true
        size: Theme.type.smallest
        MouseArea {
            anchors.fill: parent
            anchors.margins: -12
            onClicked: meter.booster.part("button").press()
        }
    }
}
