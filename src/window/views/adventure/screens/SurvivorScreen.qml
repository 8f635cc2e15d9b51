import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// One survivor on the beach, and all that can be said or asked.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property real side: Theme.sideOf(width)
    readonly property real lane: width - 2 * side
    readonly property real head: height < 760 || lane < 360 ? 140 : 180
    readonly property real ground: Math.max(head + 50, speech.y + speech.height + 14)

    color: Theme.paper

    Scroller {
        id: scroll
        anchors.fill: parent
        contentHeight: rows.y + rows.height + 12

        IslandScene {
            width: parent.width
            height: screen.ground + 50
            horizon: screen.ground - 60
            sunX: screen.side + 4 + screen.head / 2
            sunY: screen.ground - screen.head * .55
            sunRadius: screen.head * .4
            PersonFace {
                x: screen.side + 4
                y: screen.ground + 10 - height
                width: screen.head
                height: width
                part: screen.view.part("face")
            }
        }
        SpeechBubble {
            id: speech
            x: screen.side + screen.head - 4
            y: 62
            width: screen.lane - screen.head - 8
            transformOrigin: Item.Left
            text: screen.view.part("bubble").text
            onTextChanged: pop.restart()
            NumberAnimation on scale { id: pop; running: false; from: .7; to: 1; duration: Theme.motion.popIn; easing.type: Easing.OutBack }
        }
        Card {
            id: who
            x: screen.side + 12
            y: screen.ground
            width: screen.lane - 24
            radius: 24
            padding: 16
            spacing: 4
            lift: 6

            Serif { width: parent.width; text: screen.view.part("name").text; size: Theme.type.popupTitle; strong: true }
            Sans { width: parent.width; text: screen.view.part("info").text; size: Theme.type.number; color: Theme.inkSoft }
            IslandMeter { width: parent.width; stat: screen.view.part("trust") }
            IslandMeter { width: parent.width; stat: screen.view.part("attraction") }
            EnergyBar { width: parent.width; stat: screen.view.part("energy") }
        }
        SectionHeading {
            id: heading
            x: screen.side
            y: who.y + who.height + 18
            leftPadding: 18
            width: screen.lane
            text: screen.view.part("activityTitle").text
        }
        ViewRows {
            id: rows
            x: screen.side
            y: heading.y + heading.height
            width: screen.lane
            part: screen.view.part("communications")
        }
    }
    WaysBack {
        width: parent.width
        header: screen.view.part("header")
        title: screen.view.part("name").text
        scrolled: scroll.contentY
    }
}
