import QtQuick
import Life.Bridge
import Life.Paint
import Life.Parts
import Life.Theme

// A zone of the map, around its place: a cloud until it is found, then a pin with its name.
Item {
    id: zone

    required property ElementNode view
    readonly property ElementNode pin: view.part("pin")
    readonly property bool found: pin.color !== "closed"
    readonly property bool chosen: pin.color === "highlight"
    readonly property bool done: pin.color === "inactive"
    // Its place on the map, and its sign.
    readonly property var about: ({
        ExploreIsland: [160, 262, "🧭"], Plane: [84, 206, "🛩️"], Cave: [112, 112, "🕯️"],
        Mountain: [228, 84, "⛰️"], Bunker: [292, 184, "🚪"], IslandCenter: [184, 176, "💛"]
    })[view.part("zone").icon]

    component Cloud: Cutout {
        x: -48
        width: 96
        height: 56
        d: "M20 54 a17 17 0 0 1 -2 -33 a22 22 0 0 1 40 -8 a16 16 0 0 1 22 12 a15 15 0 0 1 -2 29 Z"
    }
    Cloud { visible: !zone.found; y: -20; fill: "#33206070" }
    Cloud { visible: !zone.found; y: -26; fill: Theme.card }
    Serif {
        visible: !zone.found
        x: -width / 2
        y: 6 - height / 2
        text: "?"
        font.pixelSize: 20
        strong: true
        color: Theme.field
        Accessible.ignored: true
    }
    Pressable {
        id: button
        visible: zone.found
        x: -24
        y: -24
        width: 48
        height: 48
        ringRadius: 24
        label: zone.pin.text
        enabled: zone.pin.interactable
        scale: zone.chosen ? 1.15 : 1
        onClicked: zone.pin.press()
        Behavior on scale {
            NumberAnimation { duration: Theme.motion.popIn; easing.type: Easing.OutBack }
        }
        Paper {
            anchors.fill: parent
            radius: 24
            depth: 3
            sink: button.sink
            color: zone.done ? "#D9D4DD" : Theme.card
            edge: zone.chosen ? Theme.sunEdge : Theme.airEdge
            border.width: zone.chosen ? 4 : 0
            border.color: Theme.sun
            Icon {
                anchors.centerIn: parent
                name: zone.about[2]
                size: 24
                opacity: zone.done ? .35 : 1
            }
        }
        Twinkle {
            anchors.fill: parent
            anchors.margins: -12
            visible: zone.chosen
        }
    }
    Pill {
        visible: zone.found
        x: -width / 2
        y: 26
        height: 22
        size: 12
        text: zone.pin.text
        gold: zone.chosen
        accent: Theme.plain
        opacity: zone.done ? .7 : 1
        Accessible.ignored: true
        MouseArea {
            anchors.fill: parent
            onClicked: zone.pin.press()
        }
    }
    Sparks { part: zone.view.part("particles") }
}
