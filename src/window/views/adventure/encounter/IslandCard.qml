import QtQuick
import Life.Parts
import Life.Theme

// The card of a popup that opens with a picture of the island.
PopupCard {
    id: card

    property alias picture: scenery.name

    closable: false
    stageHeight: scenery.implicitHeight
    accent: Accent {
        base: "transparent"
        stage: scenery.sky
        stageInk: Theme.ink
    }
    stage: IslandPicture {
        id: scenery
        width: card.width
        height: implicitHeight - 4
    }
}
