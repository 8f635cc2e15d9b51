pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Paint
import Life.Parts
import Life.Theme

// The last page of a life. It is always night here.
Rectangle {
    id: page

    required property ElementNode view
    readonly property real column: width - 2 * Theme.sideOf(width)

    // In a short window the sky gives way.
    readonly property real lift: Math.max(0, Math.min(76, (820 - height) / 2))

    color: Theme.paper

    Scroller {
        anchors.fill: parent
        anchors.bottomMargin: buttons.height + 24
        contentHeight: rest.y + rest.height + 20
        clip: true
        Scene {
            width: parent.width
            height: summary.y + 28
            stage: "Death"
            sunX: width / 2
            sunY: 120 - page.lift * .6
            sunRadius: 80 - page.lift * .3
            horizon: 196 - page.lift
            town: false
            PersonFace {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 224 - page.lift - height
                width: 188 - page.lift * .7
                height: width
                part: page.view.part("face")
            }
            Cutout {
                y: 200 - page.lift
                width: parent.width
                height: parent.height - y
                boxWidth: 390
                boxHeight: height
                fill: "#242650"
                d: "M0 14 C60 -4 130 10 200 12 C270 14 330 -4 390 6 L390 900 L0 900 Z"
            }
        }
        Column {
            id: who
            y: 226 - page.lift
            width: parent.width
            Serif {
                width: parent.width - 32
                anchors.horizontalCenter: parent.horizontalCenter
                text: page.view.part("name").text
                size: Theme.type.screenTitle
                strong: true
                color: "#FFF2DC"
                horizontalAlignment: Text.AlignHCenter
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 16
                maximumLineCount: 1
                elide: Text.ElideRight
            }
            Sans {
                width: parent.width
                text: page.view.part("age").text
                color: "#C3B6D6"
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Card {
            id: summary
            x: (parent.width - width) / 2
            y: who.y + who.height + 14
            width: page.column - 24
            radius: 24
            padding: 16
            spacing: 12
            lift: 6
            Flow {
                id: facts
                width: parent.width
                spacing: 12
                Repeater {
                    id: all
                    model: page.view.part("facts").rows
                    ViewHost { width: all.count > 1 && Theme.textScale <= 1.3 ? Math.floor((facts.width - facts.spacing) / 2) : facts.width }
                }
            }
            ViewRows { width: parent.width; part: page.view.part("karma") }
        }
        Column {
            id: rest
            x: summary.x + 12
            y: summary.y + summary.height + 22
            width: summary.width - 24
            SectionHeading {
                visible: page.view.part("memories").active
                leftPadding: 0
                text: page.view.part("memoriesTitle").text
            }
            ViewRows { width: parent.width; part: page.view.part("memories"); spacing: 10 }
        }
    }
    ScrollFade {
        y: buttons.y - 8 - height
        width: parent.width
        height: 18
    }
    AnswerGrid {
        id: buttons
        x: (parent.width - width) / 2
        y: parent.height - height - 16
        width: page.column - 24
        Repeater {
            model: page.view.part("buttons").rows
            ActionButtonView {
                required property ElementNode element
                view: element
                accent: Theme.plum
                size: page.height < 700 ? Theme.type.detail : Theme.type.text
                minimumHeight: page.height < 700 ? 40 : 62
            }
        }
    }
}
