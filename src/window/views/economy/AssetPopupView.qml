import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property bool jewel: view.part("kind").text === "Jewelry"

    PopupCard {
        title: popup.view.part("header").text
        accent: Theme.leaf
        stageHeight: 184
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10 }

        stage: Thing { // a showcase sinks into the hills, all else stands on them
            anchors.horizontalCenter: parent.horizontalCenter
            y: popup.jewel ? 12 : 8
            width: 240
            height: 168
            layers: popup.view.part("picture").icon
            night: Theme.dark
        }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
    }
}
