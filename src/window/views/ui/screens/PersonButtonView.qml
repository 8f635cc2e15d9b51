import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

SomebodyRow {
    id: sheet

    readonly property ElementNode look: view.part("face")
    readonly property bool quiet: view.has("dead")

    paper: Theme.slot("RelationshipBgPro", Theme.card)
    accent: quiet ? Theme.quiet : Theme.accent(button.color)
    face: Item {
        anchors.fill: parent
        PersonFace {
            visible: sheet.look.active
            anchors.fill: parent
            part: sheet.look
            round: true
            opacity: sheet.quiet ? .7 : 1
        }
        Icon {
            visible: !sheet.look.active
            anchors.centerIn: parent
            name: sheet.view.has("defaultIcon") ? sheet.view.part("defaultIcon").icon : ""
        }
    }
}
