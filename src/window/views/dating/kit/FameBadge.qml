import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pill {
    required property ElementNode part

    text: part.part("label").text
    icon: part.part("badge").icon
    accent: Theme.accent(part.part("badge").color)
}
