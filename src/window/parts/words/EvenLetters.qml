import QtQuick
import Life.Theme

// One size of letters for all words of a row: `size`, or so much smaller that each of them has its room. What has none
// in the smallest letters has to be cut.
FontMetrics {
    property var words: []
    property real size: Theme.type.tileLabel
    property real room              // for each word
    property real roomForAll        // or for all of them, where each takes what it needs
    readonly property var widths: words.map(word => Math.ceil(advanceWidth(word)))
    readonly property real all: widths.reduce((sum, width) => sum + width, 0)
    readonly property real fitting: room > 0 ? room / Math.max(1, ...widths) : roomForAll > 0 ? roomForAll / Math.max(1, all) : 1
    readonly property real letters: Math.max(12, Math.min(size, Math.floor(size * fitting * 2) / 2))

    font.family: Theme.sans
    font.pixelSize: size
    font.bold: true
}
