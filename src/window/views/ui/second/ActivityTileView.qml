import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

MenuTile {
    id: tile

    readonly property ElementNode bar: view.part("bar")
    readonly property ElementNode toggle: view.part("toggle")
    readonly property ElementNode soon: view.part("comingSoon")

    locked: view.part("lock").active || soon.active
    detail: soon.active ? soon.text : view.part("description").text || (bar.active ? view.part("barTitle").text : "")
    foot: [
        Bar {
            visible: tile.bar.active
            width: parent.width
            value: tile.bar.fill
            fill: Theme.accent(tile.bar.color).base
            label: Math.round(100 * tile.bar.fill) + "%"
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
