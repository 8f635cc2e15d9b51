pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode price: view.part("price")

    ListRow {
        width: parent.width
        icon: sheet.button.icon
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.price.active ? Theme.money(sheet.price.text) : ""
        arrow: sheet.view.part("arrow").active
        divider: !sheet.first
        onClicked: sheet.button.press()
        Repeater {
            model: sheet.view.part("background").rows
            AssetLayer {
                required property ElementNode element
                view: element
            }
        }
        Repeater {
            model: sheet.view.part("layers").rows
            AssetLayer {
                required property ElementNode element
                view: element
            }
        }
    }
}
