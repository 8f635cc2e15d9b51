pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme
import Life.Paint
import Life.Parts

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
    readonly property bool moonlit: Theme.dark
    readonly property var water: moonlit ? ["#22376F", "#2A5C94", "#4A7FB0"] : [paint.deep, paint.sea, paint.shallows]
    readonly property color foam: moonlit ? "#A9B8DC" : paint.foam
    readonly property color sand: moonlit ? "#6E5A8C" : paint.sand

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
    Stars {
        model: scene.moonlit ? 26 : 0
        sky: Qt.size(scene.width, scene.horizon - 40)
    }
    Rectangle {
        x: scene.sunX - radius
        y: scene.sunY - radius + scene.dusk * (scene.horizon - scene.sunY + radius)
        width: 2 * radius
        height: width
        radius: scene.sunRadius
        color: scene.moonlit ? Theme.moon : Theme.sun
    }
    Repeater {
        model: [[scene.water[0], paint.waves(6, 0)], [scene.water[1], paint.waves(17, -18)], [scene.water[2], paint.waves(28, -6)],
            [scene.foam, "M0 40 Q120 30 230 38 Q320 44 366 32 V176 H0 Z"], [scene.sand, "M0 44 Q120 35 230 42 Q320 48 366 36 V176 H0 Z"]]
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
        color: scene.sand
    }
    Pieces {
        x: scene.width - scene.side - width
        y: scene.horizon - 62
        width: 170
        height: 120
        box: Qt.size(170, 120)
        pieces: [[scene.moonlit ? "#9C93C0" : "#FFF8E8", "M44 80 L64 44 L76 43 L73 82 Z"], [scene.moonlit ? "#8A4F78" : paint.rust, "M58 55 L64 44 L76 43 L75 55 Z"],
            [scene.moonlit ? "#7F76A8" : "#E4DCCB", "M50 72 L82 68 L84 73 L48 78 Z"], [scene.foam, "M38 82 h42", 3],
            ...paint.palm(146, 108, .62, scene.moonlit ? "#2E2347" : paint.bark, scene.moonlit ? "#1B4A55" : paint.darkLeaf)]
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
