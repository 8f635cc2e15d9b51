import QtQuick
import Life.Bridge
import Life.Faces
import Life.Theme

// A dog that has died, under the night sky of a popup.
Item {
    id: stage

    required property ElementNode view

    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 18
        width: 140
        height: width
        radius: width / 2
        color: Theme.moon
    }
    DogPicture {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 16
        width: 166
        height: 166
        name: stage.view.part("picture").icon
    }
}
