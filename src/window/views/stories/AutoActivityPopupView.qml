import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode face: view.part("person")
    readonly property ElementNode picture: view.part("icon")
    readonly property ElementNode lines: view.part("lines")
    readonly property ElementNode bars: view.part("bars")

    PopupCard {
        title: popup.view.part("header").text
        icon: popup.face.active ? "" : popup.picture.icon
        accent: Theme.accent(popup.picture.color)
        stageHeight: popup.face.active ? 176 : 136
        closable: false
        footer: Column {
            width: parent.width
            ViewRows { width: parent.width; part: popup.view.part("button") }
            ButtonGrid { part: popup.view.part("buttons") }
        }
        stage: PersonFace {
            visible: popup.face.active
            anchors.horizontalCenter: parent.horizontalCenter
            y: 10
            width: 166
            height: 166
            part: popup.face
        }

        Serif {
            width: parent.width
            text: popup.view.part("content").text
            size: Theme.type.speech
            horizontalAlignment: Text.AlignHCenter
        }
        // The lines bring a box of the same colour, so lines and bars stand in one.
        Rectangle {
            visible: popup.lines.active || popup.bars.active
            width: parent.width
            height: facts.height
            radius: 18
            color: Theme.inset

            Column {
                id: facts
                width: parent.width
                ViewRows { width: parent.width; part: popup.lines }
                Item {
                    visible: popup.bars.active
                    width: parent.width
                    height: barRows.y + barRows.height + 14
                    ViewRows {
                        id: barRows
                        x: 14
                        y: popup.lines.active ? 0 : 12
                        width: parent.width - 28
                        part: popup.bars
                        spacing: 12
                    }
                }
            }
        }
        ViewRows { width: parent.width; part: popup.view.part("controls"); spacing: 12 }
    }
}
