pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

DatingPage {
    id: screen

    readonly property ElementNode filter: view.part("filter")
    readonly property ElementNode list: view.part(filter.active ? "likes" : "best")
    readonly property bool none: list.part("none").active
    readonly property bool loading: view.part("loading").active

    above: DatingSimProfileCardOverlay { view: screen.view.part("lifted") }

    Row {
        id: tabs

        x: 12
        y: 6
        width: parent.width - 24
        spacing: 8

        Repeater {
            model: screen.view.part("tabs").rows

            ViewHost { width: (tabs.width - 8) / 2 }
        }
    }
    Scroller {
        id: scroll

        y: strip.y + strip.height
        width: parent.width
        height: parent.height - y
        contentHeight: grid.height + 24
        clip: true

        Grid {
            id: grid

            x: 12
            y: 6
            width: parent.width - 24
            columns: Math.max(2, Math.floor(width / 170))
            columnSpacing: 10
            rowSpacing: 14

            Repeater {
                model: screen.list.part("rows").rows

                ViewHost {
                    width: (grid.width + 10) / grid.columns - 10
                    height: width * 1.2
                }
            }
        }
    }
    SideScroller {
        id: strip

        visible: screen.filter.active
        y: tabs.y + tabs.height + 8
        width: parent.width
        height: visible ? 50 : 0

        Repeater {
            model: screen.filter.rows

            ViewHost {}
        }
    }
    Spinner { visible: screen.none && screen.loading; anchors.centerIn: scroll }
    DatingEmpty {
        visible: screen.none && !screen.loading
        anchors.centerIn: scroll
        width: Math.min(parent.width - 64, 320)
        face: screen.view.part("me")
        text: screen.view.part("why").text
    }
}
