import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: memory

    required property ElementNode view

    implicitHeight: Math.max(age.height, words.height)
    Pill {
        id: age
        width: Math.max(40, implicitWidth)
        height: size * 1.7
        text: memory.view.part("age").text
        accent: Theme.gold
    }
    Serif {
        id: words
        x: age.width + 10
        width: parent.width - x
        text: memory.view.part("text").text
    }
}
