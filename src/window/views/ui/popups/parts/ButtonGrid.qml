import QtQuick
import Life.Bridge
import Life.Parts

// The buttons of a popup, two by two.
AnswerGrid {
    id: grid

    required property ElementNode part

    visible: part.active
    Repeater {
        model: grid.part.rows
        ViewHost {}
    }
}
