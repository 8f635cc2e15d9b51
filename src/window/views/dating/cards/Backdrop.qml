pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Theme

// What a face stands before: one of six skies or six places, cut from paper in a box of 360 x 360.
Rectangle {
    id: backdrop

    property string name
    readonly property string far: "M0 250 C50 222 100 226 150 244 C210 264 270 214 360 236 V360 H0 Z"
    readonly property string near: "M0 292 C70 262 130 292 200 286 C270 280 320 262 360 276 V360 H0 Z"
    readonly property string clouds: "M28 96 C8 96 8 72 28 72 C32 50 62 50 68 68 C90 62 98 96 74 96 Z M280 60 C264 60 264 42 280 42 C284 24 308 24 312 38 C332 34 338 60 318 60 Z"
    readonly property string stars: "M30 40 h.1 M84 24 h.1 M62 110 h.1 M22 160 h.1 M140 20 h.1 M230 30 h.1 M286 70 h.1 M330 30 h.1 M338 140 h.1 M306 186 h.1 M44 204 h.1"
    // The sky from top to horizon, a sun or moon (colour, x, y, radius, in parts), and pieces from back to front:
    // outline, colour, and a width where it is a stroke. In the dark theme night falls outside, and a lamp is lit in a room.
    readonly property var scenes: ({
        sky_dawn: {sky: ["#F7B7C4", "#FFF0D2"], sun: ["#FFD765", .5, .52, .36], pieces: [[far, "#B9DDB0"], [near, "#8CC99A"]]},
        sky_noon: {sky: ["#86CBF1", "#E4F4EE"], sun: ["#FFD765", .5, .48, .36], pieces: [[clouds, "#FFFFFF"], [far, "#A9DDB8"], [near, "#82C99A"]]},
        sky_rain: {sky: ["#9FB2CC", "#DDE6EC"], pieces: [[clouds, "#F1F4F8"],
            ["M30 116 l-6 18 M56 112 l-6 18 M44 156 l-6 18 M20 190 l-6 18 M290 80 l-6 18 M318 78 l-6 18 M334 126 l-6 18 M304 146 l-6 18 M326 186 l-6 18", "#6F93C4", 4],
            [far, "#9CC4B0"], [near, "#76AE97"]]},
        sky_sunset: {sky: ["#B48AD0", "#FFC48C"], sun: ["#FFB45C", .5, .54, .37], pieces: [[clouds, "#F9C4B0"], [far, "#C77F93"], [near, "#96638C"]]},
        sky_dusk: {night: true, sky: ["#55509C", "#F0A09A"], sun: ["#F6DFA6", .84, .16, .07], pieces: [[far, "#6A5C9E"], [near, "#4C4784"]]},
        sky_stars: {night: true, sky: ["#1C2054", "#6B5396"], sun: ["#F6DFA6", .5, .48, .35], pieces: [[stars, "#FFF2DC", 5], [far, "#3C3A78"], [near, "#2E2F63"]]},
        cafe: {room: true, sky: ["#F6D9B4", "#FBEBD2"], pieces: [
            ["M20 90 h84 v130 h-84 Z M256 90 h84 v130 h-84 Z", Theme.dark ? "#3A4282" : "#BFE5F2"],
            ["M20 90 h84 v130 h-84 Z M62 90 v130 M20 150 h84 M256 90 h84 v130 h-84 Z M298 90 v130 M256 150 h84", "#A9703F", 5],
            ["M0 24 H360 V52 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 q-22 26 -45 0 Z", "#FFFDF8"],
            ["M0 24 h45 v28 q-22 26 -45 0 Z M90 24 h45 v28 q-22 26 -45 0 Z M180 24 h45 v28 q-22 26 -45 0 Z M270 24 h45 v28 q-22 26 -45 0 Z", "#EE6350"],
            ["M0 270 H360 V360 H0 Z", "#C98D5E"], ["M296 244 h34 v12 q0 14 -17 14 q-17 0 -17 -14 Z", "#FFFFFF"]]},
        harbour: {sky: ["#8FD6EE", "#FFF3D6"], pieces: [[clouds, "#FFFFFF"], ["M0 226 H360 V360 H0 Z", "#62ABEA"],
            ["M304 232 L312 130 h22 L342 232 Z M48 150 V226 H12 Z M54 168 L80 226 H54 Z", "#FFFDF8"],
            ["M308 130 L323 106 L338 130 Z M309 168 h28 l2 22 h-32 Z M8 232 H86 L74 250 H22 Z", "#EE6350"],
            ["M0 282 q22 -14 45 0 q22 14 45 0 q22 -14 45 0 q22 14 45 0 q22 -14 45 0 q22 14 45 0 q22 -14 45 0 q22 14 45 0 V360 H0 Z", "#3E86CF"]]},
        library: {room: true, sky: ["#D9B48A", "#EBCFA4"], pieces: [
            ["M14 44 h16 v56 h-16 Z M66 54 h14 v46 h-14 Z M296 48 h18 v52 h-18 Z M34 140 h18 v50 h-18 Z M326 134 h18 v56 h-18 Z M12 226 h18 v54 h-18 Z M306 232 h14 v48 h-14 Z", "#C8432F"],
            ["M32 52 h14 v48 h-14 Z M278 56 h16 v44 h-16 Z M332 44 h14 v56 h-14 Z M14 134 h18 v56 h-18 Z M308 142 h16 v48 h-16 Z M50 230 h16 v50 h-16 Z", "#24805A"],
            ["M48 46 h16 v54 h-16 Z M316 54 h14 v46 h-14 Z M54 146 h14 v44 h-14 Z M292 136 h14 v54 h-14 Z M32 236 h16 v44 h-16 Z M322 224 h22 v56 h-22 Z", "#4F69D0"],
            ["M0 100 H360 v10 H0 Z M0 190 H360 v10 H0 Z M0 280 H360 V360 H0 Z", "#8A5226"]]},
        park: {sky: ["#A8E0F0", "#F3F8DC"], pieces: [[far, "#B5E0A8"], ["M44 170 V280 M320 190 V280", "#8A5226", 10],
            ["M2 140 a42 54 0 1 1 84 0 a42 54 0 1 1 -84 0 Z M284 160 a36 48 0 1 1 72 0 a36 48 0 1 1 -72 0 Z", "#5FB081"],
            ["M26 122 h.1 M60 146 h.1 M34 166 h.1 M312 146 h.1 M334 176 h.1", "#EE6350", 9], [near, "#82C99A"],
            ["M296 30 L318 52 L300 84 L278 54 Z", "#FFC23D"]]},
        rooftops: {night: true, sky: ["#7B6FC0", "#FBB79A"], sun: ["#F6DFA6", .17, .17, .08], pieces: [
            ["M0 170 H44 V140 H78 V210 H280 V120 H320 V180 H360 V360 H0 Z", "#8A6FA8"],
            ["M0 250 L40 212 L60 230 V208 H74 V244 L90 260 H270 L316 214 L360 254 V360 H0 Z", "#54467E"],
            ["M12 184 h10 v12 h-10 Z M56 156 h10 v12 h-10 Z M292 136 h10 v12 h-10 Z M300 168 h10 v12 h-10 Z M32 250 h14 v18 h-14 Z M310 250 h14 v18 h-14 Z", "#FFD765"]]},
        snow: {sky: ["#A9C8EA", "#E9F1FA"], pieces: [[stars, "#FFFFFF", 8], [far, "#D8E6F5"],
            ["M40 160 L66 214 H54 L78 268 H2 L26 214 H14 Z M322 178 L344 222 H334 L356 268 H288 L310 222 H300 Z", "#3F8A72"], [near, "#FFFFFF"]]}
    })
    readonly property var scene: scenes[name] || scenes.sky_dawn
    readonly property color light: !Theme.dark || scene.night ? "#FFFFFF" : scene.room ? "#D8BCB4" : "#6A68B4"

    function lit(name: string): color {
        const paint = Qt.color(name)
        return Qt.rgba(paint.r * light.r, paint.g * light.g, paint.b * light.b, paint.a)
    }

    radius: 18
    gradient: Gradient {
        GradientStop { position: 0; color: backdrop.lit(backdrop.scene.sky[0]) }
        GradientStop { position: .8; color: backdrop.lit(backdrop.scene.sky[1]) }
    }

    Rectangle {
        readonly property var sun: backdrop.scene.sun || ["transparent", 0, 0, 0]

        x: sun[1] * backdrop.width - radius
        y: sun[2] * backdrop.height - radius
        width: 2 * radius
        height: width
        radius: Math.round(sun[3] * Math.min(backdrop.width, backdrop.height)) // else a small one has corners
        color: Theme.dark && !backdrop.scene.night ? Theme.moon : sun[0]
    }
    Repeater {
        model: backdrop.scene.pieces

        Cutout {
            required property var modelData

            anchors.fill: parent
            boxWidth: 360
            boxHeight: 360
            d: modelData[0]
            fill: modelData[2] ? "transparent" : backdrop.lit(modelData[1])
            stroke: modelData[2] ? backdrop.lit(modelData[1]) : "transparent"
            strokeWidth: modelData[2] || 0
        }
    }
}
