import QtQuick
import Life.Bridge

PartButton {
    required property ElementNode view

    part: view.part("button")
}
