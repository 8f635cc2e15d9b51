pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// Four pages, each with a piece of the main screen on it.
Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode me: view.part("me")
    readonly property ElementNode diary: view.part("diary")
    readonly property ElementNode finish: view.part("finish")

    PopupCard {
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        accent: Theme.rose
        stageHeight: 186
        closable: false
        stage: [
            PersonFace {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 20
                width: 164
                height: 164
                part: popup.view.part("face")
            },
            Sparks {
                anchors.centerIn: parent
                part: popup.view.part("stars")
            }
        ]
        footer: Column {
            width: parent.width
            spacing: 14
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 8
                Repeater {
                    model: 4
                    Rectangle {
                        required property int index
                        width: 8
                        height: 8
                        radius: 4
                        color: String(index) === popup.view.part("page").text ? Theme.sun : Theme.rule
                    }
                }
            }
            ViewRows { width: parent.width; part: popup.view.part("buttons") }
        }

        PopupText { text: popup.view.part("description").text; scale: popup.view.part("description").scale }
        Pill {
            visible: popup.me.active && popup.me.part("years").active
            anchors.horizontalCenter: parent.horizontalCenter
            text: popup.me.part("years").text
            accent: Theme.gold
        }
        ViewRows { visible: popup.me.active; width: parent.width; spacing: 10; part: popup.me.part("bars") }
        Card {
            visible: popup.diary.active
            width: parent.width
            padding: 14
            depth: 0
            color: Theme.inset
            Serif { // how it begins
                width: parent.width
                text: popup.diary.text.replace(/^(<br\/?>)+/, "").split(/<br\/?>/).slice(0, 4).join("<br>")
                size: Theme.type.diary
            }
        }
        Pill {
            visible: popup.view.part("ageButton").active
            anchors.horizontalCenter: parent.horizontalCenter
            text: popup.view.part("ageButton").text
            icon: "sun"
            size: Theme.type.popupTitle
            accent: Theme.gold
        }
        PopupText { text: popup.finish.active ? popup.finish.text : "" }
    }
}
