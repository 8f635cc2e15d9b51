import QtQuick
import Life.Theme

// The round place of a face in a list. What stands in it fills it.
Rectangle {
    property Accent accent: Theme.sky
    default property alias face: box.data

    implicitWidth: 50
    implicitHeight: 50
    radius: width / 2
    color: accent.soft
    Item {
        id: box
        y: 1
        width: parent.width
        height: parent.height
    }
}
