import QtQuick
import Life.Theme

// The game speaking: labels, numbers, buttons, help.
Text {
    property real size: Theme.type.text
    property bool strong: false

    color: Theme.ink
    font.family: Theme.sans
    font.pixelSize: size
    font.bold: strong
    lineHeight: lineCount > 1 ? 1.1 : 1
    wrapMode: Text.Wrap
    textFormat: Text.StyledText
}
