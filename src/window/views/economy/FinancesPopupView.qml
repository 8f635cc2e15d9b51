import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    PopupCard {
        scale: popup.view.part("root").scale
        icon: "💰"
        title: popup.view.part("title").text
        titleScale: popup.view.part("title").scale
        accent: Theme.leaf
        closable: false

        stage: Sparks {
            anchors.centerIn: parent
            part: popup.view.part("stars")
        }

        ViewRows { width: parent.width; part: popup.view.part("info"); scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); bottomPadding: 4; scale: part.scale }
    }
}
