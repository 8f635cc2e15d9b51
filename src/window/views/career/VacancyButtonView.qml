import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode lock: view.part("lock")
    readonly property string employer: view.part("description").text

    ListRow {
        width: parent.width
        icon: sheet.button.icon
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        price: Theme.money(sheet.view.part("salary").text)
        per: sheet.view.part("per").text
        detail: sheet.employer + (locked && sheet.employer !== "" ? "<br>" : "") + (locked ? sheet.lock.text : "")
        locked: sheet.lock.active
        divider: !sheet.first
        onClicked: sheet.button.press()
    }
}
