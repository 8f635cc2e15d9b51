pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Theme

// The paper theatre: sky, sun or moon, hills, a town. One life is one day, so the sky follows the age.
Item {
    id: scene

    property string stage: "Adult"          // Baby, Child, Teenager, Adult, Old, Death
    property real sunX: 80
    property real sunY: 134
    property real sunRadius: 60
    property real horizon: height - 80      // top of the far hills
    property bool town: true
    property real townX: width - 104
    property real townScale: 1
    property var clouds: [{x: .70, y: 80, size: .9}, {x: .87, y: 116, size: .6}]
    property bool torn: true                // ends in the edge of the paper below
    property color paper: Theme.paper
    readonly property Sky sky: Theme.skyOf(stage)
    readonly property bool night: sky.night
    default property alias actor: actors.data

    implicitWidth: 390
    implicitHeight: 236
    clip: true
    Accessible.ignored: true

    // A year goes by: the sun sets and rises again behind the portrait.
    function passYear() {
        year.restart()
    }

    SequentialAnimation {
        id: year
        NumberAnimation {
            target: sun
            property: "sunk"
            from: 0
            to: 1
            duration: Theme.motion.year / 2
            easing.type: Easing.InCubic
        }
        NumberAnimation {
            target: sun
            property: "sunk"
            from: 1
            to: 0
            duration: Theme.motion.year / 2
            easing.type: Easing.OutCubic
        }
    }

    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0; color: scene.sky.top }
            GradientStop { position: .55; color: scene.sky.middle }
            GradientStop { position: 1; color: scene.sky.horizon }
        }
    }
    Stars {
        model: scene.night ? 26 : 0
        sky: Qt.size(scene.width, (scene.horizon - 40) / 2) // above the words
    }
    Item {
        id: sun
        property real sunk: 0
        x: scene.sunX
        y: scene.sunY + sunk * (scene.horizon + scene.sunRadius * 1.4 - scene.sunY)
        Rectangle {
            x: -width / 2
            y: x
            width: scene.sunRadius * 2.56
            height: width
            radius: width / 2
            color: scene.night ? "#1FFFE9B8" : "#4DFFF3C8"
        }
        Rectangle {
            x: -width / 2
            y: x
            width: scene.sunRadius * 2
            height: width
            radius: width / 2
            color: scene.night ? Theme.moon : "#FFD765"
        }
    }
    Repeater {
        model: scene.night ? [] : scene.clouds
        Cutout {
            required property var modelData
            x: modelData.x * scene.width
            y: modelData.y * scene.horizon / 156 - 6 * modelData.size
            width: 54 * modelData.size
            height: 32 * modelData.size
            boxWidth: 54
            boxHeight: 32
            opacity: .75
            fill: "#FFFFFF"
            d: "M11 28 C-1 28 -1 14 11 14 C13 2 31 2 34 12 C45 8 53 16 49 22 C51 26 47 28 43 28 Z"
        }
    }
    Cutout {
        y: scene.horizon - 2
        width: parent.width
        height: 122
        boxWidth: 390
        boxHeight: 122
        fill: scene.night ? "#3C3A78" : "#A9DDB8"
        d: "M0 28 C40 6 84 4 128 20 C176 38 214 0 264 4 C316 8 348 28 390 14 L390 122 L0 122 Z"
    }
    Cutout {
        y: scene.horizon
        width: parent.width
        height: 120
        boxWidth: 390
        boxHeight: 120
        fill: scene.night ? "#2E2F63" : "#82C99A"
        d: "M0 44 C52 22 110 36 160 40 C226 46 270 16 330 24 C356 28 376 36 390 34 L390 120 L0 120 Z"
    }
    Item {
        visible: scene.town
        x: scene.townX
        y: scene.horizon - 8
        scale: scene.townScale
        transformOrigin: Item.TopLeft
        component Piece: Cutout {
            width: 92
            height: 60
        }
        Piece {
            fill: scene.night ? "#232452" : "#5FB081"
            d: "M8 36 a11 13 0 1 1 22 0 a11 13 0 1 1 -22 0 Z M17.5 40 h3 v16 h-3 Z M72 40 a8 10 0 1 1 16 0 a8 10 0 1 1 -16 0 Z M78.8 44 h2.4 v12 h-2.4 Z"
        }
        Piece { fill: scene.night ? "#5A4A86" : "#FFF6E6"; d: "M38 30 h26 v22 h-26 Z" }
        Piece { fill: scene.night ? "#8A4F78" : "#EE7B62"; d: "M34 32 L51 17 L68 32 Z" }
        Piece { fill: scene.night ? "#FFD765" : "#8CC8E8"; d: "M43 37 h6 v6 h-6 Z" }
        Piece { fill: scene.night ? "#3B2F63" : "#C98D5E"; d: "M54 40 h6 v12 h-6 Z" }
    }
    Cutout {
        y: scene.horizon
        width: parent.width
        height: Math.max(120, scene.height - y)
        boxWidth: 390
        boxHeight: height
        fill: scene.night ? "#242650" : "#66B685"
        d: "M0 58 C70 34 120 56 200 54 C280 52 330 38 390 50 L390 900 L0 900 Z"
    }
    Item {
        id: actors
        anchors.fill: parent
    }
    Cutout {
        visible: scene.torn
        y: scene.height - 18
        width: parent.width
        height: 20
        boxWidth: 390
        boxHeight: 20
        fill: scene.paper
        d: "M0 10 C50 0 96 2 150 8 C210 15 270 2 322 4 C350 5 372 9 390 12 L390 20 L0 20 Z"
    }
}
