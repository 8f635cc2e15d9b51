import QtQuick

// The island's three buildings at their six levels, as the pieces of a `Drawing`.
QtObject {
    readonly property string wood: "#94643F"
    readonly property string plank: "#C99557"
    readonly property string straw: "#E2AE48"
    readonly property string leaf: "#3E9D68"
    readonly property string stone: "#9C93AB"
    readonly property string dark: "#4A3B6B"
    readonly property string red: "#D9694C"
    readonly property var ground: ["M4 44 H44", "#E2BC78", 4]
    readonly property var stakes: ["M5 43 V24 l3 -5 l3 5 V43 Z M13 43 V22 l3 -5 l3 5 V43 Z M21 43 V24 l3 -5 l3 5 V43 Z M29 43 V22 l3 -5 l3 5 V43 Z M37 43 V24 l3 -5 l3 5 V43 Z", plank]

    readonly property var pieces: ({
        "Corner/0": [ground, ["M10 40 Q24 46 38 40", "#CFA45C", 2.5], ["M8 40 q1 -6 7 -5 q4 2 2 6 Z", stone]],
        "Corner/1": [ground, ["M5 42 Q20 30 44 40 Q26 47 5 42 Z", leaf], ["M9 41 L40 39", "#93D49A", 1.4], ["M7 38 q1 -6 8 -5 q4 2 1 6 Z", "#FFF8E8"]],
        "Corner/2": [ground, ["M36 43 V17", wood, 3], ["M3 43 L36 14 L43 18 L13 43 Z", leaf], ["M20 41 H32", straw, 3]],
        "Corner/3": [ground, ["M3 43 L24 12 L45 43 Z", "#F3B93B"], ["M24 12 L45 43 H33 Z", "#E0921A"], ["M17 43 L24 26 L30 43 Z", dark]],
        "Corner/4": [ground, ["M9 43 V24 H39 V43 Z", plank], ["M2 27 L24 8 L46 27 Z", straw], ["M19 43 V31 H29 V43 Z", dark]],
        "Corner/5": [ground, ["M11 43 V32 M37 43 V32 M20 43 L22 33 M27 43 L28 33 M21 39 H27", wood, 2.4], ["M9 32 V17 H39 V32 Z", plank],
            ["M5 32 H43", wood, 2.6], ["M2 19 L24 2 L46 19 Z", straw], ["M21 31 V21 H29 V31 Z", red], ["M12 22 h6 v5 h-6 Z M32 22 h5 v5 h-5 Z", "#BFE0FF"]],
        "Improvements/0": [ground, ["M22 43 L25 29", wood, 2.4], ["M12 43 l-2 -5 M14 43 l1 -6 M35 43 l2 -5", leaf, 1.6]],
        "Improvements/1": [ground, ["M4 43 q0 -8 6 -8 t6 8 Z M18 44 q0 -10 6 -10 t7 10 Z M33 43 q0 -7 5 -7 t6 7 Z", stone]],
        "Improvements/2": [ground, ["M8 43 V28 M24 43 V27 M40 43 V28", wood, 3.2], ["M4 33 H44 M4 39 H44", plank, 2.4]],
        "Improvements/3": [ground, stakes, ["M4 34 H44", wood, 2]],
        "Improvements/4": [ground, stakes, ["M17 43 V30 Q24 22 31 30 V43 Z", wood], ["M8 24 V14 M40 24 V14", wood, 2],
            ["M8 4 q7 9 0 11 q-7 -2 0 -11 Z M40 4 q7 9 0 11 q-7 -2 0 -11 Z", "#F58A33"]],
        "Improvements/5": [ground, ["M17 40 L19 16 M31 40 L29 16 M24 10 V1", wood, 2.4], ["M15 22 V16 H33 V22 Z", wood], ["M12 14 L24 7 L36 14 Z", straw],
            ["M25 0 L35 3 L25 6 Z", red], ["M4 43 V31 l4 -4 l4 4 l4 -4 l4 4 l4 -4 l4 4 l4 -4 l4 4 l4 -4 l4 4 V43 Z", plank], ["M19 43 V35 H29 V43 Z", wood]],
        "Provisions/0": [ground, ["M18 39 h.1 M29 39 h.1 M23.5 31 h.1", wood, 10], ["M22 30 h.1 M25 30 h.1", dark, 1.6]],
        "Provisions/1": [ground, ["M19 25 V20 H29 V25", dark, 2.2], ["M8 43 V25 H40 V43 Z", red], ["M15 26 V42 M33 26 V42", "#F6DFA6", 2]],
        "Provisions/2": [ground, ["M7 43 V15 M41 43 V15 M4 18 H44", wood, 2.6],
            ["M15 19 q6 8 0 13 l3 4 h-6 l3 -4 q-6 -5 0 -13 Z M24 19 q6 8 0 13 l3 4 h-6 l3 -4 q-6 -5 0 -13 Z M33 19 q6 8 0 13 l3 4 h-6 l3 -4 q-6 -5 0 -13 Z", "#5F9FC4"]],
        "Provisions/3": [ground, ["M6 43 Q2 31 6 19 H24 Q28 31 24 43 Z", plank], ["M5 25 H25 M5 37 H25", wood, 1.8], ["M8 19 H22", "#35B5C4", 3],
            ["M29 43 Q29 29 37 29 T45 43 Z M34 30 V43 M40 30 V43 M30 37 H44", wood, 1.5]],
        "Provisions/4": [ground, ["M3 43 L8 33 H40 L45 43 Z", wood], ["M12 37 V24 M24 37 V18 M36 37 V24", leaf, 2],
            ["M12 28 q-9 -1 -8 -8 q8 0 8 8 q0 -8 8 -8 q1 7 -8 8 Z M24 21 q-9 -1 -8 -8 q8 0 8 8 q0 -8 8 -8 q1 7 -8 8 Z M36 28 q-9 -1 -8 -8 q8 0 8 8 q0 -8 8 -8 q1 7 -8 8 Z", leaf],
            ["M18 39 h.1 M30 39 h.1", "#F58A33", 4.5]],
        "Provisions/5": [ground, ["M6 43 V19 H42 V43 Z", plank], ["M1 21 L10 7 H38 L47 21 Z", leaf], ["M11 43 V25 H37 V43 Z", dark], ["M11 34 H37", plank, 1.8],
            ["M16 30.5 h.1 M24 30.5 h.1 M32 40 h.1", "#F3B93B", 5], ["M32 30.5 h.1 M16 40 h.1 M24 40 h.1", red, 5]]
    })
}
