import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode small: view.part("small")

    ListRow {
        width: parent.width
        icon: sheet.button.icon
        accent: Theme.gold
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.small.active ? sheet.small.text : ""
        divider: !sheet.first
        onClicked: (sheet.small.active ? sheet.small : sheet.button).press()
    }
}
