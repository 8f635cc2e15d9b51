import QtQuick
import Life.Parts

// Words that may be of any length, and get one line.
Sans {
    wrapMode: Text.NoWrap
    maximumLineCount: 1
    elide: Text.ElideRight
    horizontalAlignment: Text.AlignLeft
}
