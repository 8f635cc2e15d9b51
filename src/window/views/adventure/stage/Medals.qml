pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Item {
    id: shelf

    required property ElementNode part

    width: parent ? parent.width : 0
    height: row.height

    Row {
        id: row
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 14
        Repeater {
            model: shelf.part.rows
            MedalState {
                required property ElementNode element
                view: element
            }
        }
    }
}
