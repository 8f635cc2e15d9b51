pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The testers' sheet.
Rectangle {
    id: sheet

    required property ElementNode view
    readonly property ElementNode close: view.part("closeConsole")
    readonly property ElementNode money: view.part("money")

    color: Theme.paper

    KeyCover { anchors.fill: parent }
    MouseArea { anchors.fill: parent; hoverEnabled: true; onWheel: wheel => wheel.accepted = true }
    EscapeKey { onPressed: sheet.close.press() }

    Serif { x: column.x + 6; y: 16; text: "Console"; size: Theme.type.popupTitle; strong: true }
    RoundButton { x: column.x + column.width - width; y: 12; icon: "close"; label: "Close"; onClicked: sheet.close.press() }
    Scroller {
        y: 68
        width: parent.width
        height: parent.height - y
        contentHeight: column.height + 24
        clip: true
        Column {
            id: column
            x: Theme.sideOf(sheet.width) + 12
            width: sheet.width - 2 * x
            spacing: 16
            Repeater {
                model: [["Life", "life"], ["Switches", "switches"], ["Events", "events"], ["Platform", "platform"]]
                Card {
                    id: section
                    required property var modelData
                    visible: rows.part.active
                    width: column.width
                    padding: 16
                    spacing: 10
                    SectionHeading { text: section.modelData[0]; leftPadding: 0; bottomPadding: 0 }
                    TextEntry {
                        visible: section.modelData[1] === "life"
                        width: parent.width
                        label: "Sum (may be negative)"
                        text: sheet.money.text
                        maximumLength: sheet.money.limit
                        onEdited: text => sheet.money.type(text)
                    }
                    ViewRows { id: rows; width: parent.width; part: sheet.view.part(section.modelData[1]); spacing: 10 }
                }
            }
        }
    }
}
