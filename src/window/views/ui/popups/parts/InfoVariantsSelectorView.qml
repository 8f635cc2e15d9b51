pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Row {
    id: variants

    required property ElementNode view

    spacing: 8
    Repeater {
        id: choices
        model: variants.view.part("variants").rows
        ViewHost {
            width: (variants.width - 8 * (choices.count - 1)) / choices.count
        }
    }
}
