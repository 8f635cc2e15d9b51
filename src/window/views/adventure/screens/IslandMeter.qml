import QtQuick
import Life.Bridge
import Life.Parts

// A value of the island: its name, and how much of how much.
Meter {
    required property ElementNode stat
    readonly property var lines: stat.part("text").text.split("<br>")

    icon: stat.part("icon").icon
    label: lines[0]
    text: lines[1] || ""
    value: stat.part("bar").fill * 100
    animated: false // the game moves it
}
