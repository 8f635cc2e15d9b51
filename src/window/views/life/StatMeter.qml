import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A bar that follows the world, with the offer to raise it at once.
Meter {
    id: meter

    required property ElementNode stat
    property bool offerBelow    // so that bars side by side can be compared
    readonly property ElementNode bar: stat.part("bar")
    readonly property ElementNode booster: stat.has("booster") ? stat.part("booster") : null
    readonly property var lines: stat.part("text").text.split("<br>")

    visible: stat.active
    icon: stat.part("icon").icon
    label: lines[0]
    value: bar.fill * 100
    animated: false // the game moves it
    fill: Theme.colorOf(bar.color)
    change: stat.has("change") ? stat.part("change").text : ""
    changeAccent: Theme.accent(stat.has("change") ? stat.part("change").color : "")
    room: boost.visible && !offerBelow ? boost.width + 6 : 0
    foot: boost.visible && offerBelow ? boost.height + 4 : 0
    Pressable {
        id: boost
        visible: meter.booster && meter.booster.active
        anchors.right: parent.right
        anchors.bottom: parent.bottom
        anchors.bottomMargin: meter.offerBelow ? 0 : -8
        width: meter.offerBelow ? meter.width : offer.width
        height: offer.height
        label: meter.label + ", " + offer.text
        onClicked: meter.booster.part("button").press()
        Pill {
            id: offer
            width: meter.offerBelow ? meter.width : implicitWidth + 20
            text: meter.booster ? "+ " + meter.booster.part("button").text : ""
            accent: Theme.plum
            size: Theme.type.smallest
            RisingArrows { x: 7; y: 4; height: parent.height - 8 }
            RisingArrows { x: parent.width - width - 7; y: 4; height: parent.height - 8 }
        }
    }
}
