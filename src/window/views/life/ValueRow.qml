pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Theme

// The values on somebody's card: two side by side; three share one row, as my own do.
Flow {
    id: row

    required property ElementNode view
    required property var names
    readonly property int count: names.filter(name => view.part(name).active).length
    readonly property bool cells: count > 2 && Theme.textScale <= 1.3
    readonly property bool stacked: !cells && (Theme.textScale > 1.3 || width < 304)
    readonly property real each: stacked ? width : (width + spacing) / count - spacing

    spacing: cells ? 6 : 18
    Repeater {
        model: row.cells ? [] : row.names
        StatMeter {
            required property string modelData
            width: row.each
            stat: row.view.part(modelData)
            offerBelow: row.count > 1
        }
    }
    Repeater {
        model: row.cells ? row.names : []
        PersonCell {
            required property string modelData
            width: row.each
            stat: row.view.part(modelData)
        }
    }
}
