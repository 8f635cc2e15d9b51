import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode pacifier: view.part("pacifier")

    PopupCard {
        title: popup.view.part("header").text
        accent: Theme.accent(popup.pacifier.color)
        icon: popup.pacifier.active ? popup.pacifier.icon : ""
        stageHeight: popup.pacifier.active ? 136 : 186
        closable: false
        stage: PersonFace {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 20
            width: 164
            height: 164
            part: popup.view.part("person")
            visible: part.active
        }
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10 }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
    }
}
