pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    readonly property ElementNode button: view.part("button")
    readonly property ElementNode face: view.part("face")
    readonly property bool quiet: view.has("dead")

    paper: Theme.slot("RelationshipBgPro", Theme.card)

    ListRow {
        id: row
        width: parent.width
        height: Math.max(72, implicitHeight + (bars.count > 0 ? bars.height + 2 : 0))
        accent: sheet.quiet ? Theme.quiet : Theme.accent(sheet.button.color)
        title: sheet.button.text
        detail: sheet.view.part("description").text
        price: sheet.view.has("price") ? Theme.money(sheet.view.part("price").text) : ""
        arrow: sheet.view.part("arrow").active
        divider: !sheet.first
        onPressStarted: sheet.button.touched()
        onClicked: sheet.button.press()
        face: Item {
            anchors.fill: parent
            PersonFace {
                visible: sheet.face.active
                anchors.fill: parent
                part: sheet.face
                round: true
                opacity: sheet.quiet ? .7 : 1
            }
            Icon {
                visible: !sheet.face.active
                anchors.centerIn: parent
                name: sheet.view.has("defaultIcon") ? sheet.view.part("defaultIcon").icon : ""
            }
        }
        Row {
            id: bars
            readonly property int count: meters.count
            x: 72
            y: row.implicitHeight - 8
            spacing: 14
            Repeater {
                id: meters
                model: sheet.view.part("bars").rows
                RowBarView {
                    required property ElementNode element
                    view: element
                    width: (row.width - 86 - 14 * (meters.count - 1)) / Math.max(1, meters.count)
                }
            }
        }
    }
}
