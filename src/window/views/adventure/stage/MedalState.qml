import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A paper rosette, pale until it is won.
Item {
    id: medal

    required property ElementNode view
    readonly property var words: view.part("medal").icon.split(":")
    readonly property bool won: words[0] === "won"

    implicitWidth: 64
    implicitHeight: 76

    function frill(): string {
        let path = "M58 30"
        for (let i = 1; i <= 14; ++i)
            path += ` A6.5 6.5 0 0 1 ${32 + 26 * Math.cos(i * Math.PI / 7)} ${30 + 26 * Math.sin(i * Math.PI / 7)}`
        return path + " Z"
    }

    Pieces {
        y: 2
        width: 64
        height: 74
        box: Qt.size(64, 74)
        pieces: [[medal.won ? Theme.coral.base : Theme.edge, "M18 46 L10 70 L20 66 L26 74 L32 52 L38 74 L44 66 L54 70 L46 46 Z"],
            [medal.won ? Theme.sun : Theme.well, medal.frill()], [Theme.card, "M13 30 a19 19 0 1 0 38 0 a19 19 0 1 0 -38 0 Z"]]
    }
    Icon {
        x: 32 - width / 2
        y: 32 - height / 2
        name: medal.words[1] || ""
        size: 22
        opacity: medal.won ? 1 : .35
    }
    Icon {
        visible: medal.view.part("effect").active
        x: 44
        name: "✨"
        size: 18
    }
}
