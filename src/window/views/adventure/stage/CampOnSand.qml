pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// What the run has put on the beach: three buildings, the letters, the watch fire.
Item {
    id: camp

    required property ElementNode beach
    readonly property real each: Math.min(46, width / 5.4)

    implicitHeight: 58

    Row {
        anchors.bottom: parent.bottom
        Repeater {
            model: ["corner", "improvements", "provisions"]
            Icon {
                required property string modelData
                name: camp.beach.part(modelData).icon
                size: camp.each / 1.25
            }
        }
    }
    Serif {
        x: 3 * camp.each + 4
        anchors.bottom: parent.bottom
        text: camp.beach.part("letters").text
        size: camp.each * .5
        strong: true
        font.italic: true
        color: Theme.dark ? Theme.moon : Theme.sunInk
        wrapMode: Text.NoWrap
    }
    Item {
        visible: camp.beach.part("fire").active
        x: parent.width - 30
        y: parent.height - 34
        Repeater {
            model: 3
            Rectangle {
                required property int index
                x: 6 - 5 * index
                y: -12 - 15 * index
                width: 12 + 4 * index
                height: width
                radius: width / 2
                color: Theme.white
                opacity: .9 - .2 * index
            }
        }
        Icon { name: "🔥"; size: 22 }
    }
}
