pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")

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
        face: DogPicture {
            anchors.fill: parent
            name: sheet.button.icon
            headOnly: true
        }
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
                    width: (row.width - 100) / 2
                }
            }
        }
    }
}
