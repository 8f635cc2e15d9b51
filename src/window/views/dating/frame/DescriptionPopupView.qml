pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingSheet {
    id: sheet

    component Fact: Row {
        id: fact

        property string icon
        required property ElementNode part

        width: parent.width
        spacing: 12

        IconTile { icon: fact.icon; accent: Theme.rose }
        Sans { width: fact.width - 60; anchors.verticalCenter: parent.verticalCenter; text: fact.part.text }
    }

    proposed: view.part("continue")
    footer: PartButton { width: parent.width; part: sheet.proposed; gold: true }

    Fact { icon: "💚"; part: sheet.view.part("heart") }
    Fact { icon: "💬"; part: sheet.view.part("acquaintances") }
    Fact { icon: "🌱"; part: sheet.view.part("level") }
    Fact { icon: "🎁"; part: sheet.view.part("gift") }
    GiftRow { width: parent.width; list: sheet.view.part("gifts"); priced: true; enabled: false }
}
