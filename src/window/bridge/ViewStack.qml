import QtQuick
import Life.Bridge

// The rows of a part, one above the other.
Repeater {
    required property ElementNode part

    model: part.rows
    ViewHost {
        anchors.fill: parent
    }
}
