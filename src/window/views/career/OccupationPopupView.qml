import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode title: view.part("title")
    readonly property ElementNode yearsLeft: view.part("yearsLeft")

    PopupCard {
        scale: popup.view.part("root").scale
        icon: popup.view.part("icon").icon
        iconScale: popup.view.part("icon").scale
        title: popup.title.text
        titleScale: popup.title.scale
        accent: Theme.sky
        closable: false
        stage: Sparks {
            anchors.centerIn: parent
            part: popup.view.part("stars")
        }

        PopupText {
            visible: popup.yearsLeft.active
            text: popup.yearsLeft.text
            scale: popup.yearsLeft.scale
        }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12; scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4; scale: part.scale }
    }
}
