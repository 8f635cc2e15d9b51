pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Theme

// The nine sets on which stories are played, cut from paper, and a prisoner's cell. The title takes the top, the middle is left to the actors,
// and the card's hills cover the floor.
Item {
    id: stage

    property string design
    property Accent accent: Theme.story(design)
    readonly property bool night: Theme.dark
    readonly property color shade: accent.base
    readonly property color light: Qt.lighter(accent.stage, 1.3)
    readonly property color lamp: "#FFD765"
    readonly property color curtain: night ? "#4A2344" : "#6E2F52"
    readonly property color daylight: night ? "#2F2C63" : "#BFE6F2"

    // Each set is a list of pieces from the back to the front: [fill, path] or [line, path, width].
    readonly property var sets: ({
        blue: () => [ // rain and moon
            ["#22FFE3A0", disc(312, 80, 32)], ["#FFE3A0", disc(312, 80, 21)],
            ["#66FFFFFF", "M40 60 l-5 16 M84 54 l-5 16 M132 60 l-5 16 M20 100 l-5 16 M176 56 l-5 16 M222 66 l-5 16 M258 56 l-5 16 M352 104 l-5 16 M142 104 l-5 16 M274 92 l-5 16 M346 136 l-5 16", 2],
            [shade, "M84 88 h10 v24 h-10 Z"], [light, "M30 120 h70 v52 h-70 Z"], [shade, "M20 122 L65 80 L110 122 Z"],
            [lamp, "M54 172 v-26 a11 11 0 0 1 22 0 v26 Z"], ["#C98D2E", disc(71, 156, 1.8)]],
        yellow: () => [ // a kitchen in the morning
            ["#33FFFFFF", "M24 124 L100 62 L250 170 L80 170 Z"],
            ["#FFF8E8", box(20, 56, 82, 72)], [daylight, box(25, 61, 72, 62)],
            [night ? "#F6DFA6" : "#FFB53E", disc(76, 108, 13)], [night ? "#3C3A78" : "#82C99A", "M25 112 Q50 102 97 118 V123 H25 Z"],
            ["#FFF8E8", "M61 61 v62 M25 90 h72", 3],
            ["#EE7B62", "M16 52 h28 q-2 30 -22 42 l-6 26 Z M106 52 h-28 q2 30 22 42 l6 26 Z"],
            [shade, box(12, 128, 98, 6)], [shade, box(262, 84, 88, 5)],
            ["#FFF8E8", "M270 66 h18 v12 q0 6 -6 6 h-6 q-6 0 -6 -6 Z"], ["#FFF8E8", "M288 70 q9 3 0 9", 2.5],
            ["#EE7B62", box(304, 64, 15, 20)], ["#5FB081", box(326, 70, 16, 14)], ["#FFF8E8", box(303, 60, 17, 5) + box(325, 66, 18, 5)]],
        cyan: () => [ // by the water
            ["#26FFF3C8", disc(312, 82, 30)], [night ? "#F6DFA6" : lamp, disc(312, 82, 19)],
            ["#B3FFFFFF", "M120 66 q6 -7 11 0 q5 -7 11 0 M236 62 q5 -6 9 0 q4 -6 9 0", 2],
            [light, waves(126, 0)],
            ["#FFF8E8", "M60 60 L60 122 L22 122 Z"], ["#EE7B62", "M65 76 L65 122 L92 122 Z"],
            ["#7A4A3A", "M18 127 h80 l-14 19 h-54 Z"],
            [accent.stage, waves(142, -18)], ["#66FFFFFF", "M300 120 h24 M292 134 h14 M116 150 h20", 2]],
        green: () => [ // the park
            [night ? "#F6DFA6" : lamp, disc(318, 78, 17)],
            ["#40FFFFFF", "M226 84 a10 10 0 0 1 4 -19 a14 14 0 0 1 26 -2 a11 11 0 0 1 6 21 Z"],
            ["#7A4A3A", "M52 108 h12 l3 66 h-18 Z"],
            [shade, disc(36, 104, 23) + disc(80, 104, 23)], [light, disc(58, 84, 29)],
            ["#EE7B62", disc(46, 80, 3.5) + disc(70, 92, 3.5) + disc(30, 108, 3.5) + disc(86, 110, 3.5)],
            ["#59FFFFFF", "M290 164 v-30 M306 164 v-30 M322 164 v-30 M338 164 v-30 M354 164 v-30 M284 143 h78", 4]],
        pink: () => [ // dusk, and a string of lights
            ["#33FFD6BF", disc(58, 156, 58)], ["#FFC9A0", disc(58, 156, 38)],
            [shade, "M4 176 v-36 h18 v-14 h16 v26 h14 v-12 h22 v36 Z M318 176 v-52 h20 v14 h22 v38 Z"],
            [shade, "M0 54 Q92 92 183 56 Q274 92 366 54", 1.5],
            ["#33FFE3A0", bulbs(10)], ["#FFE9B0", bulbs(4.5)]],
        red: () => [ // the street
            [Qt.alpha(shade, .4), "M100 176 v-84 h36 v22 h30 v-34 h40 v44 h34 v-26 h42 v78 Z"],
            [shade, "M10 176 v-112 h46 v30 h40 v82 Z"],
            [night ? lamp : light, box(19, 74, 10, 13) + box(37, 98, 10, 13) + box(19, 122, 10, 13) + box(76, 106, 10, 13)],
            [light, box(37, 74, 10, 13) + box(19, 98, 10, 13) + box(37, 122, 10, 13) + box(62, 130, 10, 13)],
            [night ? "#33FFE3A0" : "#1AFFE3A0", "M316 76 h14 l26 96 h-78 Z"],
            [shade, "M346 176 v-100 q0 -14 -14 -14 q-9 0 -9 9", 4], [lamp, "M313 78 a10 10 0 0 1 20 0 Z"]],
        beige: () => [ // a desk and a window
            ["#FFF8E8", box(268, 54, 80, 66)], [daylight, box(273, 59, 70, 56)],
            [night ? "#F6DFA6" : "#FFFFFF", disc(326, 100, 8)], ["#FFF8E8", "M273 66 h70 M273 74 h70 M273 82 h70", 3],
            [night ? "#66FFE9A8" : "#55FFF8E8", "M58 88 l20 -10 l32 56 h-60 Z"],
            ["#34264B", "M30 134 l-6 -32 l30 -26", 3.5], ["#24805A", "M48 72 q12 -12 24 -2 l8 9 l-24 13 Z"],
            ["#34264B", box(19, 130, 24, 4)], ["#C8432F", box(68, 127, 32, 7)], ["#4F69D0", box(72, 120, 26, 7)],
            ["#8A5A3C", box(8, 134, 104, 8) + box(14, 142, 7, 36) + box(72, 142, 34, 36)], ["#FFF8E8", "M84 151 h10", 2]],
        black: () => [ // an empty stage in one light
            ["#12FFF3C8", "M202 0 h28 L348 172 H84 Z"], ["#12FFF3C8", "M208 0 h16 L312 172 H120 Z"],
            ["#24FFF3C8", "M84 172 q0 -15 132 -15 q132 0 132 15 q0 15 -132 15 q-132 0 -132 -15 Z"],
            [curtain, "M0 28 A28 28 0 0 1 28 0 H52 Q52 70 26 108 Q40 140 36 190 H0 Z M366 28 A28 28 0 0 0 338 0 H336 Q338 70 352 108 Q344 140 346 190 H366 Z"],
            ["#1FFFFFFF", "M16 8 Q18 66 8 108 Q14 146 12 190 M35 4 Q36 70 17 108 Q27 142 25 190 M352 8 Q352 66 360 108 Q355 146 356 190", 2],
            [lamp, "M12 106 q8 5 16 1 l-1 6 q-8 4 -16 -1 Z M350 106 q6 4 14 0 v6 q-8 4 -14 0 Z"]],
        cell: () => [ // bars of light
            ["#1FFFF3C8", "M26 62 h14 L210 176 h-90 Z"], ["#1FFFF3C8", "M46 62 h14 L300 176 h-80 Z"],
            ["#1FFFF3C8", "M66 62 h14 L366 164 v12 h-56 Z"],
            ["#171126", box(20, 56, 66, 56)], [night ? "#B9B4E8" : "#FFE9B8", box(26, 62, 14, 44) + box(46, 62, 14, 44) + box(66, 62, 14, 44)],
            ["#26FFFFFF", "M20 130 h30 M36 130 v12 M28 142 h34 M306 66 h36 M326 66 v12 M296 78 h40", 2]],
        gold: () => [ // a feast
            [shade, "M0 52 Q183 80 366 52", 1.5], ["#C8432F", pennants(0)], ["#FFF8E8", pennants(1)], ["#24805A", pennants(2)],
            ["#33FFFFFF", disc(58, 106, 30)],
            ["#8A5A3C", "M58 144 v-26 M40 114 q0 14 18 14 q18 0 18 -14 M49 144 h18", 3.5],
            ["#FFF8E8", box(37, 100, 6, 14) + box(55, 96, 6, 22) + box(73, 100, 6, 14)],
            ["#EE7B62", disc(40, 94, 3.5) + disc(58, 90, 3.5) + disc(76, 94, 3.5)],
            ["#FFF8E8", "M12 146 h342 l6 32 h-354 Z"], ["#C8432F", "M11 153 h344", 3]]
    })

    function disc(x: real, y: real, r: real): string {
        return `M${x - r} ${y} a${r} ${r} 0 1 0 ${2 * r} 0 a${r} ${r} 0 1 0 ${-2 * r} 0 Z `
    }
    function box(x: real, y: real, w: real, h: real): string {
        return `M${x} ${y} h${w} v${h} h${-w} Z `
    }
    function waves(y: real, from: real): string {
        return `M${from} ${y} ` + "q9 -7 18 0 q9 7 18 0 ".repeat(11) + `V184 H${from} Z`
    }
    // How far a string of this length hangs down at x.
    function sag(x: real, length: real, depth: real): real {
        const t = x % length / length
        return 4 * depth * t * (1 - t)
    }
    function bulbs(r: real): string {
        let path = ""
        for (let x = 18.3; x < 366; x += 36.6)
            path += disc(x, 60 + sag(x, 183, 18), r)
        return path
    }
    function pennants(first: int): string {
        let path = ""
        for (let x = 18 + 30 * first; x < 366; x += 90)
            path += `M${x - 10} ${52 + sag(x, 366, 14)} h20 l-10 18 Z `
        return path
    }

    width: 366
    height: 196
    clip: true
    Accessible.ignored: true

    Repeater {
        model: stage.sets[stage.design] ? stage.sets[stage.design]() : []
        Cutout {
            required property var modelData
            readonly property bool line: modelData.length > 2
            width: stage.width
            height: stage.height
            d: modelData[1]
            fill: line ? "transparent" : modelData[0]
            stroke: line ? modelData[0] : "transparent"
            strokeWidth: line ? modelData[2] : 0
        }
    }
}
