import QtQuick
import Life.Theme

// The popup and its fields with letters of double size.
Item {
    Component.onCompleted: Theme.textScale = 2
    Component.onDestruction: Theme.textScale = 1
    PopupPage { anchors.fill: parent }
}
