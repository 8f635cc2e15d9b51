import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")

    ListRow {
        width: parent.width
        enabled: sheet.button.interactable
        icon: sheet.button.icon
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.view.part("price").text
        locked: !enabled
        divider: !sheet.first
        onClicked: sheet.button.press()
    }
}
