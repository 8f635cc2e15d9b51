import QtQuick
import Life.Theme

// A thing on the soft ground of its section.
Rectangle {
    id: tile

    property string icon
    property Accent accent: Theme.plum
    property bool off: false
    property real size: 27

    implicitWidth: 48
    implicitHeight: 48
    radius: 16
    color: off ? Theme.well : accent.soft
    Icon {
        anchors.centerIn: parent
        name: tile.icon
        size: tile.size
        opacity: tile.off ? .4 : 1
    }
}
