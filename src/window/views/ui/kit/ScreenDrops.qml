pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Item {
    id: glass

    required property ElementNode view

    Repeater {
        model: glass.view.part("drops").rows
        ViewHost {
            x: glass.width / 2
            y: glass.height / 2
        }
    }
}
