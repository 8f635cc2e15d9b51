import QtQuick
import Life.Theme

// Facts in a sunken box: holds InfoLines.
Rectangle {
    default property alias lines: column.data

    implicitWidth: 326
    implicitHeight: column.height + 8
    radius: 18
    color: Theme.slot("InfoFrame", Theme.inset)
    Column {
        id: column
        x: 14
        y: 4
        width: parent.width - 28
    }
}
