import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A parameter on the main screen. A press tells its exact value, or raises it while that is on offer.
StatCell {
    id: cell

    required property ElementNode stat
    readonly property ElementNode bar: stat.part("bar")
    readonly property ElementNode booster: stat.part("booster")
    readonly property ElementNode tooltip: stat.part("tooltip")
    readonly property ElementNode highlight: stat.part("highlight")

    icon: stat.part("icon").icon
    name: stat.part("button").text
    value: bar.fill * 100
    turn: Theme.reducedMotion ? 0 : highlight.part("turning").rotation
    animated: false // the game moves it
    fill: Theme.colorOf(bar.color)
    offered: booster.active
    named: !called.visible
    boostText: "+ " + booster.part("button").text
    onClicked: booster.active ? booster.part("button").press() : stat.part("button").press()

    Rectangle { // the tutorial points its name out
        id: called
        readonly property ElementNode label: cell.highlight.part("text")
        visible: label.active
        scale: Math.min(1.05, label.scale) // more would lie on its neighbours
        x: 3
        y: 45
        width: parent.width - 7
        height: 20
        radius: 10
        color: Theme.sun
        Sans {
            anchors.fill: parent
            text: cell.name
            size: Theme.type.smallest
            color: Theme.sunInk
            fontSizeMode: Text.Fit
            minimumPixelSize: 8
            wrapMode: Text.NoWrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Rectangle {
        visible: cell.tooltip.alpha > 0
        opacity: cell.tooltip.alpha
        // over its cell, but never beyond the row of cells
        x: Math.max(-cell.x, Math.min((cell.width - width) / 2, cell.parent.width - cell.x - width))
        y: -height - 8 + cell.tooltip.offset.y * 800
        z: 3
        width: words.implicitWidth + 20
        height: 30
        radius: 15
        color: Theme.ink
        Sans {
            id: words
            anchors.centerIn: parent
            text: cell.tooltip.part("text").text
            size: Theme.type.detail
            strong: true
            color: Theme.paper
            wrapMode: Text.NoWrap
        }
    }
}
