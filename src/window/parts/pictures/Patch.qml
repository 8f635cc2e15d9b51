import QtQuick
import Life.Paint
import Life.Theme

// A gang's sign on a stitched paper badge.
Item {
    id: patch

    property string emoji
    property Accent accent: Theme.coral
    readonly property string shield: "M24 2 C30 5.5 37 6.5 44 6.5 V24 C44 35 35 42 24 46 C13 42 4 35 4 24 V6.5 C11 6.5 18 5.5 24 2 Z"

    Cutout {
        y: patch.height / 24
        width: patch.width
        height: patch.height
        boxWidth: 48
        boxHeight: 48
        d: patch.shield
        fill: patch.accent.edge
    }
    Cutout {
        anchors.fill: parent
        boxWidth: 48
        boxHeight: 48
        d: patch.shield
        fill: Theme.card
        stroke: patch.accent.base
        strokeWidth: 3
    }
    Cutout { // the stitches
        anchors.fill: parent
        boxWidth: 48
        boxHeight: 48
        d: "M22.6 7.4 L20 8.4 M17.2 9.3 L14.4 9.9 M11.6 10.3 L8.8 10.5 M8.3 13.4 V16.2 M8.3 19.2 V22 M8.4 25 L8.9 27.8 M10 30.6 L11.5 33 M13.5 35.2 L15.7 37 M18.2 38.7 L20.8 40 "
           + "M25.4 7.4 L28 8.4 M30.8 9.3 L33.6 9.9 M36.4 10.3 L39.2 10.5 M39.7 13.4 V16.2 M39.7 19.2 V22 M39.6 25 L39.1 27.8 M38 30.6 L36.5 33 M34.5 35.2 L32.3 37 M29.8 38.7 L27.2 40"
        fill: "transparent"
        stroke: patch.accent.base
        strokeWidth: 1
    }
    Text {
        anchors.centerIn: parent
        text: patch.emoji
        textFormat: Text.PlainText
        font.family: Theme.emoji
        font.pixelSize: Math.max(1, patch.width * .42)
        Accessible.ignored: true
    }
}
