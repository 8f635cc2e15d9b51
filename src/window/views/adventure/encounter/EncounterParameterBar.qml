import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One of my four values. A gain grows out of the bar, a loss is left behind it.
Item {
    id: cell

    required property ElementNode view
    readonly property ElementNode change: view.part("change")

    implicitHeight: 36 + name.height
    Accessible.role: Accessible.ProgressBar
    Accessible.name: Accessible.stripHtml(name.text + " " + amount.text + (change.active ? " " + change.text : ""))

    Icon {
        id: sign
        name: cell.view.part("icon").icon
        size: 16
    }
    Sans {
        id: amount
        x: sign.width + 2
        width: (parent.width - x) * (cell.change.active ? .42 : 1)
        height: sign.height
        text: cell.view.part("value").text
        size: Theme.type.tileLabel
        strong: true
        verticalAlignment: Text.AlignVCenter
        fontSizeMode: Text.Fit
        minimumPixelSize: 9
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    Sans {
        visible: cell.change.active
        x: amount.x + amount.width + 2
        y: cell.change.offset.y * 200
        width: parent.width - x
        height: amount.height
        opacity: cell.change.alpha
        text: Theme.inked(cell.change.text).replace(/\d(?=<)/, "$&" + Theme.percentMark) // a share of the bar, which may hold more than 100
        size: Theme.type.smallest
        strong: true
        verticalAlignment: Text.AlignVCenter
        fontSizeMode: Text.Fit
        minimumPixelSize: 9
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
    component Layer: Bar {
        y: 24
        width: parent.width
        height: 7
        animated: false
        Accessible.ignored: true
    }
    Layer {
        value: cell.view.part("decrement").fill
        fill: Theme.coral.edge
    }
    Layer {
        color: "transparent"
        visible: value > cell.view.part("decrement").fill
        value: cell.view.part("increment").fill
        fill: Qt.alpha(Theme.leaf.base, .55)
    }
    Layer {
        color: "transparent"
        value: cell.view.part("fill").fill
        fill: Theme.colorOf(cell.view.part("fill").color)
        Behavior on fill {
            enabled: cell.change.active
            ColorAnimation { duration: Theme.motion.bar / 2 }
        }
    }
    Sans {
        id: name
        y: 33
        width: parent.width
        height: 18
        text: cell.view.part("name").text
        size: Theme.type.smallest
        color: Theme.inkSoft
        fontSizeMode: Text.Fit
        minimumPixelSize: 9
        wrapMode: Text.NoWrap
        Accessible.ignored: true
    }
}
