pragma ComponentBehavior: Bound
import QtQuick
import Life.Theme

// Many pictures side by side, to be judged together.
Rectangle {
    id: sheet

    property var names: []

    color: Theme.paper
    Grid {
        columns: 9
        spacing: 4
        Repeater {
            model: sheet.names
            IslandPicture {
                required property string modelData
                name: modelData
                width: sheet.width / 9 - 4
            }
        }
    }
}
