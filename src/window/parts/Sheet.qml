import QtQuick
import Life.Theme

// Paper that comes up from the lower end of the window and runs on below it.
Item {
    id: sheet

    property real padding: 12
    property color color: Theme.card
    default property alias content: box.data

    implicitWidth: 390
    implicitHeight: box.childrenRect.height + 2 * padding

    Rectangle {
        y: -3
        width: parent.width
        height: 48
        radius: 24
        color: Theme.edge
    }
    Rectangle {
        width: parent.width
        height: 48
        radius: 24
        color: sheet.color
    }
    Rectangle {
        y: 24
        width: parent.width
        height: parent.height - 24
        color: sheet.color
    }
    Item {
        id: box
        x: sheet.padding
        y: sheet.padding
        width: parent.width - 2 * sheet.padding
        height: parent.height - 2 * sheet.padding
    }
}
