pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// What happens on the island: a picture, my four values, the story, and then answers or what came of it.
Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode bars: view.part("bars")
    readonly property ElementNode results: view.part("results")
    readonly property ElementNode buttons: view.part("buttons")

    ArrowFocus { among: answers }
    EnterKey {
        enabled: popup.buttons.active && answers.count === 1
        onPressed: (answers.itemAt(0) as ButtonWithIconView).button.press()
    }
    IslandCard {
        picture: popup.view.part("picture").icon
        title: popup.view.part("header").text
        footer: ViewRows { width: parent.width; part: popup.view.part("resultButton") }

        Row {
            id: values
            visible: popup.bars.active
            width: parent.width
            spacing: 10
            Repeater {
                model: popup.bars.rows
                ViewHost { width: (values.width - 3 * values.spacing) / 4 }
            }
        }
        Serif {
            width: parent.width
            scale: popup.view.part("content").scale
            text: popup.view.part("content").text
            size: Theme.type.speech
            lineHeight: 1.1
        }
        Rectangle {
            visible: popup.results.active
            width: parent.width
            height: rows.height + 20
            radius: 16
            color: Theme.inset
            scale: popup.results.scale
            ViewRows {
                id: rows
                x: 14
                y: 10
                width: parent.width - 28
                spacing: 6
                part: popup.results
            }
        }
        Column {
            id: choices
            visible: popup.buttons.active
            width: parent.width
            spacing: 10
            scale: popup.buttons.scale
            Repeater {
                id: answers
                model: popup.buttons.rows
                ButtonWithIconView {
                    required property ElementNode element
                    view: element
                    width: choices.width
                    visible: element !== null && element.active
                }
            }
        }
    }
}
