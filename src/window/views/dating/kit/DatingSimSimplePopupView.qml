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
    Sans { visible: text !== ""; width: parent.width; text: popup.view.part("detail").text; size: Theme.type.smallest; color: Theme.inkSoft }
    ViewRows { width: parent.width; part: popup.view.part("answers"); spacing: 10 }
}
