import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode about: view.part("description")
    readonly property ElementNode bar: view.part("bar")
    readonly property ElementNode toggle: view.part("toggle")
    readonly property ElementNode soon: view.part("comingSoon")

    ListRow {
        width: parent.width
        enabled: sheet.button.interactable
        icon: sheet.button.icon
        fullIcon: sheet.view.part("fullIcon").active
        accent: Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.about.active ? sheet.about.text : sheet.bar.active ? sheet.view.part("barTitle").text : ""
        tag: sheet.soon.active ? sheet.soon.text : ""
        progress: sheet.bar.active ? sheet.bar.fill : -1
        progressTitle: sheet.about.active ? sheet.view.part("barTitle").text : ""
        level: Theme.accent(sheet.bar.color)
        locked: sheet.view.part("lock").active
        arrow: sheet.view.part("arrow").active
        toggled: sheet.toggle.active
        on: sheet.toggle.on
        divider: !sheet.first
        onPressStarted: sheet.button.touched()
        onClicked: sheet.button.press()
    }
}
