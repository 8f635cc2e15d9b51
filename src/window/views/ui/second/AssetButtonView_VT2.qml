import QtQuick
import Life.Bridge
import Life.Faces
import Life.Theme

MenuTile {
    id: tile

    readonly property ElementNode cost: view.part("price")

    pictureHeight: 84
    price: cost.active ? Theme.money(cost.text) : ""
    picture: Thing {
        anchors.fill: parent
        radius: 14
        layers: tile.view.part("picture").icon
        night: Theme.dark
    }
}
