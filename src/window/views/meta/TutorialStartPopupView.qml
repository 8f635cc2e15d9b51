pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The first impression: the name of the game in the morning sun, and who I could be.
Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode persons: view.part("persons")

    PopupCard {
        id: card
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        accent: Theme.sky
        stageHeight: popup.persons.active ? 150 : 220
        closable: false
        sky: Rectangle { // it rises: a quarter is still behind the hills
            readonly property real free: card.stageHeight - 42 - y
            anchors.horizontalCenter: parent.horizontalCenter
            y: 16
            width: free / .75
            height: width
            radius: width / 2
            color: Theme.dark ? Theme.moon : "#FFD765"
            Serif {
                anchors.horizontalCenter: parent.horizontalCenter
                y: (parent.free - height) * .54
                text: popup.view.part("logo").text
                size: parent.width * .18
                strong: true
                color: Theme.sunInk
            }
        }
        stage: Sparks {
            anchors.centerIn: parent
            part: popup.view.part("stars")
        }

        PopupText { visible: popup.view.part("content").active; text: popup.view.part("content").text }
        Row {
            id: choices
            visible: popup.view.part("choices").active
            width: parent.width
            spacing: 10
            bottomPadding: 4
            scale: popup.view.part("choices").scale
            Repeater {
                id: buttons
                model: popup.view.part("choices").rows
                ViewHost { width: (choices.width + 10) / buttons.count - 10 }
            }
        }
        Grid {
            id: cards
            visible: popup.persons.active
            width: parent.width
            columns: 3
            spacing: 8
            rowSpacing: 12
            topPadding: 4
            bottomPadding: 4
            Repeater {
                model: popup.persons.rows
                ViewHost { width: (cards.width - 16) / 3 }
            }
        }
    }
}
