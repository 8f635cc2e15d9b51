import QtQuick
import Life.Theme

// The life speaking: names, titles, diary, stories, speech.
Text {
    property real size: Theme.type.diary
    property bool strong: false

    color: Theme.ink
    font.family: Theme.serif
    font.pixelSize: size
    font.bold: strong
    lineHeight: lineCount > 1 ? 1.08 : 1
    wrapMode: Text.Wrap
    textFormat: Text.StyledText
}
