import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pill {
    required property ElementNode view

    text: view.part("label").text
    icon: view.part("icon").icon
    accent: Theme.accent(view.part("icon").color)
    maximumWidth: 170
}
