pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")

    Pressable {
        x: 12
        width: parent.width - 24
        height: row.height + 20
        label: sheet.button.text
        onClicked: sheet.button.press()

        Row {
            id: row
            y: 8
            width: parent.width
            Repeater {
                model: sheet.view.part("buildings").rows
                ViewHost { width: row.width / 3 }
            }
        }
    }
}
