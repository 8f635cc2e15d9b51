pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A person or an animal in a list, with their bars.
RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    property alias accent: row.accent
    property alias face: row.face

    ListRow {
        id: row
        width: parent.width
        height: implicitHeight + (meters.count > 0 ? bars.height + 2 : 0)
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.view.has("price") ? Theme.money(sheet.view.part("price").text) : ""
        arrow: sheet.view.part("arrow").active
        divider: !sheet.first
        onPressStarted: sheet.button.touched()
        onClicked: sheet.button.press()
        Row {
            id: bars
            x: 72
            y: row.implicitHeight - 8
            spacing: 14
            Repeater {
                id: meters
                model: sheet.view.part("bars").rows
                RowBarView {
                    required property ElementNode element
                    view: element
                    width: (row.width - 86 - 14 * (meters.count - 1)) / Math.max(1, meters.count)
                }
            }
        }
    }
}
