pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode face: view.part("face")
    readonly property ElementNode bubble: view.part("bubble")
    readonly property ElementNode activities: view.part("activitiesPanel")
    readonly property ElementNode talk: view.part("interactionPanel")
    readonly property ElementNode activityIcon: talk.part("activityIcon")

    readonly property real side: Theme.sideOf(width)
    readonly property real lane: width - 2 * side
    readonly property bool squeezed: height < 760 && talk.active // the answers need the room
    readonly property real head: squeezed ? 96 : height < 760 || lane < 360 ? 150 : 200
    // a long answer moves everything below it down
    readonly property real ground: Math.max(squeezed ? 140 : height < 760 ? 196 : 250, speech.y + speech.height + 14)

    readonly property real valuesAt: who.y + who.height - who.padding - values.height - scroll.contentY
    property real leftAt: 0
    property alias tileColumns: things.mostColumns

    color: Theme.paper
    Timer { // a card is shown down to its answers; afterwards the tiles are where they were
        id: back
        interval: 30
        onTriggered: {
            const end = Math.max(0, scroll.contentHeight - scroll.height)
            scroll.contentY = Math.min(end, talkCard.visible ? talkCard.y - 76 : screen.leftAt)
        }
    }
    Scroller {
        id: scroll
        readonly property string screenName: screen.view.part("info").text // for the keyboard; a name may be changed meanwhile
        anchors.fill: parent
        contentHeight: column.height + (screen.squeezed ? 4 : 28)
        onContentHeightChanged: if (talkCard.visible) back.restart()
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
                    sunX: screen.side + 4 + screen.head / 2
                    sunY: screen.ground - screen.head * .45
                    sunRadius: screen.head * .4
                    horizon: screen.ground - 36
                    town: false
                    CellWall {
                        visible: screen.face.inPrison
                        anchors.fill: parent
                        opening: Qt.rect(width / 2 - 20, 16, 116, 44)
                    }
                    PersonFace {
                        visible: screen.face.active
                        x: screen.side + 4
                        y: screen.ground + 10 - height
                        width: screen.head
                        height: width
                        part: screen.face
                        Pressable { // as round as the sun behind it
                            x: screen.head * .08
                            y: screen.head * .13 - 10
                            width: screen.head * .84
                            height: width
                            ringRadius: width / 2
                            label: screen.view.part("name").text
                            activeFocusOnTab: !screen.talk.active || activeFocus // the answers come first
                            onClicked: screen.view.part("emotion").press()
                        }
                    }
                }
                SpeechBubble {
                    id: speech
                    x: screen.side + screen.head - 4
                    y: screen.height < 760 ? 66 : 78
                    width: screen.lane - screen.head - 8
                    transformOrigin: Item.Left
                    scale: screen.bubble.scale
                    text: screen.bubble.part("bubbleText").text
                }
                Card {
                    id: who
                    x: screen.side + 12
                    y: screen.ground
                    width: screen.lane - 24
                    radius: 24
                    padding: 16
                    lift: 6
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
                        bottomPadding: 10
                    }
                    ValueRow { id: values; width: parent.width; view: screen.view; names: ["relationship", "sympathy", "wealth"] }
                }
            }
            ViewRows { x: screen.side + 12; width: screen.lane - 24; part: screen.view.part("cheats") }
            TileGrid {
                id: things
                visible: screen.activities.active
                x: screen.side + 12
                width: screen.lane - 24
                part: screen.activities.part("communications")
            }
            Card {
                id: talkCard
                visible: screen.talk.active
                onVisibleChanged: visible ? screen.leftAt = scroll.contentY : back.restart()
                x: screen.side + 12
                width: screen.lane - 24
                radius: 24
                padding: 16
                spacing: 12
                IconTile {
                    id: stage
                    visible: screen.activityIcon.color !== ""
                    width: parent.width
                    height: 104
                    icon: screen.activityIcon.icon
                    size: 64
                    accent: Theme.accent(screen.activityIcon.color)
                    color: accent.stage
                }
                Row {
                    width: parent.width
                    spacing: 12
                    IconTile {
                        id: tile
                        visible: icon !== "" && !stage.visible
                        icon: screen.activityIcon.icon
                        accent: Theme.accent(screen.talk.part("activityTitle").color)
                    }
                    Serif {
                        width: parent.width - (tile.visible ? tile.width + 12 : 0)
                        anchors.verticalCenter: parent.verticalCenter
                        text: screen.talk.part("activityTitle").text
                        horizontalAlignment: stage.visible ? Text.AlignHCenter : Text.AlignLeft
                        size: Theme.type.section
                        strong: true
                    }
                }
                Serif {
                    width: parent.width
                    text: screen.talk.part("activityText").text
                    size: Theme.type.speech
                }
                Repeater {
                    model: ["enjoyment", "dropdown", "slider"]
                    Column {
                        id: block
                        required property string modelData
                        readonly property ElementNode list: screen.talk.part(modelData)
                        visible: list.active
                        width: parent ? parent.width : 0
                        spacing: 10
                        Repeater {
                            model: block.list.rows
                            ViewHost {
                                required element
                                width: block.width
                                height: implicitHeight
                            }
                        }
                    }
                }
                ViewRows { width: parent.width; part: screen.talk.part("changes"); spacing: 12 }
                AnswerGrid {
                    visible: screen.talk.part("answers").active
                    stacked: choices.longest >= 30
                    Repeater {
                        id: choices
                        property int longest: 0 // in letters
                        onItemAdded: measure()
                        onItemRemoved: measure()
                        function measure() {
                            longest = 0
                            for (let i = 0; i < count; ++i)
                                longest = Math.max(longest, (itemAt(i) as ResponseButton)?.text.length ?? 0)
                        }
                        model: screen.talk.part("answers").rows
                        ResponseButton {
                            id: answer
                            required property ElementNode element
                            view: element
                            gold: choices.count === 1
                            EnterKey {
                                enabled: choices.count === 1
                                onPressed: answer.press()
                            }
                        }
                    }
                }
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
        title: screen.view.part("name").text
        scrolled: scroll.contentY
    }
}
