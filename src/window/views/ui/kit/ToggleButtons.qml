pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Row {
    id: group

    required property ElementNode view

    spacing: 8
    Repeater {
        id: buttons
        model: group.view.part("buttons").rows
        ViewHost {
            width: (group.width - 8 * (buttons.count - 1)) / buttons.count
        }
    }
}
