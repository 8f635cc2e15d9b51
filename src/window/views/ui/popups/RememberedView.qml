import QtQuick
import Life.Bridge
import Life.Faces
import Life.Theme

// A face before the moon.
Item {
    id: night

    required property ElementNode view

    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 18
        width: 140
        height: width
        radius: width / 2
        color: Theme.moon
    }
    PersonFace {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 20
        width: 164
        height: 164
        part: night.view.part("face")
    }
}
