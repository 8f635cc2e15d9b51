pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Paint
import Life.Theme

// Seven parcels on a path that winds down over the hills.
Item {
    id: popup

    required property ElementNode view

    CalendarCard {
        view: popup.view

        Item {
            id: land
            readonly property real place: (width - 32) / 3
            width: parent.width
            height: 366
            scale: popup.view.part("days").scale

            Repeater {
                model: ["M0 70 C60 40 120 60 180 66 C240 72 280 44 326 56 V346 Q326 366 306 366 H20 Q0 366 0 346 Z",
                        "M0 180 C50 196 110 160 170 168 C230 176 280 200 326 178 V346 Q326 366 306 366 H20 Q0 366 0 346 Z",
                        "M0 300 C70 270 130 296 200 292 C250 289 290 274 326 284 V346 Q326 366 306 366 H20 Q0 366 0 346 Z"]
                Cutout {
                    required property string modelData
                    anchors.fill: parent
                    boxWidth: 326
                    boxHeight: 366
                    fill: Qt.alpha(Theme.leaf.base, .2)
                    d: modelData
                }
            }
            Cutout {
                anchors.fill: parent
                boxWidth: 326
                boxHeight: 366
                stroke: Theme.dark ? Theme.field : Theme.paper
                strokeWidth: 12
                d: "M54 70 C110 84 210 56 272 70 C296 110 296 150 272 190 C210 204 110 176 54 190 C30 240 40 300 110 310"
            }
            Repeater {
                model: popup.view.part("days").rows
                ViewHost {
                    required property int index
                    readonly property int line: Math.floor(index / 3)
                    readonly property int across: line === 1 ? 5 - index : index
                    x: line === 2 ? (land.width - width) / 2 : 6 + across * (land.place + 10)
                    y: 4 + line * 122
                    width: line === 2 ? 2 * land.place + 10 : land.place
                }
            }
        }
    }
}
