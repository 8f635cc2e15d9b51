pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

DatingSheet {
    id: sheet

    icon: "⏳"
    proposed: view.part("leave")
    footer: PartButton { width: parent.width; part: sheet.proposed; gold: true }

    EscapeKey { onPressed: sheet.proposed.press() }
    Serif { width: parent.width; text: sheet.view.part("text").text; size: Theme.type.speech }
    Row {
        id: clock

        width: parent.width
        spacing: 8

        Repeater {
            model: ["days", "hours", "minutes", "seconds"]

            Rectangle {
                id: figure

                required property string modelData
                readonly property ElementNode part: sheet.view.part(modelData)

                width: (clock.width - 24) / 4
                height: words.height + 16
                radius: 16
                color: Theme.inset

                Column {
                    id: words

                    y: 8
                    width: parent.width

                    OneLine { width: parent.width; text: figure.part.part("number").text; size: Theme.type.popupTitle; strong: true; horizontalAlignment: Text.AlignHCenter }
                    OneLine { width: parent.width; text: figure.part.part("unit").text; size: Theme.type.smallest; color: Theme.inkSoft; horizontalAlignment: Text.AlignHCenter }
                }
            }
        }
    }
}
