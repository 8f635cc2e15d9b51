pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode cups: view.part("trophies")
    readonly property real side: Theme.sideOf(width)
    readonly property real lane: width - 2 * side
    readonly property real head: height < 760 ? 160 : 200
    readonly property real ground: head + 26

    color: Theme.paper
    Scroller {
        id: scroll
        readonly property string screenName: screen.view.part("name").text // by which the keyboard finds its cups again
        anchors.fill: parent
        contentHeight: column.height + 28
        Column {
            id: column
            width: parent.width
            spacing: 14
            Item {
                width: parent.width
                height: who.y + who.height + 10
                Scene {
                    width: parent.width
                    height: screen.ground + 64
                    stage: screen.view.part("stage").text
                    sunX: width / 2
                    sunY: screen.ground - screen.head * .48
                    sunRadius: screen.head * .42
                    horizon: screen.ground - 44
                    townX: screen.side + screen.lane - 100
                    DogPicture {
                        anchors.horizontalCenter: parent.horizontalCenter
                        y: screen.ground + 6 - height
                        width: screen.head
                        height: width
                        name: screen.view.part("appearance").icon
                    }
                }
                Card {
                    id: who
                    x: screen.side + 12
                    y: screen.ground
                    width: screen.lane - 24
                    radius: 24
                    padding: 16
                    spacing: 10
                    lift: 6
                    Row {
                        width: parent.width
                        Column {
                            width: parent.width - cup.width
                            Serif {
                                width: parent.width
                                text: screen.view.part("name").text
                                size: Theme.type.popupTitle
                                strong: true
                            }
                            Sans {
                                width: parent.width
                                text: screen.view.part("info").text
                                size: Theme.type.number
                                color: Theme.inkSoft
                            }
                        }
                        Pressable {
                            id: cup
                            width: Math.max(72, count.implicitWidth + 16)
                            height: count.y + count.height + 6
                            label: screen.cups.text
                            enabled: screen.cups.interactable
                            onClicked: screen.cups.press()
                            Paper {
                                anchors.fill: parent
                                radius: 16
                                depth: cup.enabled ? 3 : 0
                                color: cup.enabled ? Theme.gold.soft : Theme.inset
                                sink: cup.sink
                                DogPicture {
                                    anchors.horizontalCenter: parent.horizontalCenter
                                    y: 3
                                    width: 38
                                    height: 38
                                    name: screen.cups.icon
                                }
                                Sans {
                                    id: count
                                    anchors.horizontalCenter: parent.horizontalCenter
                                    y: 40
                                    text: screen.cups.text
                                    size: Theme.type.smallest
                                    strong: cup.enabled
                                    color: cup.enabled ? Theme.gold.text : Theme.inkSoft
                                    Accessible.ignored: true
                                }
                            }
                        }
                    }
                    Flow {
                        width: parent.width
                        spacing: 6
                        Pill { accent: Theme.quiet; text: screen.view.part("ageTitle").text + " " + screen.view.part("age").text }
                        Pill { accent: Theme.quiet; text: screen.view.part("maturity").text }
                        Pill { accent: Theme.sky; text: screen.view.part("commandsTitle").text + " " + screen.view.part("commands").text }
                    }
                    ValueRow { width: parent.width; view: screen.view; names: ["health", "happiness", "training"] }
                }
            }
            TileGrid {
                x: screen.side + 12
                width: screen.lane - 24
                part: screen.view.part("communications")
            }
        }
    }
    ScrollFade {
        anchors.bottom: parent.bottom
        width: parent.width
    }
    WaysBack {
        width: parent.width
        header: screen.view.part("header")
        scrolled: scroll.contentY
    }
}
