pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Theme

// A thing that has no emoji, cut from paper in a box of 48 x 48. `Icon` shows it under the name "drawn:harp".
Item {
    id: drawing

    property string name

    // Back to front: outline, colour, and a width where it is a stroke.
    readonly property var pieces: ({
        beacon: [
            ["M12 36 V24 C12 8 36 8 36 24 V36 Z", "#3E86CF"],
            ["M19 36 V26 C19 19 29 19 29 26 V36 Z", "#BFE0FF"],
            ["M16.5 22 C17 19 19 16.5 21.5 15.8", "#FFFFFF", 2],
            ["M9 38.5 H39", "#4A3B6B", 6]
        ],
        harp: [
            ["M16 9 V37 M20.5 11 V33 M25 14.5 V29 M29.5 15.5 V25", "#B9A7C9", 1.2],
            ["M13 43 L36 14 L41 18 L22 44 Z", "#B8702E"],
            ["M10 6 C20 1 24 17 38 14", "#F0B030", 5],
            ["M10 5 V42", "#E0921A", 4.5],
            ["M8 44 H25", "#8A5226", 4.5]
        ],
        harmonica: [
            ["M2 24 L37 8 L46 17 L46 25 L11 41 L2 32 Z", "#6F7F96"],
            ["M2 24 L37 8 L46 17 L11 33 Z", "#D5DEEA"],
            ["M11 33 L46 17 V25 L11 41 Z", "#D9553F"],
            ["M15.5 33.6 V36.2 M20.7 31.2 V33.8 M25.9 28.8 V31.4 M31.1 26.4 V29 M36.3 24 V26.6 M41.5 21.7 V24.3", "#43250A", 2.8],
            ["M13 24 L34 14.4", "#FFFFFF", 2]
        ],
        bass: [
            ["M13 23 C15 20 18 18 20 19 C18 22 20 25 23 25 C24 28 27 29 30 28 C30 32 26 33 24 35 C23 43 16 48 9 44 C1 39 2 30 8 27 C10 26 12 25 13 23 Z", "#3E86CF"],
            ["M15 28 L21 26 L24 31 L18 37 Z", "#FFF4E0"],
            ["M17 31 L40 8", "#8A5226", 4],
            ["M39 9 L44 3.5", "#E2AE62", 6],
            ["M34.5 6.5 H34.6 M37 4 H37.1 M39.5 1.8 H39.6", "#9AA7B8", 2.4],
            ["M8.5 35 L13 39.5 M12.5 31.5 L16.5 35.5", "#2B2140", 2.4],
            ["M11 37 L42 6", "#F4E9D4", 0.9]
        ],
        cello: [
            ["M24 41 V47", "#9AA7B8", 1.8],
            ["M24 14 C33 13 35 20 31 25 C29 27 31 29 33 30 C39 37 32 43 24 43 C16 43 9 37 15 30 C17 29 19 27 17 25 C13 20 15 13 24 14 Z", "#C2692C"],
            ["M24 3 V26 M24 36 V40", "#43250A", 3.2],
            ["M21 4.5 H27", "#8A5226", 2.4],
            ["M19.5 29 C17.5 31 20.5 33 18.5 35 M28.5 29 C30.5 31 27.5 33 29.5 35", "#43250A", 1.3],
            ["M21.5 32.5 H26.5", "#F6DFA6", 1.6],
            ["M4 33 L45 24", "#E2AE62", 1.6]
        ],
        grandPiano: [
            ["M12 23 L38 4 C42 5 44 8 44 10 L19 23 Z", "#7A68A3"],
            ["M37 12 L34 23", "#E9AE35", 1.6],
            ["M9 33 V44 M23 33 V42 M40 31 V44", "#4A3B6B", 3.4],
            ["M9 22 H41 C44 22 45 24 45 27 C45 31 43 33 40 33 H3 V28 H9 Z", "#4A3B6B"],
            ["M3 26 H28 V31 H3 Z", "#FFFDF8"],
            ["M7 26.6 V28.4 M10.5 26.6 V28.4 M17 26.6 V28.4 M20.5 26.6 V28.4 M24 26.6 V28.4", "#2B2140", 1.5]
        ]
    })

    CampDrawings { id: camp }
    Rectangle { // the beacon's slow light
        visible: drawing.name === "beacon"
        anchors.centerIn: parent
        width: parent.width * 1.25
        height: width
        radius: width / 2
        color: Qt.alpha("#5AA9F5", .6)
        SequentialAnimation on opacity {
            running: drawing.name === "beacon" && !Theme.motion.reduced
            loops: Animation.Infinite
            NumberAnimation { to: 1; duration: 1200; easing.type: Easing.InOutSine }
            NumberAnimation { to: .2; duration: 1200; easing.type: Easing.InOutSine }
        }
    }
    Repeater {
        model: drawing.pieces[drawing.name] || camp.pieces[drawing.name] || []
        Cutout {
            required property var modelData
            anchors.fill: parent
            boxWidth: 48
            boxHeight: 48
            d: modelData[0]
            fill: modelData[2] ? "transparent" : modelData[1]
            stroke: modelData[2] ? modelData[1] : "transparent"
            strokeWidth: modelData[2] || 0
        }
    }
}
