import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")

    ListRow {
        width: parent.width
        icon: progress >= .6 ? "😊" : progress >= .4 ? "😐" : "😠"
        accent: Theme.gold
        title: sheet.button.text
        detail: sheet.view.part("content").text
        progress: sheet.view.part("bar").fill
        level: Theme.accent(sheet.view.part("bar").color)
        arrow: true
        divider: !sheet.first
        onClicked: sheet.button.press()
    }
}
