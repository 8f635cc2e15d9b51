pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint

// The island from above, in layers of sand, jungle and rock, in a box of 366 x 380.
Item {
    id: map

    readonly property real unit: width / 366
    readonly property color sea: "#35B5C4"
    readonly property string coast: "M70 300 C34 280 40 236 52 208 C28 176 40 128 78 112 C92 72 140 58 176 74 C214 50 280 62 296 104 C336 122 338 176 318 204 C338 246 314 292 272 296 C250 330 204 322 184 308 C150 342 96 334 70 300 Z"
    readonly property string jungle: "M80 268 C58 252 62 226 72 208 C50 178 60 140 92 128 C104 92 144 78 178 92 C212 70 268 80 282 116 C316 132 316 174 300 202 C316 238 298 274 262 276 C240 300 206 296 186 282 C160 268 140 262 122 272 C106 280 92 278 80 268 Z"
    // A layer lies on the shadow of its own edge.
    readonly property var pieces: [
        { d: "M0 380 V28 A28 28 0 0 1 28 0 H338 A28 28 0 0 1 366 28 V380 Z", fill: sea },
        { d: coast, line: "#52C4CB", width: 50 },
        { d: coast, line: "#7EDAD5", width: 26 },
        { d: ripples([[20, 84], [318, 70], [14, 330], [236, 346], [330, 250], [8, 216], [150, 40], [84, 354]]), line: "#B3FFFFFF", width: 2 },
        { d: coast, fill: "#DDB673", drop: 5 },
        { d: coast, fill: "#F6DDA4" },
        { d: jungle, fill: "#3D9565", drop: 5 },
        { d: jungle, fill: "#6CC084" },
        { d: "M104 206 C92 170 120 140 156 146 C190 126 250 140 262 180 C284 214 256 254 218 250 C180 266 118 252 104 206 Z", fill: "#2C8560", drop: 4 },
        { d: "M104 206 C92 170 120 140 156 146 C190 126 250 140 262 180 C284 214 256 254 218 250 C180 266 118 252 104 206 Z", fill: "#4DAE72" },
        { d: "M214 146 C236 176 214 200 230 226 C240 246 216 264 222 296", line: "#7EDAD5", width: 6 },
        { d: "M216 226 a17 11 0 1 0 34 0 a17 11 0 1 0 -34 0 Z", fill: "#7EDAD5" },
        { d: "M160 146 L190 102 L202 114 L228 62 L256 108 L266 100 L294 150 Q226 166 160 146 Z", fill: "#C4BCCB" },
        { d: "M228 62 L256 108 L266 100 L294 150 Q266 158 238 157 L242 122 L226 104 Z M190 102 L202 114 L196 154 L186 152 Z", fill: "#9C93AB" },
        { d: trees([[84, 160], [98, 146], [150, 106], [164, 118], [128, 226], [144, 238], [160, 246], [196, 240], [286, 226], [270, 256], [250, 266], [122, 180], [250, 196], [200, 274]]), fill: "#226F52" },
        { d: "M322 306 C316 292 340 286 348 296 C356 308 332 318 322 306 Z", fill: "#F6DDA4" },
        { d: trees([[335, 301]]), fill: "#3D9565" },
        { d: "M100 312 L114 290 L128 312 Z", fill: "#D9694C" },
        { d: "M110 312 L114 302 L118 312 Z", fill: "#34264B" },
        { d: "M50 320 L60 300 L68 300 L68 320 Z", fill: "#FFF8E8" },
        { d: "M132 304 h1 M141 301 h1 M149 296 h1 M154 288 h1", line: "#94643F", width: 3.5 },
        { d: "M22 48 a20 20 0 1 0 40 0 a20 20 0 1 0 -40 0 Z", line: "#99FFFFFF", width: 2 },
        { d: "M42 22 L47 43 L68 48 L47 53 L42 74 L37 53 L16 48 L37 43 Z", fill: "#FFF8E8" },
        { d: "M42 22 L47 43 L42 48 L37 43 Z", fill: "#D9694C" }
    ]

    function ripples(places: var): string {
        return places.map(at => `M${at[0]} ${at[1]} q6 -6 12 0 q6 6 12 0 `).join("")
    }
    function trees(places: var): string {
        return places.map(at => `M${at[0] - 7} ${at[1]} a7 8 0 1 1 14 0 h-5.5 v4 h-3 v-4 Z `).join("")
    }

    implicitWidth: 366
    implicitHeight: Math.round(380 * unit)

    Repeater {
        model: map.pieces
        Cutout {
            required property var modelData
            y: (modelData.drop || 0) * map.unit
            width: map.width
            height: map.height
            boxWidth: 366
            boxHeight: 380
            d: modelData.d
            fill: modelData.fill || "transparent"
            stroke: modelData.line || "transparent"
            strokeWidth: modelData.width || 0
        }
    }
}
