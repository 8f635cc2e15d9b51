pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// Paper that slides in over a veil: a title, what it holds, and a foot that stays in sight while that scrolls.
Item {
    id: sheet

    required property ElementNode view
    property string icon
    property ElementNode proposed           // what Enter presses
    property alias footer: foot.data
    default property alias content: column.data
    readonly property ElementNode close: view.part("close")
    readonly property ElementNode home: view.has("exit") ? view.part("exit") : null // out of the app, instead of a cross
    readonly property bool leadsHome: home !== null && home.active
    readonly property real away: view.part("panel").offset.y
    readonly property string title: view.part("title").text

    anchors.fill: parent
    visible: view.active

    Veil {
        anchors.fill: parent
        open: sheet.view.active && !sheet.view.part("leaving").active
        onClicked: sheet.close.press()
    }
    EscapeKey { onPressed: (sheet.leadsHome ? sheet.home : sheet.close).press() }
    EnterKey { onPressed: if (sheet.proposed) sheet.proposed.press() }
    Paper {
        x: (sheet.width - width) / 2
        y: (sheet.view.part("above").active ? Math.min(72, (sheet.height - height) / 2) : sheet.height - height - 16)
           + (Theme.reducedMotion ? 0 : sheet.away * sheet.height)
        width: Math.min(sheet.width - 16, 440)
        height: Math.min(sheet.height - 32, scroll.y + scroll.contentHeight + foot.room)
        opacity: Theme.reducedMotion ? 1 - Math.abs(sheet.away) : 1
        radius: 28
        depth: 6
        edge: Theme.popupEdge
        Accessible.role: Accessible.Dialog
        Accessible.name: Accessible.stripHtml(sheet.title)

        MouseArea { anchors.fill: parent } // taps on paper go nowhere
        IconTile {
            id: picture

            visible: sheet.icon !== "" && !sheet.leadsHome
            x: 20
            y: 16
            icon: sheet.icon
            accent: Theme.rose
        }
        Serif {
            id: heading

            x: picture.visible || sheet.leadsHome ? 80 : 20
            y: 16
            width: parent.width - x - (sheet.close.active ? 64 : 20)
            height: Math.max(48, implicitHeight)
            text: sheet.title
            size: Theme.type.popupTitle * .9
            strong: true
            verticalAlignment: Text.AlignVCenter
            horizontalAlignment: Text.AlignLeft
            lineHeight: 1.04
            maximumLineCount: 2
            elide: Text.ElideRight
        }
        Scroller {
            id: scroll

            y: heading.y + heading.height + 12
            width: parent.width
            height: parent.height - y - foot.room
            contentHeight: column.height + 8
            interactive: contentHeight > height + 1
            clip: interactive

            Column {
                id: column

                x: 20
                width: scroll.width - 40
                spacing: 12
            }
        }
        ScrollFade {
            visible: scroll.interactive && !scroll.atYEnd
            x: 20
            y: scroll.y + scroll.height - height
            width: parent.width - 40
            paper: Theme.card
        }
        Item {
            id: foot

            readonly property real room: height > 0 ? height + 32 : 14

            x: 20
            y: parent.height - height - 22
            width: parent.width - 40
            height: childrenRect.height
        }
        Repeater {
            model: sheet.home ? 1 : 0

            PartDisc { x: 20; y: 18; part: sheet.home; icon: "back"; accent: Theme.quiet }
        }
        PartDisc {
            x: parent.width - 60
            y: 16
            part: sheet.close
            icon: "close"
            accent: Theme.quiet
        }
    }
}
