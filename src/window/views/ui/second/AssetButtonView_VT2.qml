import QtQuick
import Life.Bridge
import Life.Faces
import Life.Paint
import Life.Theme

MenuTile {
    id: tile

    readonly property ElementNode cost: view.part("price")

    paper: Theme.slot("AssetBtn", Theme.card)
    ownPicture: true
    pictureHeight: (width - 28) * .7 // as wide as it is drawn
    price: cost.active ? Theme.money(cost.text) : ""
    picture: Rectangle {
        anchors.fill: parent
        radius: 14
        color: Theme.slot("AssetPattern", Theme.inset)

        Thing {
            anchors.fill: parent
            radius: 14
            layers: tile.view.part("picture").icon
            night: Theme.dark
        }
        Cutout { // a corner, as those that hold a photograph in an album
            width: 22
            height: 22
            boxWidth: 22
            boxHeight: 22
            fill: Theme.slot("AssetTriangle", Theme.leaf.soft)
            d: "M0 22 V6 Q0 0 6 0 H22 Z"
        }
    }
}
