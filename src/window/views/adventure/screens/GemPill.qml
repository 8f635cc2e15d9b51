import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

MoneyPill {
    required property ElementNode panel

    icon: "💎"
    accent: Theme.sky
    text: panel.part("gemButton").text
    onClicked: panel.part("gemButton").press()
}
