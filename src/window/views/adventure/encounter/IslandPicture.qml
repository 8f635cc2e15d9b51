pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Parts
import Life.Theme

// A picture of the island by its name: a place, its weather if it has any, and up to three actors, as in
// "beach/storm 🥥 🐒". It is as high as its width asks; the upper corners are round.
Item {
    id: picture

    property string name
    readonly property var words: name.split(" ").filter(word => word !== "")
    readonly property var setting: (words[0] || "").split("/")
    readonly property bool known: places.all[setting[0]] !== undefined
    readonly property var place: places.all[known ? setting[0] : "beach"]()
    readonly property var actors: known ? words.slice(1) : words
    readonly property string air: setting[1] === "dusk" ? places.evening : place[0]
    readonly property color sky: lit(air)
    readonly property bool night: setting[1] === "night"
    // At night, and always in the dark theme, the sun is the moon.
    readonly property bool moonlit: (Theme.dark || night) && !places.sunless.test(setting[0])
    readonly property real unit: width / 366

    implicitWidth: 366
    implicitHeight: Math.round(176 * unit)
    Accessible.ignored: true

    function lit(name: string): color {
        const paint = Qt.color(name)
        return !moonlit ? paint : name === places.lamp ? Theme.moon : Qt.rgba(paint.r * .42, paint.g * .41, paint.b * .7, paint.a)
    }

    IslandPlaces { id: places }
    Repeater {
        model: [[picture.air, places.whole], ...(picture.night ? [[places.lamp, places.stars(12)]] : []), ...picture.place.slice(1),
            ...(places.weathers[picture.setting[1]] ? places.weathers[picture.setting[1]]() : [])]
        Cutout {
            required property var modelData
            readonly property bool line: modelData.length > 2
            anchors.fill: parent
            boxWidth: 366
            boxHeight: 176
            d: modelData[1]
            fill: line ? "transparent" : picture.lit(modelData[0])
            stroke: line ? picture.lit(modelData[0]) : "transparent"
            strokeWidth: line ? modelData[2] : 0
        }
    }
    Row {
        id: cast
        x: (picture.width - width) / 2
        y: 150 * picture.unit - height
        height: 66 * 1.25 * picture.unit
        Repeater {
            model: picture.actors
            Icon {
                required property string modelData
                required property int index
                y: cast.height - height
                name: modelData
                size: picture.unit * (index === 0 ? 66 : 44)
            }
        }
    }
}
