import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Avatar {
    id: seat

    required property ElementNode view

    accent: Theme.plain

    PersonFace {
        anchors.fill: parent
        part: seat.view.part("face")
        round: true
    }
}
