pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// What has changed comes up, and arrows rise or fall around it.
Item {
    id: burst

    required property ElementNode view
    readonly property ElementNode change: view.part("modification")
    readonly property bool up: change.icon === "up"
    property real flight: 1

    implicitWidth: 160
    implicitHeight: 120
    visible: change.icon !== "" && flight < 1
    Connections {
        target: burst.view
        function onEffect() { fly.restart() }
    }
    NumberAnimation {
        id: fly
        target: burst
        property: "flight"
        from: 0
        to: 1
        duration: 1000
        easing.type: Easing.OutCubic
    }
    Icon {
        anchors.centerIn: parent
        name: burst.view.part("parameter").icon
        size: 48
        scale: Math.min(1, .4 + 2 * burst.flight)
        opacity: Math.min(1, 3 - 3 * burst.flight)
    }
    Repeater {
        model: 8
        Icon {
            required property int index
            x: burst.width * (index + .5) / 8 - width / 2
            y: burst.height / 2 + (burst.up ? -1 : 1) * (burst.flight * (30 + 13 * (index % 3)) - 12) - height / 2
            name: burst.change.icon
            size: 14 + 4 * (index % 2)
            color: Theme.accent(burst.change.color).base
            opacity: 1 - burst.flight
        }
    }
}
