import QtQuick
import Life.Theme

// Letters as large as `size`, or so much smaller that the longest word has room in a line.
TextMetrics {
    property string words
    property real size
    property real room
    readonly property real letters: advanceWidth > room && room > 0 ? Math.floor(size * room / advanceWidth) : size

    text: words.replace(/<[^>]*>/g, " ").split(/[\s-]+/).map(word => word.replace(/&nbsp;/g, "\u00a0")).reduce((longest, word) => word.length > longest.length ? word : longest, "")
    font.family: Theme.sans
    font.bold: true
    font.pixelSize: size
}
