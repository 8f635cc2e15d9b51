pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// About me, on four pages. A swipe turns them.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property var allPages: ["information", "indicators", "education", "skills"]
    readonly property var pages: allPages.filter(name => view.part(name).active)
    readonly property int current: pages.findIndex(name => view.part(name).part("rows").active)
    readonly property real column: width - 2 * Theme.sideOf(width)

    function turn(by: int) {
        const next = current + by
        if (next >= 0 && next < pages.length)
            view.part(pages[next]).part("tab").press()
    }

    color: Theme.paper
    Scroller {
        id: scroll
        anchors.fill: parent
        contentHeight: sheet.y + sheet.height + 28
        Scene {
            stage: screen.view.part("stage").text
            width: parent.width
            height: 262
            horizon: 170
            sunX: width / 2
            sunY: 118
            sunRadius: 72
            townX: width / 2 + 110
            PersonFace {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 34
                width: 184
                height: 184
                part: screen.view.part("face")
            }
            Sparks {
                x: parent.width / 2
                y: 120
                part: screen.view.part("stars")
            }
        }
        Card {
            id: sheet
            x: (parent.width - width) / 2
            y: 208
            width: screen.column - 24
            radius: 24
            padding: 16
            spacing: 12
            lift: 6
            Column {
                width: parent.width
                ViewRows { width: parent.width; part: screen.view.part("data") }
                Serif {
                    visible: screen.view.part("name").active
                    width: parent.width
                    text: screen.view.part("name").text
                    size: Theme.type.popupTitle
                    strong: true
                    horizontalAlignment: Text.AlignHCenter
                }
                Sans {
                    visible: screen.view.part("splitter").active
                    width: parent.width
                    text: screen.view.part("splitter").text
                    size: Theme.type.number
                    color: Theme.inkSoft
                    horizontalAlignment: Text.AlignHCenter
                }
            }
            Row {
                id: tabs
                width: parent.width
                spacing: 6
                EvenLetters {
                    id: even
                    words: screen.pages.map(name => screen.view.part(name).part("tab").text)
                    roomForAll: tabs.width - tabs.spacing * (words.length - 1) - 12 * words.length
                }
                Repeater {
                    model: screen.pages
                    PageTab { // each is as wide as its word, and what is left is shared
                        required property string modelData
                        required property int index
                        readonly property ElementNode page: screen.view.part(modelData)
                        readonly property real grown: even.letters / even.size
                        label: page.part("tab").text
                        open: page.part("rows").active
                        size: even.letters
                        width: even.widths[index] * grown + 12 + (even.roomForAll - even.all * grown) / even.words.length
                        onClicked: page.part("tab").press()
                    }
                }
            }
            Repeater {
                model: screen.pages
                ViewRows {
                    required property string modelData
                    width: sheet.width - 32
                    part: screen.view.part(modelData).part("rows")
                    spacing: 8
                }
            }
        }
        DragHandler {
            id: swipe
            target: null
            yAxis.enabled: false
            onActiveChanged: if (!active && Math.abs(swipe.activeTranslation.x) > 60) screen.turn(swipe.activeTranslation.x < 0 ? 1 : -1)
        }
    }
    WaysBack {
        width: parent.width
        header: screen.view.part("header")
        title: screen.view.part("name").text
        scrolled: scroll.contentY
    }
}
