pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Item {
    id: shelf

    required property ElementNode part

    width: parent ? parent.width : 0
    height: row.height + 14

    Row {
        id: row
        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        spacing: 14
        Repeater {
            model: shelf.part.rows
            MedalState {
                required property ElementNode element
                view: element
                y: (row.height - height) / 2
            }
        }
    }
}
