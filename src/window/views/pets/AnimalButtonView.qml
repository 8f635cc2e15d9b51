import QtQuick
import Life.Faces

SomebodyRow {
    id: sheet
    face: DogPicture {
        anchors.fill: parent
        name: sheet.button.icon
        headOnly: true
    }
}
