import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pill {
    required property ElementNode view

    text: view.part("value").text
    accent: Theme.rose
    Accessible.role: Accessible.StaticText
    Accessible.name: view.part("title").text + ": " + text
}
