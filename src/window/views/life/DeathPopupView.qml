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

    color: Theme.paper

    component Fact: Column {
        id: fact
        required property ElementNode line
        property string icon
        visible: line.active
        spacing: 0
        Row {
            spacing: 8
            Icon { id: thing; name: fact.icon; size: 24 }
            Column {
                width: Math.max(40, fact.width - thing.width - 8)
                Serif {
                    width: parent.width
                    text: fact.line.part("value").text
                    size: Theme.type.section
                    strong: true
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 12
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                }
                Sans {
                    width: parent.width
                    text: fact.line.part("title").text
                    size: Theme.type.tileLabel
                    color: Theme.inkSoft
                }
            }
        }
    }

    Flickable {
        anchors.fill: parent
        anchors.bottomMargin: buttons.height + 24
        contentHeight: summary.y + summary.height + 24
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        Scene {
            width: parent.width
            height: summary.y + 28
            stage: "Death"
            sunX: width / 2
            sunY: 120
            sunRadius: 80
            horizon: 196
            townX: width / 2 + 126
            PersonFace {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 36
                width: 188
                height: 188
                part: page.view.part("face")
            }
            Cutout {
                y: 200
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
            y: 232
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
            y: Math.max(306, who.y + who.height + 14)
            width: page.column - 24
            radius: 24
            padding: 18
            spacing: 18
            lift: 6
            Grid {
                id: numbers
                width: parent.width
                columns: 2
                columnSpacing: 12
                rowSpacing: 16
                readonly property real cell: (width - 12) / 2
                Fact { width: numbers.cell; icon: "💰"; line: page.view.part("money") }
                Fact { width: numbers.cell; icon: "👶"; line: page.view.part("children") }
                Fact { width: numbers.cell; icon: "💞"; line: page.view.part("lovers") }
                Fact { width: numbers.cell; icon: "🌩️"; line: page.view.part("enemies") }
            }
            Column {
                width: parent.width
                Repeater {
                    model: ["job", "education", "sexuality"]
                    InfoLine {
                        required property string modelData
                        readonly property ElementNode line: page.view.part(modelData)
                        visible: line.active
                        label: line.part("title").text
                        value: line.part("value").text
                        divider: true
                    }
                }
            }
            ViewRows { width: parent.width; part: page.view.part("karma") }
        }
    }
    AnswerGrid {
        id: buttons
        x: (parent.width - width) / 2
        y: parent.height - height - 16
        width: page.column - 24
        Repeater {
            id: ways
            model: page.view.part("buttons").rows
            ActionButtonView {
                required property ElementNode element
                required property int index
                view: element
                gold: index === (ways.count % 2 === 1 ? ways.count - 1 : 0) // the last one, where it is odd, leads on
                accent: Theme.plum
                minimumHeight: 62
            }
        }
    }
}
