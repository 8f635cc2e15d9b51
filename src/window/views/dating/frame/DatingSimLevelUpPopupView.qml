import QtQuick
import Life.Parts
import Life.Theme

DatingSheet {
    id: sheet

    proposed: view.part("continue")
    footer: PartButton { width: parent.width; part: sheet.proposed; gold: true }

    Rectangle {
        width: parent.width
        height: 132
        radius: 20
        color: Theme.sunSoft

        FameBadge { anchors.centerIn: parent; part: sheet.view.part("level"); size: 42; border.width: 4; border.color: accent.base }
        Twinkle { anchors.fill: parent; anchors.margins: 20 }
    }
    Serif { width: parent.width; text: sheet.view.part("text").text; size: Theme.type.story; horizontalAlignment: Text.AlignHCenter }
}
