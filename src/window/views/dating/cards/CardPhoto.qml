import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// A face before its background, ending in the edge of the card's paper.
Backdrop {
    id: photo

    required property ElementNode face

    PersonFace {
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height - height - 2
        width: Math.min(photo.width, photo.height * .96)
        height: width
        part: photo.face
    }
    HillLine {
        x: -1
        y: parent.height - height
        width: parent.width + 2
        height: Math.min(60, photo.width * .18)
        paper: Theme.card
        behind: false
        near: false
    }
}
