pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The map, and under it who comes along, my energy, and the way out of the camp.
Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode start: view.part("start")
    readonly property ElementNode price: view.part("price")

    function choose(by: int) {
        const open = []
        for (let i = 0; i < zones.count; ++i) {
            const zone = zones.itemAt(i) as HikeZoneContainer
            if (zone.found && !zone.done)
                open.push(zone)
        }
        open.sort((a, b) => a.x - b.x)
        if (open.length > 1)
            open[(open.findIndex(zone => zone.chosen) + by + open.length) % open.length].pin.press()
    }
    Hotkey {
        keys: [Qt.Key_Left, Qt.Key_Right]
        repeats: true
        onPressed: key => popup.choose(key === Qt.Key_Left ? -1 : 1)
    }
    EnterKey { onPressed: popup.start.press() }

    PopupCard {
        id: card
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        stageHeight: map.height + 4
        accent: Accent {
            base: map.sea // no hills in it
            stage: map.sea
        }
        Accessible.name: popup.view.part("header").text
        stage: IslandMap {
            id: map
            // A low window gets a smaller map, so that the button stays in sight.
            width: Math.min(card.width, Math.max(240, card.room - 250) * 366 / 380)
            x: (card.width - width) / 2
            Repeater {
                id: zones
                model: popup.view.part("zones").rows
                HikeZoneContainer {
                    required property ElementNode element
                    view: element
                    x: about[0] * map.unit
                    y: about[1] * map.unit
                }
            }
        }
        footer: ActionButton {
            width: parent.width
            gold: true
            text: popup.start.text
            onPressStarted: popup.start.touched()
            onClicked: popup.start.press()
            Pill {
                visible: popup.price.active
                x: parent.width - width - 12
                anchors.verticalCenter: parent.verticalCenter
                size: 14
                icon: popup.start.icon
                text: popup.price.text
            }
        }

        ViewRows {
            width: parent.width
            part: popup.view.part("companion")
        }
        EnergyBar {
            width: parent.width
            stat: popup.view.part("energy")
        }
    }
}
