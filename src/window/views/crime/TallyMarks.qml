pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// Years as they are scratched into a wall, in fives: those served in ink, those to come faintly.
Flow {
    id: tally

    property int served
    property int remaining
    readonly property int all: Math.min(served + Math.max(0, remaining), 100)
    readonly property real stroke: all > 50 ? 10 : all > 15 ? 17 : 28

    spacing: stroke / 3
    Accessible.ignored: true

    Repeater {
        model: Math.ceil(tally.all / 5)
        Item {
            id: five
            required property int index
            width: tally.stroke * 1.3
            height: tally.stroke
            Repeater {
                model: Math.min(5, tally.all - five.index * 5)
                Rectangle {
                    required property int index
                    readonly property bool across: index === 4
                    x: (across ? .5 : .14 + index * .24) * five.width - width / 2
                    y: (five.height - height) / 2
                    width: Math.max(1.5, tally.stroke / 9)
                    height: across ? five.width * 1.1 : five.height
                    radius: width / 2
                    rotation: across ? 62 : (five.index + index) * 5 % 7 - 3
                    antialiasing: true
                    color: Theme.ink
                    opacity: five.index * 5 + index < tally.served ? 1 : .24
                }
            }
        }
    }
}
