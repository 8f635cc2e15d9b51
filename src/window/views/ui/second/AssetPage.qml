import QtQuick
import Life.Bridge

Rectangle {
    id: dot

    required property ElementNode view

    implicitWidth: 10
    implicitHeight: 10
    radius: 5
    color: view.part("disabled").color

    Rectangle {
        anchors.fill: parent
        radius: 5
        color: dot.view.part("enabled").color
        opacity: dot.view.part("enabled").alpha
    }
}
