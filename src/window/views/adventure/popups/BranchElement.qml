import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Column {
    id: branch

    required property ElementNode view

    spacing: 10

    Row {
        width: parent.width
        spacing: 6
        Serif { width: parent.width - reward.width - 6; text: branch.view.part("title").text; size: Theme.type.section; strong: true }
        Pill {
            id: reward
            icon: branch.view.part("complete").active ? "🏅" : "💎"
            text: branch.view.part("reward").text
            accent: Theme.sky
        }
    }
    ViewRows { width: parent.width; part: branch.view.part("steps") }
}
