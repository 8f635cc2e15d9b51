pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme
import Life.Paint

// The paper theatre by the sea: sun, three cut waves, sand, palms and the tail of the plane.
Item {
    id: scene

    property real sunX: 80
    property real sunY: 110
    property real sunRadius: 56
    property real horizon: height - 96
    property real dusk: 0
    default property alias actor: actors.data
    readonly property real side: Theme.sideOf(width)

    // The sun sets and rises.
    function passNight() {
        night.restart()
    }

    clip: true

    SequentialAnimation {
        id: night
        NumberAnimation { target: scene; property: "dusk"; to: 1; duration: Theme.motion.year / 2; easing.type: Easing.InQuad }
        NumberAnimation { target: scene; property: "dusk"; to: 0; duration: Theme.motion.year; easing.type: Easing.OutQuad }
    }
    IslandPlaces { id: paint }
    Rectangle {
        width: parent.width
        height: scene.horizon + 12
        gradient: Gradient {
            GradientStop { position: 0; color: Theme.childSky.top }
            GradientStop { position: .6; color: Theme.childSky.middle }
            GradientStop { position: 1; color: Theme.childSky.horizon }
        }
    }
    Rectangle {
        x: scene.sunX - radius
        y: scene.sunY - radius + scene.dusk * (scene.horizon - scene.sunY + radius)
        width: 2 * radius
        height: width
        radius: scene.sunRadius
        color: Theme.sun
    }
    Repeater {
        model: [[paint.deep, paint.waves(6, 0)], [paint.sea, paint.waves(17, -18)], [paint.shallows, paint.waves(28, -6)],
            [paint.foam, "M0 40 Q120 30 230 38 Q320 44 366 32 V176 H0 Z"], [paint.sand, "M0 44 Q120 35 230 42 Q320 48 366 36 V176 H0 Z"]]
        Cutout {
            required property var modelData
            y: scene.horizon
            width: scene.width
            height: 176
            boxWidth: 366
            boxHeight: 176
            d: modelData[1]
            fill: modelData[0]
        }
    }
    Rectangle {
        y: scene.horizon + 170
        width: parent.width
        height: Math.max(0, parent.height - y)
        color: paint.sand
    }
    Pieces {
        x: scene.width - scene.side - width
        y: scene.horizon - 62
        width: 170
        height: 120
        box: Qt.size(170, 120)
        pieces: [["#FFF8E8", "M44 80 L64 44 L76 43 L73 82 Z"], [paint.rust, "M58 55 L64 44 L76 43 L75 55 Z"], ["#E4DCCB", "M50 72 L82 68 L84 73 L48 78 Z"],
            [paint.foam, "M38 82 h42", 3], ...paint.palm(146, 108, .62, paint.bark, paint.darkLeaf)]
    }
    Item {
        id: actors
        anchors.fill: parent
    }
    Rectangle {
        anchors.fill: parent
        color: Theme.deathSky.middle
        opacity: scene.dusk * .6
    }
}
