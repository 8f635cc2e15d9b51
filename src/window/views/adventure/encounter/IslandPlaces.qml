import QtQuick

// The places of the island, cut from paper in a box of 366 x 176. A place is the colour of its sky and its pieces from
// the back to the front: [fill, path] or [line, path, width]. The middle is left to the actors.
QtObject {
    readonly property string day: "#A8DFF0"
    readonly property string evening: "#FBC9A0"
    readonly property string sand: "#F6DDA4"
    readonly property string wetSand: "#E9C583"
    readonly property string sea: "#35B5C4"
    readonly property string shallows: "#74D6D2"
    readonly property string deep: "#1F93B0"
    readonly property string foam: "#F4FFFB"
    readonly property string leaf: "#4DAE72"
    readonly property string darkLeaf: "#2C8560"
    readonly property string paleLeaf: "#93D49A"
    readonly property string bark: "#94643F"
    readonly property string rock: "#9C93AB"
    readonly property string darkRock: "#736A8A"
    readonly property string paleRock: "#C4BCCB"
    readonly property string lamp: "#FFD765"
    readonly property string rust: "#D9694C"
    readonly property string ink: "#34264B"
    // The whole stage, with the corners of the card.
    readonly property string whole: "M0 176 V28 A28 28 0 0 1 28 0 H338 A28 28 0 0 1 366 28 V176 Z "

    readonly property var sunless: /Night$|cave|grotto|concrete|heart/ // they look the same at any hour
    readonly property var all: ({
        sky: () => [day, ...sun(310, 46), ["#66FFFFFF", cloud(150, 44, .7) + cloud(236, 104, 1)],
            ["#FFFFFF", cloud(18, 78, 1.3) + cloud(270, 140, 1.5) + cloud(-10, 150, 1.8)]],
        sea: () => [day, ...sun(300, 52), ["#FFFFFF", cloud(30, 52, 1)], [darkLeaf, "M16 100 Q44 66 66 84 Q84 78 104 100 Z"],
            [deep, waves(96, 0)], [sea, waves(116, -18)], [shallows, waves(138, -6)], [foam, "M286 112 h26 M44 132 h18 M312 134 h14", 2.5]],
        beach: () => [day, ...sun(306, 44), ["#FFFFFF", cloud(130, 38, .8)], [deep, waves(84, 0)], [sea, waves(98, -18)], [shallows, waves(112, -6)],
            [foam, "M0 116 Q120 108 220 128 Q320 148 366 130 V176 H0 Z"], [sand, "M0 120 Q120 114 220 134 Q320 154 366 137 V176 H0 Z"],
            ...palm(44, 146, 1, bark, darkLeaf), ...palm(84, 140, .62, bark, leaf), [rust, disc(322, 147, 3)]],
        reef: () => [day, ["#FFFFFF", cloud(250, 40, .9)], [sea, waves(66, 0)], [shallows, waves(88, -18)],
            [darkRock, "M0 176 V96 L20 72 L48 80 L64 112 L92 124 L104 176 Z M286 176 L298 118 L322 98 L348 106 L366 96 V176 Z"],
            [rock, "M20 72 L48 80 L64 112 L34 104 Z M322 98 L348 106 L330 126 L298 118 Z"], ["#B0F4FFFB", waves(138, -6)],
            ["#F0809A", "M112 140 v-22 M112 130 l-9 -9 M112 126 l8 -10 M268 142 v-18 M268 134 l8 -8 M268 132 l-7 -8", 4.5]],
        jungle: () => ["#BFE8B6", ["#33FFFFFF", "M170 0 h34 l60 176 h-80 Z"], [paleLeaf, "M96 20 v150 M262 10 v160 M140 30 v140", 9],
            [leaf, bushes(122, 30)], [bark, "M40 20 q8 70 -2 150 M326 20 q-10 70 2 150", 15], [darkLeaf, canopy()],
            [darkLeaf, "M74 30 q-8 40 8 62 M292 30 q10 30 -4 50", 2.5], [darkLeaf, fern(22, 160, 1.2) + fern(344, 160, 1.2)],
            ["#F0809A", disc(82, 94, 4) + disc(288, 82, 4)]],
        stream: () => ["#CDEFE0", [paleLeaf, bushes(70, 34)], [leaf, box(0, 88, 366, 88)],
            [shallows, "M232 88 h26 Q206 104 262 120 Q330 140 300 176 H120 Q226 140 204 122 Q178 100 232 88 Z"],
            [foam, "M214 108 h16 M246 134 h26", 2.5], [paleRock, oval(96, 140, 20, 10) + oval(316, 128, 14, 8)],
            ...palm(40, 136, 1, bark, darkLeaf), [darkLeaf, fern(346, 156, 1.1)]],
        lake: () => [day, ...sun(56, 42), [paleRock, "M170 92 L256 26 L300 62 L322 50 L366 88 Z"], [leaf, bushes(86, 24)],
            [sea, box(0, 96, 366, 80)], [shallows, oval(183, 138, 170, 30)], [foam, "M60 112 h30 M276 116 h36", 2.5],
            [darkLeaf, "M20 160 l-4 -52 M32 160 v-62 M44 160 l6 -44 M340 160 l-4 -40 M352 160 v-50", 3], [bark, "M32 98 v12 M16 106 l1 11 M352 108 v11", 6]],
        waterfall: () => [day, [darkRock, "M0 176 V44 L50 26 L128 34 L160 176 Z M250 176 L300 96 L366 84 V176 Z"], [rock, "M0 86 L46 74 L52 176 H0 Z"],
            [leaf, oval(30, 38, 28, 13) + oval(124, 34, 22, 11) + oval(336, 86, 30, 12)], [shallows, "M58 27 L104 31 L112 140 H54 Z"],
            [foam, "M70 40 v40 M86 58 v54 M98 42 v26 M66 96 v26", 3], [sea, waves(134, 0)], [foam, disc(56, 134, 11) + disc(80, 132, 14) + disc(108, 135, 11)],
            ["#66F0809A", "M128 112 A82 82 0 0 1 282 100", 5], ["#88FFD765", "M133 114 A77 77 0 0 1 277 102", 5]],
        meadow: () => [day, ...sun(308, 42), ["#FFFFFF", cloud(44, 46, 1)], [darkLeaf, bushes(98, 22)], [paleLeaf, "M0 106 Q120 90 366 110 V176 H0 Z"],
            ["#7BC584", "M0 140 Q220 112 366 134 V176 H0 Z"], [leaf, "M30 146 v-18 M62 134 v-14 M300 140 v-18 M334 146 v-14 M88 146 v-12", 2],
            ["#FFFFFF", disc(30, 126, 5) + disc(300, 120, 5) + disc(88, 132, 4)], ["#F0809A", disc(62, 118, 5) + disc(334, 130, 5)]],
        slope: () => [day, ["#FFFFFF", cloud(24, 52, 1)], [paleRock, "M110 150 L270 14 L366 92 V176 H110 Z"], [rock, "M270 14 L366 92 V176 H300 L282 90 L262 60 Z"],
            [leaf, "M0 118 Q90 100 180 138 L366 176 H0 Z"], [wetSand, "M0 160 Q200 136 366 108 V176 H0 Z"],
            [darkRock, "M290 136 l8 -22 l24 -6 l16 24 Z"], ...palm(40, 128, .6, bark, darkLeaf)],
        ruins: () => ["#FBE3B4", ...sun(300, 44), [paleLeaf, bushes(104, 30)], [paleRock, "M96 140 v-26 h22 v-24 h22 v-24 h24 v-22 h38 v22 h24 v24 h22 v24 h22 v26 Z"],
            [leaf, box(0, 136, 366, 40)], [rock, "M26 150 V58 h28 v92 Z M20 48 h40 v12 h-40 Z M312 150 V98 l12 8 l16 -14 v58 Z"],
            [darkLeaf, "M24 52 q26 16 8 36 q-8 16 18 30", 3], [darkLeaf, fern(70, 160, .8) + fern(350, 160, .8)]],
        fog: () => ["#D5DEDF", ["#B9C8C6", "M110 14 v160 M250 10 v160 M196 30 v140", 10], ["#A2B6B1", bushes(126, 30)],
            ["#86A09B", "M44 20 q8 70 -2 150 M322 20 q-10 70 2 150 M46 76 l34 -26 M320 90 l-30 -24", 12], ["#86A09B", canopy()],
            ["#AAF3F6F4", "M14 96 h130 M220 70 h130 M90 124 h260 M14 146 h150", 18]],
        cave: () => ["#4A3F66", ["#62557F", oval(183, 124, 132, 104)], ["#7C6E97", oval(183, 132, 88, 74)], ["#332A4D", teeth()],
            ["#332A4D", "M0 176 V120 L22 96 L38 140 L58 118 L76 150 H292 L312 108 L330 136 L350 100 L366 124 V176 Z"],
            ["#8FE6DC", disc(62, 84, 2) + disc(300, 72, 2.5) + disc(316, 86, 1.5)]],
        concrete: () => ["#A7ADB8", ["#9097A6", "M0 70 H366 M92 0 V70 M274 0 V70 M183 70 V140", 2], ["#767D90", box(0, 136, 366, 40)],
            ["#33FFE3A0", "M174 26 h18 L270 150 H96 Z"], [ink, "M183 0 v18", 2], [lamp, "M171 30 a12 12 0 0 1 24 0 Z"],
            [rust, "M4 40 H48 Q60 40 60 52 V136", 7], ["#596176", box(284, 62, 62, 76)], ["#8FE6DC", box(292, 70, 46, 18)],
            [lamp, disc(298, 102, 3) + disc(310, 102, 3)], ["#E23D3D", disc(324, 118, 9)]],
        camp: () => [day, ...sun(60, 42), [deep, waves(90, 0)], [shallows, waves(104, -18)], [sand, "M0 124 Q183 104 366 120 V176 H0 Z"],
            ...palm(330, 140, .9, bark, darkLeaf), [rust, "M14 148 L58 88 L102 148 Z"], [ink, "M46 148 L58 114 L70 148 Z"]],

        plane: () => ["#BFE8B6", [paleLeaf, bushes(84, 34)], [bark, "M34 20 q8 70 -2 150", 15], [darkLeaf, canopy()], [leaf, box(0, 130, 366, 46)],
            ["#E0A92E", "M150 92 L112 44 L134 40 L188 88 Z"], [rust, "M268 74 L292 34 L312 36 L306 84 Z"],
            ["#FFF8E8", "M76 126 Q72 104 104 96 L138 78 L190 78 L308 68 L308 86 L190 124 L104 140 Q80 142 76 126 Z"],
            [rust, "M84 124 L188 108 L304 79", 5], ["#5F9FC4", "M118 98 L142 84 H160 V96 Z M167 84 h20 v9 l-20 3 Z"],
            ["#F3C24B", "M146 116 L196 108 L252 150 L214 156 Z"], [ink, "M68 104 L78 128 L60 144", 5],
            [darkLeaf, "M232 30 q14 36 -2 74 M252 30 q-6 24 4 56", 2.5], [darkLeaf, fern(96, 164, .9) + fern(330, 160, 1.2)]],
        bunker: () => [day, [rock, "M0 176 V70 L60 30 L170 14 L290 28 L366 76 V176 Z"], [darkRock, "M290 28 L366 76 V176 H316 L300 96 Z"],
            [ink, "M252 24 V6 M244 10 h16", 2], ["#E23D3D", disc(252, 5, 3)], ["#C9CDD4", "M112 160 L124 44 H242 L254 160 Z"],
            ["#596176", "M146 160 V78 q0 -16 16 -16 h42 q16 0 16 16 V160 Z"], [lamp, "M132 52 h12 M156 52 h12 M180 52 h12 M204 52 h12 M226 52 h8", 5],
            ["#C9CDD4", disc(183, 106, 16) + "M183 90 v32 M167 106 h32", 3.5], [rust, "M156 76 v14 M210 124 v18", 3],
            [leaf, oval(70, 32, 34, 12) + fern(70, 160, 1.3) + fern(300, 160, 1.1)], [darkLeaf, "M100 30 q16 30 6 64 M84 36 q-6 20 2 40", 2.5]],
        grotto: () => ["#4A3F66", ["#7A5A6E", oval(183, 126, 150, 106)], ["#B07C6A", oval(183, 138, 96, 72)], ["#332A4D", teeth()],
            ["#F6DFA6", "M60 70 v16 M67 69 v16 M74 68 v16 M81 67 v16 M56 82 l30 -10 M58 98 v16 M65 97 v16 M72 96 v16 M79 95 v16 M54 110 l30 -10 M96 62 v16 M103 61 v16", 2],
            ["#332A4D", box(0, 146, 366, 30)], [bark, box(266, 92, 66, 5) + box(258, 132, 84, 14)], [rust, box(272, 72, 8, 20) + box(258, 124, 62, 9)],
            ["#5F9FC4", box(282, 76, 7, 16)], ["#FFF8E8", box(314, 80, 6, 12) + oval(330, 127, 12, 6)], [lamp, disc(317, 74, 4)]],
        summit: () => ["#8CCFF0", ...sun(60, 44), [deep, box(0, 104, 366, 72)], ["#FFFFFF", cloud(-8, 132, 1.6) + cloud(274, 124, 1.6) + cloud(100, 70, .6)],
            [paleRock, "M50 176 L132 118 L220 112 L262 70 L300 130 L346 176 Z"], [rock, "M262 70 L300 130 L346 176 H250 L266 120 Z"],
            [ink, "M254 78 L262 18 L270 80 M256 62 h12 M258 46 h8", 2.5], ["#E23D3D", disc(262, 16, 4)],
            ["#FFFFFF", "M276 8 q7 9 0 18 M286 4 q10 13 0 26 M248 8 q-7 9 0 18", 2.5]],
        heart: () => ["#2A2560", ["#3D3583", disc(183, 96, 92)], ["#5C4FA8", disc(183, 96, 66)], ["#1B4A55", canopy() + bushes(140, 26)],
            ["#8FE6DC", oval(183, 146, 92, 14)], [darkRock, "M50 154 l4 -70 l20 -8 l8 78 Z M96 144 l3 -48 l14 -4 l5 52 Z M316 154 l-4 -70 l-20 -8 l-8 78 Z M270 144 l-3 -48 l-14 -4 l-5 52 Z"],
            [lamp, "M183 132 C132 98 146 58 170 62 Q180 64 183 76 Q186 64 196 62 C220 58 234 98 183 132 Z"],
            ["#E0921A", "M183 100 q8 0 8 -7 q0 -9 -11 -9 q-13 2 -12 14 q2 14 17 13", 2.5],
            ["#FFE9B0", disc(130, 60, 2) + disc(240, 54, 2.5) + disc(226, 116, 2) + disc(30, 100, 2) + disc(340, 84, 2)]],

        redNight: () => ["#4A1B3A", ["#7D2A40", "M0 84 Q183 50 366 84 V176 H0 Z"], ["#B8453F", "M0 112 Q183 84 366 112 V176 H0 Z"],
            ["#2D1230", cloud(10, 56, 1.6) + cloud(240, 50, 1.8)], [lamp, "M286 50 l-14 26 h11 l-9 26 l26 -33 h-12 l10 -19 Z"], ...sleepers("#5B2140")],
        greyNight: () => ["#2E3352", ["#454B6E", "M0 96 Q183 66 366 96 V176 H0 Z"], ["#C9CBE0", disc(292, 46, 19)],
            ["#5B6184", cloud(252, 68, 1.4) + cloud(60, 48, 1.1)], ...sleepers("#353C63")],
        blueNight: () => ["#1F2B5E", ["#34448A", "M0 100 Q183 70 366 100 V176 H0 Z"], ["#F6DFA6", stars(14) + "M304 26 a20 20 0 1 0 14 32 a18 18 0 0 1 -14 -32 Z"],
            ...sleepers("#2A5C94")],
        violetNight: () => ["#33296B", ["#5C3F8C", "M0 84 Q183 50 366 84 V176 H0 Z"], ["#A5698F", "M0 114 Q183 88 366 114 V176 H0 Z"],
            ["#FFF2DC", stars(26) + "M296 24 a21 21 0 0 1 0 42 a40 40 0 0 0 0 -42 Z"], ...sleepers("#4B4B9A")],
        goldNight: () => ["#3F3378", ["#8A5C8E", "M0 84 Q183 50 366 84 V176 H0 Z"], ["#E9A772", "M0 114 Q183 88 366 114 V176 H0 Z"],
            ["#33FFE3A0", disc(290, 58, 44)], ["#FFE08A", stars(20) + disc(290, 58, 29)], ...sleepers("#5C5AA6"), ["#FFE08A", "M272 126 h36 M280 133 h20", 2.5]]
    })

    // What is laid over a place.
    readonly property var weathers: ({
        dusk: () => [["#1FF0784A", whole]],
        rain: () => [["#4D3D4F7A", whole], ["#B3FFFFFF", rain(), 2]],
        storm: () => [["#8C2B2A55", whole], ["#3A3860", cloud(10, 50, 1.5) + cloud(250, 62, 1.9)],
            [lamp, "M296 62 l-14 26 h11 l-9 26 l26 -33 h-12 l10 -19 Z"], ["#99FFFFFF", rain(), 2]]
    })

    function disc(x: real, y: real, r: real): string {
        return oval(x, y, r, r)
    }
    function oval(x: real, y: real, rx: real, ry: real): string {
        return `M${x - rx} ${y} a${rx} ${ry} 0 1 1 ${2 * rx} 0 a${rx} ${ry} 0 1 1 ${-2 * rx} 0 Z `
    }
    function box(x: real, y: real, w: real, h: real): string {
        return `M${x} ${y} h${w} v${h} h${-w} Z `
    }
    function waves(y: real, from: real): string {
        return `M${from} ${y} ` + "q9 -6 18 0 q9 6 18 0 ".repeat(11) + `V176 H${from} Z `
    }
    function cloud(x: real, y: real, s: real): string {
        return `M${x + 10 * s} ${y} a${10 * s} ${10 * s} 0 0 1 ${4 * s} ${-19 * s} a${14 * s} ${14 * s} 0 0 1 ${26 * s} ${-2 * s} a${11 * s} ${11 * s} 0 0 1 ${6 * s} ${21 * s} Z `
    }
    function sun(x: real, y: real): var {
        return [["#59FFF3C8", disc(x, y, 28)], [lamp, disc(x, y, 18)]]
    }
    function bushes(y: real, r: real): string {
        let path = `M-10 176 V${y} `
        for (let x = -10, i = 0; x < 366; ++i) {
            const step = r * [1.7, 1.2, 2, 1.4][i % 4]
            path += `a${step * .6} ${step * .6} 0 0 1 ${step} 0 `
            x += step
        }
        return path + "V176 Z "
    }
    function canopy(): string {
        return "M0 58 V28 A28 28 0 0 1 28 0 H338 A28 28 0 0 1 366 28 V60 q-26 8 -40 -12 q-30 8 -44 -16 q-30 10 -48 -14 q-26 8 -50 -6 q-26 16 -52 6 q-18 24 -46 14 q-14 24 -44 14 q-16 22 -42 12 Z "
    }
    function teeth(): string {
        return "M0 70 V28 A28 28 0 0 1 28 0 H338 A28 28 0 0 1 366 28 V76 L350 40 L334 62 L316 26 L290 48 L272 18 L246 32 L228 12 H140 L122 36 L104 16 L84 48 L64 24 L40 64 L22 38 Z "
    }
    // A leaf that begins at x, y and ends dx, dy further on.
    function frond(x: real, y: real, dx: real, dy: real): string {
        const side = dx < 0 ? -1 : 1
        return `M${x} ${y} q${dx / 2 + side * dy * .45} ${dy / 2 - Math.abs(dx) * .45} ${dx} ${dy} q${-dx / 2 - side * dy * .05} ${-dy / 2 + Math.abs(dx) * .02} ${-dx} ${-dy} Z `
    }
    function fronds(x: real, y: real, s: real, tips: var): string {
        return tips.map(tip => frond(x, y, tip[0] * s, tip[1] * s)).join("")
    }
    function fern(x: real, y: real, s: real): string {
        return fronds(x, y, s, [[-34, -20], [-20, -42], [4, -52], [24, -40], [36, -18]])
    }
    function palm(x: real, y: real, s: real, trunk: var, crown: var): var {
        const top = [x + 10 * s, y - 92 * s]
        return [[trunk, `M${x} ${y} Q${x - 6 * s} ${y - 50 * s} ${top[0]} ${top[1]}`, 8 * s],
            [crown, fronds(top[0], top[1], s, [[-44, 16], [-38, -14], [-8, -32], [34, -18], [46, 12], [26, 32], [-24, 34]])]]
    }
    function stars(count: int): string {
        let path = ""
        for (let i = 0; i < count; ++i)
            path += disc(22 + i * 97 % 323, 12 + i * 37 % 71, 1 + i % 3 * .45)
        return path
    }
    function rain(): string {
        let path = ""
        for (let i = 0; i < 30; ++i)
            path += `M${20 + i * 59 % 336} ${14 + i * 43 % 124} l-5 15 `
        return path
    }
    // The camp in silhouette, before a sea of this colour.
    function sleepers(water: var): var {
        const shade = "#171233"
        return [["#59FFF2DC", disc(183, 110, 58)], [water, waves(120, 0)], [shade, "M0 126 Q110 124 190 142 Q270 160 366 144 V176 H0 Z M44 130 L76 92 L108 134 Z"],
            ...palm(26, 132, .8, shade, shade), ["#F0A040", "M69 131 L76 111 L84 132 Z"]]
    }
}
