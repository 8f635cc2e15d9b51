import QtQuick
import Life.Bridge

// A blot with two small ones beside it.
Item {
    required property ElementNode view

    Repeater {
        model: [[0, 0, 20], [14, 9, 7], [-10, 13, 5]]
        Rectangle {
            required property var modelData
            x: modelData[0] - width / 2
            y: modelData[1] - width / 2
            width: modelData[2]
            height: width * 1.15
            radius: width / 2
            color: "#B4202A"
            opacity: .7
        }
    }
}
