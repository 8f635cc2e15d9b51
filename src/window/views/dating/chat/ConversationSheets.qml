pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// All that can lie over a conversation.
Item {
    id: sheets

    required property ElementNode view
    readonly property ElementNode panel: view.part("giftPanel")
    readonly property ElementNode preview: view.part("giftPreview")

    anchors.fill: parent

    DatingSimProfileCardOverlay { view: sheets.view.part("overlay") }
    DatingSheet {
        view: sheets.panel
        icon: "🎁"

        GiftRow { width: parent.width; list: sheets.panel.part("gifts"); priced: true }
        Pill { anchors.horizontalCenter: parent.horizontalCenter; icon: "🪙"; text: sheets.panel.part("coins").part("label").text; size: Theme.type.text }
    }
    DatingSheet {
        view: sheets.preview
        proposed: sheets.preview.part("sendGift")
        footer: PartButton { width: parent.width; part: sheets.preview.part("sendGift"); icon: "🪙"; gold: true }

        Icon { anchors.horizontalCenter: parent.horizontalCenter; name: sheets.preview.part("icon").icon; size: 84 }
        DatingEntry { width: parent.width; part: sheets.preview.part("input") }
    }
    Repeater {
        model: ["reasons", "sure", "noCoins", "error"]

        DatingSimSimplePopupView {
            required property string modelData

            view: sheets.view.part(modelData)
        }
    }
}
