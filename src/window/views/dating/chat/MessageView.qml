import QtQuick
import Life.Parts
import Life.Theme

MessageBubble {
    id: bubble

    wanted: Math.ceil(words.implicitWidth)

    Serif {
        id: words

        width: parent.width
        text: bubble.view.part("text").text
        size: Theme.type.speech
    }
}
