pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

// Stars or hearts that fly out from a place, once.
Item {
    id: sparks

    required property ElementNode part
    readonly property bool hearts: part.icon === "Heart"
    property real flight: 1

    visible: part.active && flight < 1
    Connections {
        target: sparks.part
        function onEffect() { fly.restart() }
    }
    NumberAnimation {
        id: fly
        target: sparks
        property: "flight"
        from: 0
        to: 1
        duration: 1200
        easing.type: Easing.OutCubic
    }
    Repeater {
        model: 12
        Icon {
            required property int index
            readonly property real way: 2 * Math.PI * index / 12 + index % 3
            x: Math.cos(way) * (50 + 110 * sparks.flight) - width / 2
            y: Math.sin(way) * (30 + 60 * sparks.flight) - height / 2
            name: sparks.hearts ? "💗" : sparks.part.icon === "GoldStar" ? "⭐" : "✨"
            size: 12 + 4 * (index % 3)
            opacity: 1 - sparks.flight
        }
    }
}
