import QtQuick

// The last picture of a run, by its name: "ending:sos", "ending:radio" or "ending:heart". Cut from paper in a box of
// 366 x 260; in a low window it loses its foot.
Item {
    id: picture

    property string name
    readonly property var scene: (endings[name] || endings["ending:sos"])()
    readonly property color sky: scene[0]
    readonly property string whole: "M0 260 V28 A28 28 0 0 1 28 0 H338 A28 28 0 0 1 366 28 V260 Z"
    readonly property string cream: "#FFF8E8"
    readonly property var shirts: ["#F0809A", "#FFD765", "#5F9FC4", "#D9694C", "#93D49A", "#B79BE0"]
    readonly property var skins: ["#F2C9A0", "#8A5A3C", "#D9A273", "#5C3A28", "#F7D9BC", "#B47B52"]

    readonly property var endings: ({
        // The ship has turned.
        "ending:sos": () => ["#F9B78F", ["#FCD09A", "M0 70 Q183 40 366 70 V260 H0 Z"], ["#FFE7B0", "M0 104 Q183 80 366 104 V260 H0 Z"],
            ["#66FFF8E8", paint.disc(262, 112, 62)], [paint.lamp, paint.disc(262, 112, 42)], ["#B3FFFFFF", paint.cloud(128, 46, .9) + paint.cloud(300, 56, .7)],
            [paint.deep, water(122, 0)], ["#FFE08A", "M236 136 h52 M248 145 h30", 3],
            ["#99FFFFFF", paint.disc(306, 56, 6) + paint.disc(317, 46, 8)], [paint.rust, paint.box(292, 66, 12, 22)], [cream, paint.box(272, 82, 46, 26)],
            ["#5F9FC4", paint.box(277, 88, 7, 6) + paint.box(289, 88, 7, 6) + paint.box(301, 88, 7, 6)],
            [paint.leaf, paint.box(214, 95, 24, 13)], ["#F0809A", paint.box(240, 95, 24, 13)], ["#5F9FC4", paint.box(228, 82, 24, 12)],
            [paint.ink, "M186 100 L206 106 H330 L322 130 H204 Z"], [paint.rust, "M200 123 H324 L322 130 H204 Z"], [paint.foam, "M190 131 h30 M300 132 h40", 3],
            [paint.sea, water(150, -18)], [cream, "M232 158 h40 l-7 10 h-27 Z"], [paint.rust, paint.disc(250, 153, 4)], [paint.foam, "M274 166 h24", 2.5],
            [paint.shallows, water(172, -6)], [paint.foam, "M0 150 Q110 146 200 178 Q290 204 366 190 V260 H0 Z"],
            [paint.sand, "M0 155 Q110 152 200 184 Q290 210 366 197 V260 H0 Z"], ...paint.palm(24, 176, 1.15, paint.bark, paint.darkLeaf),
            ["#B3FFFFFF", paint.disc(92, 124, 8) + paint.disc(98, 104, 11) + paint.disc(108, 79, 14)],
            [paint.rust, "M76 166 Q70 146 84 140 Q84 148 89 147 Q88 138 94 132 Q110 152 102 166 Z"], [paint.lamp, "M83 166 Q80 156 90 150 Q99 158 95 166 Z"],
            [paint.bark, "M72 170 l34 -5 M72 165 l34 5", 4], ...crowd([[128, 184], [150, 190], [172, 194], [196, 202], [222, 210]], 1),
            [paint.darkRock, ess(36, 200) + paint.oval(90, 214, 14, 14) + ess(122, 200), 5.5]],
        // The helicopter comes out of the sunrise.
        "ending:radio": () => ["#8C8FD9", ["#D79BC8", "M0 60 Q183 30 366 60 V260 H0 Z"], ["#FBC9A0", "M0 106 Q183 76 366 106 V260 H0 Z"],
            ["#FFE7B0", "M0 146 Q183 120 366 146 V260 H0 Z"], ["#66FFF8E8", paint.disc(270, 160, 70)], [paint.lamp, paint.disc(270, 160, 46)],
            [paint.deep, paint.box(0, 170, 366, 90)], ["#FFE08A", "M238 180 h64 M252 190 h36", 3],
            ["#FFFFFF", paint.cloud(284, 226, 1.9) + paint.cloud(220, 246, 1.6) + paint.cloud(-14, 206, 1.5)],
            [paint.paleRock, "M0 260 V226 L46 170 L84 160 L176 164 L212 208 L262 260 Z"], [paint.rock, "M176 164 L212 208 L262 260 H170 L186 210 Z"],
            [paint.leaf, paint.oval(30, 236, 40, 20) + paint.oval(96, 252, 44, 18)],
            [paint.ink, "M54 168 L64 84 L74 164 M57 144 h14 M60 122 h9 M62 104 h5", 2.5], ["#E23D3D", paint.disc(64, 81, 4)],
            ["#FFFFFF", "M78 71 q8 10 0 20 M88 65 q12 16 0 32 M50 71 q-8 10 0 20 M40 65 q-12 16 0 32", 2.5],
            ...crowd([[94, 164], [116, 165], [138, 166], [160, 167]], 1),
            [paint.ink, "M236 94 Q232 120 204 138 M246 94 Q243 126 212 146 M234 106 h10 M228 118 l9 3 M219 127 l8 5 M210 134 l7 6", 1.8],
            [paint.rust, "M262 58 L326 56 L334 38 H342 L338 68 L270 82 Z"], [paint.rust, "M206 76 Q208 50 240 48 H258 Q280 52 280 72 Q278 92 256 92 H222 Q206 90 206 76 Z"],
            ["#CFEFFA", "M211 72 Q214 55 234 53 V72 Z"], [cream, paint.box(242, 58, 20, 24)], ["#E23D3D", "M252 63 v14 M245 70 h14", 3.5],
            [paint.ink, "M246 48 v-9 M186 37 L308 41 M226 92 v8 M260 92 v8 M208 97 q4 4 10 4 h56 M330 32 l16 18", 3]],
        // The island lets go: its heart is a door, and behind it stands a baggage belt.
        "ending:heart": () => ["#2A2560", ["#3D3583", paint.disc(183, 130, 126)], ["#5C4FA8", paint.disc(183, 130, 102)], ["#FFE9B0", paint.stars(22)],
            ["#66FFE3A0", "M183 212 C58 140 78 30 146 32 Q172 34 183 56 Q194 34 220 32 C288 30 308 140 183 212 Z"],
            ["#FFF3C8", "M183 200 C72 136 90 42 146 44 Q173 46 183 72 Q193 46 220 44 C276 42 294 136 183 200 Z"],
            ["#5F9FC4", paint.box(128, 72, 40, 17) + paint.box(198, 72, 40, 17)], [cream, "M135 81 h24 M153 76 l6 5 l-6 5 M205 78 h26 M205 84 h16", 2],
            [paint.rust, paint.box(140, 108, 26, 22)], [paint.leaf, paint.box(174, 114, 20, 16)], ["#F0809A", paint.box(202, 104, 22, 26)],
            [paint.ink, "M148 108 v-4 h10 v4 M180 114 v-4 h8 v4 M209 104 v-5 h8 v5", 2], [paint.darkRock, "M130 135 H236", 9],
            ["#1B4A55", paint.canopy() + "M0 260 V190 Q60 176 120 196 Q183 206 246 196 Q306 176 366 190 V260 Z"],
            ["#66FFE3A0", "M168 196 H198 L290 260 H76 Z"],
            [paint.darkRock, "M22 214 l6 -104 l26 -10 l10 114 Z M344 214 l-6 -104 l-26 -10 l-10 114 Z"], ["#8FE6DC", "M36 132 q12 -8 12 4 q-8 8 -10 18 M330 132 q-12 -8 -12 4 q8 8 10 18", 2.5],
            [paint.darkLeaf, paint.fern(66, 232, 1) + paint.fern(304, 232, 1)], ...crowd([[170, 208], [196, 210], [146, 228], [222, 230], [184, 236]], 0)]
    })

    implicitHeight: Math.round(260 * width / 366)
    clip: true
    Accessible.ignored: true

    function water(y: real, from: real): string {
        return paint.waves(y, from) + paint.box(0, y + 4, 366, 256 - y)
    }
    function ess(x: real, y: real): string {
        return `M${x + 22} ${y + 3} q-20 -8 -20 4 q0 6 10 7 q12 1 12 8 q-2 11 -24 3 `
    }
    // People from behind, each standing at [x, y]; their arms are up by so much, from 0 to 1.
    function crowd(places: var, cheer: real): var {
        return places.reduce((pieces, [x, y], i) => {
            const hands = y - 12 - 26 * cheer
            return pieces.concat([[paint.ink, `M${x - 3} ${y} v-11 M${x + 3} ${y} v-11`, 4],
                [skins[i], `M${x - 5} ${y - 23} L${x - 9} ${i % 2 ? hands : y - 12 - 22 * cheer} M${x + 5} ${y - 23} L${x + 9} ${hands}`, 3],
                [shirts[i], `M${x - 6} ${y - 9} v-13 q0 -5 6 -5 q6 0 6 5 v13 Z`], [skins[i], paint.disc(x, y - 31, 5)],
                [i % 3 ? paint.ink : paint.bark, `M${x - 5.5} ${y - 30} a5.5 6.5 0 1 1 11 0 Z`]])
        }, [])
    }

    IslandPlaces { id: paint }
    Pieces {
        width: parent.width
        height: picture.implicitHeight
        box: Qt.size(366, 260)
        pieces: [[picture.sky, picture.whole], ...picture.scene.slice(1)]
    }
}
