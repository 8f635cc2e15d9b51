import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode face: view.part("person")
    readonly property ElementNode header: view.part("header")
    readonly property ElementNode content: view.part("content")

    PopupCard {
        scale: popup.view.part("root").scale
        icon: popup.face.active ? "" : popup.view.part("icon").icon
        iconScale: popup.view.part("icon").scale
        title: popup.header.text
        titleScale: popup.header.scale
        accent: Theme.accent(popup.view.part("icon").color)
        titleOnStage: icon === "" && !popup.face.active
        stageHeight: popup.face.active ? 176 : titleOnStage ? 104 : 136
        closable: popup.view.part("close").active
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        stage: [
            PersonFace {
                visible: popup.face.active
                anchors.horizontalCenter: parent.horizontalCenter
                y: 14
                width: 160
                height: 160
                part: popup.face
                scale: popup.face.scale
                transformOrigin: Item.Bottom // what grows stays behind the hill
            },
            Sparks {
                anchors.centerIn: parent
                part: popup.view.part("stars")
            }
        ]
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; scale: part.scale }

        Serif {
            visible: text !== ""
            width: parent.width
            text: popup.content.text
            size: Theme.type.speech
            horizontalAlignment: Text.AlignHCenter
            scale: popup.content.scale
        }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12; scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("changes"); spacing: 12; scale: popup.content.scale }
    }
}
