import QtQuick
import Life.Paint
import Life.Theme

// Where a coloured area ends: two hills and the edge of the paper below.
Item {
    id: hills

    property color tint: Theme.plum.base
    property color paper: Theme.paper
    property color ground: "transparent" // hides what sets behind the hills
    property real strength: 1
    property bool gentle: false     // flatter, for the small stage of a popup
    property bool behind: true      // the far hill
    property bool front: true       // the paper
    property bool near: front       // the near hill, through which everything behind it shows
    readonly property string crest: gentle ? "M0 19 C53 2 102 7 160 14 C224 22 266 0 320 5 C352 7 373 14 390 12 L390 60 L0 60 Z"
                                           : "M0 22 C50 14 100 26 170 22 C236 18 262 -4 312 0 C350 3 372 14 390 12 L390 60 L0 60 Z"

    implicitHeight: 60

    Cutout {
        visible: hills.ground.a > 0
        width: parent.width
        height: parent.height
        boxWidth: 390
        boxHeight: 60
        fill: hills.ground
        d: hills.crest
    }
    Cutout {
        visible: hills.behind
        width: parent.width
        height: parent.height
        boxWidth: 390
        boxHeight: 60
        fill: Qt.alpha(hills.tint, .30 * hills.strength)
        d: hills.crest
    }
    Cutout {
        visible: hills.near
        width: parent.width
        height: parent.height
        boxWidth: 390
        boxHeight: 60
        fill: Qt.alpha(hills.tint, .45 * hills.strength)
        d: "M0 32 C60 40 130 30 200 34 C260 38 320 22 390 28 L390 60 L0 60 Z"
    }
    Cutout {
        visible: hills.front
        width: parent.width
        height: parent.height + 1
        boxWidth: 390
        boxHeight: 61
        fill: hills.paper
        d: "M0 46 C50 36 96 40 150 45 C210 51 270 38 322 40 C350 41 372 45 390 48 L390 61 L0 61 Z"
    }
}
