import QtQuick
import Life.Bridge
import Life.Keys
import Life.Theme

// A screen between header and bar, in one column.
Item {
    id: page

    required property ElementNode view
    property alias above: sheets.data
    default property alias content: column.data

    Rectangle {
        y: 68
        width: parent.width
        height: parent.height - y - 76
        color: Theme.paper

        Item {
            id: column

            x: Theme.sideOf(page.width)
            width: page.width - 2 * x
            height: parent.height
        }
    }
    EscapeKey {
        enabled: page.view.part("back").active
        onPressed: page.view.part("back").press()
    }
    Item {
        id: sheets

        anchors.fill: parent
    }
}
