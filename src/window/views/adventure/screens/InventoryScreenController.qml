pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// A notebook with three cloth bookmarks.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode book: view.part("book")
    readonly property real side: Theme.sideOf(width)
    readonly property real lane: width - 2 * side
    readonly property var cloths: [Theme.leaf, Theme.coral, Theme.sky]

    color: Theme.gold.edge

    Rectangle {
        x: screen.side
        y: 112
        width: screen.lane
        height: parent.height
        radius: 20
        color: Theme.paper
    }
    Repeater {
        model: 3
        Item {
            id: leaf
            required property int index
            readonly property ElementNode mark: screen.book.part("bookmark" + index)
            readonly property ElementNode page: screen.book.part("page" + index)
            anchors.fill: parent

            Pressable {
                x: screen.side + 16 + leaf.index * (width + 6)
                y: leaf.page.active ? 66 : 74
                width: (screen.lane - 44) / 3
                height: 112 - y
                label: leaf.mark.text
                enabled: leaf.mark.interactable
                opacity: enabled ? 1 : .5
                clip: true
                onClicked: leaf.mark.press()
                Rectangle {
                    width: parent.width
                    height: parent.height + 14
                    radius: 14
                    color: leaf.page.active ? screen.cloths[leaf.index].text : screen.cloths[leaf.index].soft
                }
                Sans {
                    anchors.fill: parent
                    anchors.margins: 4
                    text: leaf.mark.text
                    strong: true
                    color: leaf.page.active ? Theme.card : Theme.ink
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 10
                    wrapMode: Text.NoWrap
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                    Accessible.ignored: true
                }
            }
            Scroller {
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
