import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

NpcScreenController {
    id: screen

    readonly property ElementNode facts: view.part("name").text !== "" ? view.part("personInfo") : null // both come with the person
    readonly property ElementNode frame: facts ? facts.part("infoFrame") : null

    color: "transparent"
    tileColumns: 2

    SectionGround {
        view: screen.view
        color: Theme.slot("NpcBg", Theme.paper)
    }
    RoundButton {
        readonly property ElementNode button: screen.facts ? screen.facts.part("infoButton") : null
        visible: button !== null
        x: screen.width - screen.side - 108
        y: 12
        icon: button ? button.icon : ""
        label: button ? button.label : ""
        onClicked: button.press()
    }
    Paper {
        visible: screen.frame !== null && screen.frame.active
        x: screen.side + 24
        y: 68
        width: screen.lane - 48
        height: lines.height + 8
        lift: 8
        color: Theme.slot("InfoFrameNPC", Theme.inset)
        edge: Theme.slot("NpcShadowLine", Theme.edge)

        MouseArea { anchors.fill: parent }
        ViewRows {
            id: lines
            x: 4
            y: 4
            width: parent.width - 8
            part: screen.frame ? screen.frame.part("facts") : null
        }
    }
}
