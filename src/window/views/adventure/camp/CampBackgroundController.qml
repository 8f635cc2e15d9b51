pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The living sit round the fire.
RowSheet {
    id: sheet

    Item {
        x: 24
        width: parent.width - 48
        height: bars.y + bars.height + 6

        Rectangle {
            id: sand
            y: 12
            width: parent.width
            height: 156
            radius: 16
            color: Theme.sunSoft

            Icon { anchors.centerIn: parent; name: "🔥"; size: 34 }
            Repeater {
                id: seats
                model: sheet.view.part("faces").rows
                CampFaceView {
                    required property ElementNode element
                    required property int index
                    readonly property real turn: Math.PI / 2 + 2 * Math.PI * index / Math.max(1, seats.count)
                    readonly property real angle: turn + .2 * Math.sin(2 * turn) // the ends of the oval are narrow
                    view: element
                    x: (sand.width - width) / 2 + Math.cos(angle) * Math.min(130, sand.width / 2 - 34)
                    y: (sand.height - height) / 2 + Math.sin(angle) * 50
                    z: y
                }
            }
        }
        Sans {
            id: count
            y: sand.y + sand.height + 4
            width: parent.width
            text: sheet.view.part("survivors").text
            size: Theme.type.detail
            strong: true
            horizontalAlignment: Text.AlignHCenter
        }
        CastawayBars {
            id: bars
            y: count.y + count.height + 6
            width: parent.width
            owner: sheet.view
        }
    }
}
