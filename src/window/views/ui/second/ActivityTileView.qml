import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

MenuTile {
    id: tile

    readonly property ElementNode bar: view.part("bar")
    readonly property ElementNode toggle: view.part("toggle")
    readonly property ElementNode soon: view.part("comingSoon")
    readonly property ElementNode car: view.part("carIcon")
    readonly property ElementNode home: view.part("realEstateIcon")

    iconSize: view.part("fullIcon").active ? 40 : 32
    ownPicture: car.active || home.active
    picture: Rectangle { // a car stands on its road, a house on its lawn
        visible: tile.ownPicture
        anchors.fill: parent
        radius: 14
        color: Theme.sky.soft
        opacity: tile.locked ? .4 : 1

        Rectangle {
            y: parent.height - height
            width: parent.width
            height: 18
            radius: 9
            color: tile.car.active ? Theme.inkMute : Theme.leaf.base
        }
        Icon {
            anchors.centerIn: parent
            name: tile.car.active ? tile.car.icon : tile.home.icon
            size: tile.iconSize * 1.25
        }
    }
    locked: view.part("lock").active || soon.active
    detail: soon.active ? soon.text : view.part("description").text || (bar.active ? view.part("barTitle").text : "")
    foot: [
        Bar {
            visible: tile.bar.active
            width: parent.width
            value: tile.bar.fill
            fill: Theme.accent(tile.bar.color).base
            label: Math.floor(100 * tile.bar.fill + .001) + "%"
        },
        Toggle {
            visible: tile.toggle.active
            anchors.horizontalCenter: parent.horizontalCenter
            width: 56
            height: 32
            label: tile.button.text
            activeFocusOnTab: false // the tile is the switch
            on: tile.toggle.on
            onToggled: tile.button.press()
        }
    ]
}
