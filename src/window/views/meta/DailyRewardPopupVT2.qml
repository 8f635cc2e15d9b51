pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Theme

// The days as a page of a calendar; the one that opens every door is as wide as the page.
Item {
    id: popup

    required property ElementNode view

    CalendarCard {
        view: popup.view
        accent: Theme.plum

        Flow {
            id: page
            width: parent.width
            spacing: 10
            scale: popup.view.part("days").scale
            Repeater {
                model: popup.view.part("days").rows
                ViewHost { width: element && element.part("wide").active ? page.width : Math.floor((page.width - 20) / 3) }
            }
        }
    }
}
