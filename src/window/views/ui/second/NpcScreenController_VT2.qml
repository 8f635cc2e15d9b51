import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

NpcScreenController {
    id: screen

    readonly property ElementNode facts: view.part("personInfo")
    readonly property ElementNode frame: facts.part("infoFrame")

    color: "transparent"
    tileColumns: 2

    SectionGround {
        view: screen.view
        color: Theme.slot("NpcBg", Theme.paper)
    }
    RoundButton {
        readonly property ElementNode button: screen.facts.part("infoButton")
        x: screen.width - screen.side - 108
        y: 12
        icon: screen.frame.active ? "up" : "ℹ️" // a cross stands beside it already, and goes home
        color: screen.frame.active ? Theme.plum.soft : Theme.card
        label: button.label
        onClicked: button.press()
    }
    Paper { // down to the values on the person's card, so that no line looks out below it
        visible: screen.frame.active
        x: screen.side + 12
        y: 66
        width: screen.lane - 24
        height: Math.max(lines.height + 8, screen.valuesAt - y - 12)
        lift: 4
        color: Theme.slot("InfoFrameNPC", Theme.inset)
        edge: Theme.slot("NpcShadowLine", Theme.edge)

        MouseArea { anchors.fill: parent }
        ViewRows {
            id: lines
            x: 4
            y: (parent.height - height) / 2
            width: parent.width - 8
            part: screen.frame.part("facts")
        }
    }
}
