pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// A notebook of three pages.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode book: view.part("book")
    readonly property real side: Theme.sideOf(width)
    readonly property real lane: width - 2 * side
    readonly property var marks: ["bookmark0", "bookmark1", "bookmark2"]

    color: Theme.gold.edge

    EvenLetters {
        id: even
        words: screen.marks.map(name => screen.book.part(name).text)
        size: Theme.type.detail
        room: (screen.lane - 36) / 3 - 12
    }
    Rectangle {
        x: screen.side
        y: 112
        width: screen.lane
        height: parent.height
        radius: 20
        color: Theme.paper
    }
    Repeater {
        model: screen.marks
        Item {
            id: leaf
            required property int index
            required property string modelData
            readonly property ElementNode mark: screen.book.part(modelData)
            readonly property ElementNode page: screen.book.part("page" + index)
            anchors.fill: parent

            PageTab {
                x: screen.side + 12 + leaf.index * (width + 6)
                y: 64
                width: (screen.lane - 36) / 3
                label: leaf.mark.text
                size: even.letters
                open: leaf.page.active
                enabled: leaf.mark.interactable
                opacity: enabled ? 1 : .5
                onClicked: leaf.mark.press()
            }
            Scroller {
                property real place
                // The rows are made anew after each purchase; the list stays where it was.
                onContentYChanged: if (moving) place = contentY
                onContentHeightChanged: contentY = Math.max(0, Math.min(place, contentHeight - height))
                visible: leaf.page.active
                x: screen.side
                y: 116
                width: screen.lane
                height: parent.height - y
                contentHeight: rows.height + 28
                clip: true
                ViewRows { id: rows; y: 12; width: parent.width; part: leaf.page }
            }
        }
    }
    WaysBack {
        width: parent.width
        header: screen.view.part("header")
    }
    GemPill {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        panel: screen.view.part("gems")
    }
    Hotkey { keys: [Qt.Key_Left]; onPressed: screen.book.part("previousPage").press() }
    Hotkey { keys: [Qt.Key_Right]; onPressed: screen.book.part("nextPage").press() }
}
