pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// What only the full card tells.
Column {
    id: details

    required property ElementNode view
    readonly property string description: view.part("description").text

    spacing: 10

    Sans {
        width: parent.width
        text: details.view.part("information").text
        size: Theme.type.detail
        color: Theme.inkSoft
    }
    Serif {
        width: parent.width
        text: details.description || details.view.part("noDescription").text
        size: Theme.type.story
        color: details.description ? Theme.ink : Theme.inkSoft
        lineHeight: 1.08
        maximumLineCount: 16
        elide: Text.ElideRight
    }
    Grid {
        width: parent.width
        columns: 2
        spacing: 8

        Repeater {
            model: details.view.part("items").part("rows").rows

            ViewHost { width: (details.width - 8) / 2 }
        }
    }
    SectionHeading { text: details.view.part("giftsTitle").text; leftPadding: 0; bottomPadding: 0 }
    GiftRow { width: parent.width; list: details.view.part("gifts") }
}
