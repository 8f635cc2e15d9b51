import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Column {
    id: bars

    required property ElementNode view

    spacing: 4
    Sans {
        width: parent.width
        text: bars.view.part("title").text
        size: Theme.type.detail
        horizontalAlignment: Text.AlignHCenter
        visible: text !== ""
    }
    Row {
        width: parent.width
        spacing: 4
        Bar {
            width: (parent.width - 4) / 2
            value: bars.view.part("worse").fill
            animated: false
            fill: Theme.coral.base
            rotation: 180
            label: bars.view.part("left").text
        }
        Bar {
            width: (parent.width - 4) / 2
            value: bars.view.part("better").fill
            animated: false
            label: bars.view.part("right").text
        }
    }
    Row {
        width: parent.width
        Sans { width: parent.width / 2; text: bars.view.part("left").text; size: Theme.type.smallest; color: Theme.inkSoft }
        Sans {
            width: parent.width / 2
            text: bars.view.part("right").text
            size: Theme.type.smallest
            color: Theme.inkSoft
            horizontalAlignment: Text.AlignRight
        }
    }
}
