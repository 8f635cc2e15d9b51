import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: fact

    required property ElementNode view

    implicitHeight: lines.height
    Icon {
        id: thing
        y: 4
        name: fact.view.part("icon").icon
        size: 24
    }
    WholeWords {
        id: whole
        words: fact.view.part("value").text
        size: Theme.type.text
        room: lines.width - 2 // words are drawn a little wider than they measure
        font.family: Theme.serif
    }
    Column {
        id: lines
        x: thing.width + 8
        width: parent.width - x
        Serif {
            width: parent.width
            text: whole.words
            size: whole.letters
            strong: true
            lineHeight: lineCount > 1 ? .9 : 1
        }
        Sans {
            width: parent.width
            text: fact.view.part("title").text
            size: Theme.type.tileLabel
            color: Theme.inkSoft
        }
    }
}
