import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        icon: "⏳"
        title: popup.view.part("title").text
        accent: Theme.plum
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        stage: Sparks {
            anchors.centerIn: parent
            part: popup.view.part("stars")
        }

        PopupText { text: popup.view.part("description").text }
        ViewRows { width: parent.width; part: popup.view.part("list"); scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); scale: part.scale; bottomPadding: 4 }
    }
}
