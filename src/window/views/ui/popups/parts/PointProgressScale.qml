pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Column {
    id: steps

    required property ElementNode view

    spacing: 8
    bottomPadding: 4
    Sans {
        width: parent.width
        text: steps.view.part("text").text
        visible: text !== ""
        size: Theme.type.detail
        strong: true
        color: Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
    }
    Item {
        id: line
        width: parent.width
        height: 34
        Repeater {
            model: [{share: 1, color: Theme.well}, {share: steps.view.part("fillYellow").fill, color: Theme.amber},
                    {share: steps.view.part("fill").fill, color: Theme.leaf.base}]
            Rectangle {
                required property var modelData
                x: 16
                y: 13
                width: (line.width - 32) * modelData.share
                height: 8
                radius: 4
                color: modelData.color
            }
        }
        Repeater {
            id: points
            model: steps.view.part("handles").rows
            ViewHost {
                required property int index
                x: (line.width - 34) * (points.count > 1 ? index / (points.count - 1) : 0)
                width: 34
                height: 34
            }
        }
    }
}
