import QtQuick
import Life.Parts

// In the morning sky, below the sun.
Serif {
    y: parent ? parent.height * .42 : 0
    width: parent ? parent.width : implicitWidth
    size: 38
    strong: true
    horizontalAlignment: Text.AlignHCenter
}
