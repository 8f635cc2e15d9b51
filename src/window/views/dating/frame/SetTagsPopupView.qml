pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingSheet {
    id: sheet

    icon: "🏷️"
    proposed: view.part("continue")
    footer: PartButton { x: part.offset.x * sheet.width; width: parent.width; part: sheet.proposed; gold: true }

    Sans { width: parent.width; text: sheet.view.part("hint").text; color: Theme.inkSoft }
    Flow {
        width: parent.width
        spacing: 6

        Repeater {
            model: sheet.view.part("tags").rows

            ViewHost {}
        }
    }
}
