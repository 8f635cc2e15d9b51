import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode price: view.part("price")

    ListRow {
        width: parent.width
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.price.active ? Theme.money(sheet.price.text) : ""
        arrow: sheet.view.part("arrow").active
        divider: !sheet.first
        onClicked: sheet.button.press()

        picture: Thing {
            width: 100
            height: 70
            radius: 14
            layers: sheet.view.part("picture").icon
            night: Theme.dark
        }
    }
}
