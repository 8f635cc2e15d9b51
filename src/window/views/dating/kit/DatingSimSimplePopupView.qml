import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingSheet {
    id: popup

    icon: view.part("icon").icon

    Serif {
        width: parent.width
        visible: text !== ""
        text: popup.view.part("description").text
        size: Theme.type.speech
    }
    ViewRows { width: parent.width; part: popup.view.part("answers"); spacing: 10 }
}
