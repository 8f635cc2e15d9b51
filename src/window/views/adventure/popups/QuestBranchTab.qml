import QtQuick
import Life.Bridge
import Life.Parts

ActionButton {
    required property ElementNode view

    icon: view.part("tab").icon.split(":").pop()
    label: view.part("tab").label
    gold: view.part("chosen").active
    onClicked: view.part("tab").press()
}
