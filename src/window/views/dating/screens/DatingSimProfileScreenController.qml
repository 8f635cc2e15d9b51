pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingCover {
    id: screen

    readonly property ElementNode editor: view.part("editor")

    component Way: DockButton {
        required property ElementNode part

        width: ways.width / 4
        text: part.text
        accent: Theme.rose
        onClicked: part.press()
    }

    Serif {
        y: 34 - height / 2
        anchors.horizontalCenter: parent.horizontalCenter
        text: screen.view.part("title").text
        size: Theme.type.popupTitle
        strong: true
    }
    PartDisc { x: parent.width - screen.side - 56; y: 12; part: screen.view.part("notifications"); icon: part.icon }
    ProfileCardView {
        id: card

        anchors.horizontalCenter: parent.horizontalCenter
        y: 70
        width: Math.min(parent.width - 24, 420)
        height: ways.y - y - 20
        view: screen.view.part("card")
    }
    Row {
        id: ways

        x: card.x
        y: parent.height - 80
        width: card.width

        Way { part: screen.view.part("editLooks"); icon: "🪞" }
        Way { part: screen.view.part("editWords"); icon: "✏️" }
        Way { part: screen.view.part("editTags"); icon: "🏷️" }
        Way { part: screen.view.part("editSearch"); icon: "🔍" }
    }
    DatingSheet {
        view: screen.editor
        icon: "✏️"
        footer: PartButton { width: parent.width; part: screen.editor.part("save"); gold: true }

        DatingEntry { width: parent.width; part: screen.editor.part("input"); leastLines: 4; lines: 9 }
    }
}
