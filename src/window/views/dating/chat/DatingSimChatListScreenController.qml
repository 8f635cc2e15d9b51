pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingPage {
    id: screen

    readonly property ElementNode matches: view.part("matches")
    readonly property ElementNode chats: view.part("chats")
    readonly property bool matched: !matches.part("none").active
    readonly property bool none: chats.part("none").active
    readonly property bool loading: view.part("loading").active

    Column {
        id: top

        visible: screen.matched
        y: 8
        width: parent.width

        SectionHeading { x: 12; text: screen.view.part("matchesTitle").text; bottomPadding: 0 }
        SideScroller {
            width: parent.width
            height: 84 + Theme.type.tileLabel * 1.5

            Repeater {
                model: screen.matches.part("rows").rows

                ViewHost {}
            }
        }
    }
    Scroller {
        id: scroll

        property real lowered: screen.matched ? 1 : 0

        y: lowered * (top.y + top.height)
        width: parent.width
        height: parent.height - y
        contentHeight: rows.height + 24
        clip: true

        Behavior on lowered {
            NumberAnimation { duration: Theme.reducedMotion ? 0 : 200 }
        }
        ViewRows { id: rows; x: 12; y: 8; width: parent.width - 24; part: screen.chats.part("rows"); spacing: 10 }
    }
    Spinner { visible: screen.none && screen.loading; anchors.centerIn: scroll }
    DatingEmpty {
        visible: screen.none && !screen.loading
        anchors.centerIn: scroll
        width: Math.min(parent.width - 64, 320)
        size: screen.matched ? 100 : 170
        face: screen.view.part("me")
        text: screen.view.part("tip").text

        PartButton { width: parent.width; part: screen.view.part("search"); gold: !screen.matched }
    }
}
