import QtQuick
import Life.Bridge
import Life.Theme

Rectangle {
    required property ElementNode view

    implicitHeight: 1
    color: Theme.rule
}
