import QtQuick
import Life.Bridge
import Life.Parts

// The way to the island on the main screen of a life.
RoundButton {
    required property ElementNode entry

    visible: entry.active
    icon: entry.part("islandIcon").icon
    label: entry.part("islandButton").label + ", " + entry.part("timer").text
    onClicked: entry.part("islandButton").press()
}
