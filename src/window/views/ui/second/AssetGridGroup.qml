pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Grid {
    id: page

    required property ElementNode view

    columns: 2
    leftPadding: 6
    enabled: view.part("current").active

    Repeater {
        model: page.view.part("buttons").rows
        ViewHost { width: (page.width - 12) / 2 }
    }
}
