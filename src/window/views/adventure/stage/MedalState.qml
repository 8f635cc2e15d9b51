import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One of the three medals. The one that has just been won is larger, and shines.
Item {
    id: medal

    required property ElementNode view
    readonly property var words: view.part("medal").icon.split(":")
    readonly property bool won: words[0] === "won"
    readonly property bool shines: view.part("effect").active

    implicitWidth: rosette.width
    implicitHeight: rosette.height

    function rays(): string {
        let path = ""
        for (let i = 0; i < 24; ++i)
            path += (i % 2 ? "L" : "M50 50 L") + `${50 + 50 * Math.cos(i * Math.PI / 12)} ${50 + 50 * Math.sin(i * Math.PI / 12)}` + (i % 2 ? " Z " : " ")
        return path
    }

    Pieces {
        visible: medal.shines
        x: (rosette.width - width) / 2
        y: rosette.width * 22 / 48 - height / 2
        width: rosette.width * 1.25
        height: width
        box: Qt.size(100, 100)
        pieces: [[Theme.sunSoft, medal.rays()]]

        NumberAnimation on rotation {
            running: medal.shines && !Theme.reducedMotion
            loops: Animation.Infinite
            from: 0
            to: 360
            duration: 6000
        }
    }
    Rosette {
        id: rosette
        width: medal.shines ? 84 : 56
        icon: medal.words[1] || ""
        metal: medal.won ? "Gold" : "Silver"
        opacity: medal.won ? 1 : .4
    }
    Twinkle { anchors.fill: parent; visible: medal.shines }
}
