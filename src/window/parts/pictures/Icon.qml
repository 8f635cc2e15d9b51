pragma ComponentBehavior: Bound
import QtQuick
import Life.Faces
import Life.Paint
import Life.Theme

// A thing as emoji, or one of the drawn signs: back, next, down, up, close, menu, sun, plus, minus, check.
// "drawn:harp" and "camp:Corner/2" are a `Drawing`, "dog:Corgi/Adult/2" and "cup:gold/1" are a `DogPicture`,
// "patch:leaf:🐍" is a `Patch` in that accent.
Item {
    id: icon

    property string name
    property real size: 24
    property color color: Theme.ink
    readonly property bool drawn: signs[name] !== undefined
    readonly property bool cut: name.startsWith("drawn:") || name.startsWith("camp:")
    readonly property bool painted: name.startsWith("dog:") || name.startsWith("cup:")
    readonly property bool sewn: name.startsWith("patch:")
    readonly property var blacks: ["🕶️", "🎩", "🎓", "🖤", "🕴️", "🥷", "💣", "🎥", "🎬", "📞", "🖋️", "🪮", "⚖️", "♟️"]
    readonly property bool onDisc: Theme.dark && blacks.includes(name)

    // in a box of 24 x 24
    readonly property var signs: ({
        back: "M15 4 L7 12 L15 20",
        next: "M9 4 L17 12 L9 20",
        down: "M4 8.5 L12 16.5 L20 8.5",
        up: "M4 15.5 L12 7.5 L20 15.5",
        close: "M6 6 L18 18 M18 6 L6 18",
        menu: "M4 5 H20 M4 12 H20 M4 19 H20",
        plus: "M12 5 V19 M5 12 H19",
        minus: "M5 12 H19",
        check: "M4.5 12.5 L10 18 L19.5 7",
        sun: "M7.4 12 a4.6 4.6 0 1 0 9.2 0 a4.6 4.6 0 1 0 -9.2 0 Z M12 1.6 V3.6 M12 20.4 V22.4 M1.6 12 H3.6 M20.4 12 H22.4 M4.65 4.65 L6.05 6.05 M17.95 17.95 L19.35 19.35 M4.65 19.35 L6.05 17.95 M17.95 6.05 L19.35 4.65"
    })

    implicitWidth: drawn ? size : size * 1.25
    implicitHeight: drawn ? size : size * 1.25
    Accessible.ignored: true

    Cutout {
        visible: icon.drawn
        anchors.centerIn: parent
        width: icon.size
        height: icon.size
        boxWidth: 24
        boxHeight: 24
        d: icon.signs[icon.name] || ""
        stroke: icon.color
        fill: icon.name === "sun" ? icon.color : "transparent"
        strokeWidth: icon.name === "sun" ? 2.1 : 3.2
    }
    Repeater {
        model: icon.cut ? 1 : 0
        Drawing {
            width: icon.width
            height: icon.height
            name: icon.name.split(":")[1]
        }
    }
    Repeater {
        model: icon.painted ? 1 : 0
        DogPicture {
            width: icon.width
            height: icon.height
            name: icon.name
        }
    }
    Repeater {
        model: icon.sewn ? 1 : 0
        Patch {
            width: icon.width
            height: icon.height
            accent: Theme.accent(icon.name.split(":")[1] || "")
            emoji: icon.name.split(":")[2] || ""
        }
    }
    Rectangle { // by night, what is mostly black or thin would be lost
        visible: icon.onDisc
        anchors.centerIn: parent
        width: icon.size * 1.3
        height: width
        radius: width / 2
        color: Theme.inkSoft
    }
    Text {
        visible: !icon.drawn && !icon.cut && !icon.painted && !icon.sewn
        anchors.centerIn: parent
        text: icon.drawn || icon.cut || icon.painted || icon.sewn ? "" : icon.name
        textFormat: Text.PlainText
        font.family: Theme.emoji
        font.pixelSize: icon.size
        Accessible.ignored: true
    }
}
