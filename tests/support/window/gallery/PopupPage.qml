import QtQuick
import Life.Parts
import Life.Theme

Item {
    MainPage { anchors.fill: parent }
    Veil { anchors.fill: parent }
    PopupCard {
        icon: "🏖️"
        title: "Three days by the sea"
        Sans {
            width: parent.width
            text: "The bakery survives without you until Monday. Probably."
            color: Theme.inkSoft
            horizontalAlignment: Text.AlignHCenter
        }
        InfoBox {
            width: parent.width
            InfoLine { label: "Leaving"; value: "Friday, 18:10" }
            InfoLine { label: "Weather"; value: "🌤️ mostly kind"; divider: true }
        }
        Picker {
            width: parent.width
            label: "Who comes along"
            options: [{text: "Hugo, my boyfriend", icon: "👨🏻"}]
            value: 0
        }
        AmountSlider {
            width: parent.width
            label: "Spending money"
            text: "$260"
            to: 500
            value: 260
            buttons: false
        }
        PriceLine { width: parent.width; value: "$640" }
        AnswerGrid {
            ActionButton { accent: Theme.sky; icon: "🚆"; text: "By train" }
            ActionButton { accent: Theme.sky; icon: "🚗"; text: "By car" }
            ActionButton { accent: Theme.plum; icon: "🎲"; text: "Let chance decide" }
        }
    }
}
