import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Serif {
    required property ElementNode view

    text: view.part("text").text
    size: Theme.type.speech
    padding: 24
    horizontalAlignment: Text.AlignHCenter
}
