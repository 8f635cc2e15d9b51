pragma ComponentBehavior: Bound
import QtQuick

// The same stars over every place.
Repeater {
    id: stars

    property size sky

    model: 26
    Rectangle {
        required property int index
        readonly property real across: (index * 73 % 97) / 97
        readonly property real down: (index * 41 % 89) / 89
        x: across * stars.sky.width
        y: down * stars.sky.height + 4
        width: index % 5 === 0 ? 3 : 2
        height: width
        radius: width / 2
        color: "#FFF2DC"
        opacity: .35 + .5 * down
    }
}
