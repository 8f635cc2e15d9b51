pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// Health, willpower and supplies side by side, the energy below them.
Column {
    id: bars

    required property ElementNode owner

    spacing: 4

    Row {
        spacing: 12
        Repeater {
            model: ["health", "mind", "supplies"]
            Column {
                id: cell
                required property string modelData
                readonly property ElementNode stat: bars.owner.part(modelData)
                readonly property var lines: stat.part("text").text.split("<br>")
                width: (bars.width - 24) / 3
                spacing: 1
                Row {
                    spacing: 3
                    Icon { name: cell.stat.part("icon").icon; size: 16 }
                    Sans { text: cell.lines[1] || ""; size: Theme.type.detail / Math.max(1, Theme.textScale / 1.1); strong: true; wrapMode: Text.NoWrap }
                }
                Bar {
                    width: parent.width
                    label: cell.lines[0]
                    value: cell.stat.part("bar").fill
                    fill: Theme.levelColor(value * 100, false)
                    animated: false
                }
                Sans {
                    width: parent.width
                    text: cell.lines[0]
                    size: Theme.type.smallest
                    color: Theme.inkSoft
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                }
            }
        }
    }
    EnergyBar {
        width: parent.width
        stat: bars.owner.part("energy")
    }
}
