import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// The poster of the week: I wear the prize already.
Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode time: view.part("time")
    readonly property ElementNode oneLife: view.part("oneLife")

    PopupCard {
        title: popup.view.part("header").text
        accent: Theme.gold
        stageHeight: 190
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        stage: [
            Icon {
                x: 26
                y: 62
                rotation: -10
                name: popup.view.part("icon").icon
                size: 44
            },
            PersonFace {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 12
                width: 164
                height: 164
                part: popup.view.part("face")
                Twinkle { anchors.fill: parent }
            }
        ]
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; scale: part.scale }

        PopupText { text: popup.view.part("content").text }
        Grid { // one below the other where they have no room side by side
            anchors.horizontalCenter: parent.horizontalCenter
            horizontalItemAlignment: Grid.AlignHCenter
            columns: clock.implicitWidth + spacing + once.implicitWidth > parent.width ? 1 : 2
            spacing: 8
            Pill { id: clock; icon: "⏳"; text: popup.time.text; accent: Theme.accent(popup.time.color); size: 12 }
            Pill { id: once; visible: popup.oneLife.active; text: popup.oneLife.text; accent: Theme.rose; size: 12 }
        }
        Card {
            width: parent.width
            padding: 12
            depth: 0
            color: Theme.inset
            scale: popup.view.part("goals").scale
            ViewRows { width: parent.width; part: popup.view.part("goals"); spacing: 8 }
        }
        PopupText { text: popup.view.part("finished").text; size: Theme.type.smallest }
    }
}
