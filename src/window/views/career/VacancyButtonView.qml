import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")

    ListRow {
        width: parent.width
        icon: sheet.button.icon
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        price: "$" + sheet.view.part("salary").text
        divider: !sheet.first
        onClicked: sheet.button.press()
    }
}
