import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    NewsCard {
        view: popup.view
        icon: popup.view.part("gift").icon

        Serif { width: parent.width; text: popup.view.part("label").text; size: Theme.type.story; horizontalAlignment: Text.AlignHCenter }
        Pill { anchors.horizontalCenter: parent.horizontalCenter; text: popup.view.part("description").text; icon: "⭐"; accent: Theme.gold }
    }
}
