import QtQuick
import Life.Bridge
import Life.Theme

// A pot of colour.
Rectangle {
    required property ElementNode view

    radius: width / 2
    color: view.part("color").color
    border.width: 2
    border.color: Theme.dark ? Theme.field : Qt.alpha(Theme.ink, .18)
}
