import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One way home: its steps, and at their end what it brings.
Column {
    id: branch

    required property ElementNode view
    readonly property bool complete: view.part("complete").active

    Serif { width: parent.width; bottomPadding: 10; text: branch.view.part("title").text; size: Theme.type.section; strong: true }
    ViewRows { width: parent.width; part: branch.view.part("steps") }
    Rectangle {
        width: parent.width
        height: Math.max(56, gems.height + 16)
        radius: 18
        color: branch.complete ? Theme.leaf.soft : Theme.inset

        Row {
            anchors.centerIn: parent
            spacing: 10
            Rosette {
                anchors.verticalCenter: parent.verticalCenter
                width: 38
                icon: branch.view.part("firstReward").icon
                metal: "Gold"
            }
            Sans {
                id: gems
                anchors.verticalCenter: parent.verticalCenter
                text: branch.view.part("reward").text
                size: Theme.type.rowTitle
                strong: true
                wrapMode: Text.NoWrap
            }
            Icon { anchors.verticalCenter: parent.verticalCenter; name: branch.view.part("secondReward").icon; size: 22 }
        }
    }
}
