import QtQuick
import Life.Parts
import Life.Theme

Rectangle {
    id: page
    color: Theme.paper

    Card {
        x: 12
        y: 14
        width: parent.width - 24
        padding: 16
        spacing: 12
        Row {
            spacing: 10
            width: parent.width
            TextEntry { width: (parent.width - 10) / 2; label: "First name"; text: "Amélie"; capitals: true }
            TextEntry { width: (parent.width - 10) / 2; label: "Last name"; placeholder: "Your choice" }
        }
        Row {
            spacing: 10
            Choice { width: (page.width - 76) / 3; icon: "👧"; text: "Girl"; on: true }
            Choice { width: (page.width - 76) / 3; icon: "👦"; text: "Boy" }
            Choice { width: (page.width - 76) / 3; icon: "🎲"; text: "Surprise" }
        }
        Picker {
            width: parent.width
            label: "Where I am born"
            placeholder: "Pick a country"
            open: true
            value: 1
            options: [{text: "Japan", icon: "🇯🇵"}, {text: "France", icon: "🇫🇷"}, {text: "Brazil", icon: "🇧🇷"}, {text: "Kenya", icon: "🇰🇪"}]
        }
        AmountSlider { width: parent.width; label: "Bet"; text: "$120"; to: 500; value: 120 }
        SpanSlider { width: parent.width; label: "Age"; text: "24 to 38"; from: 18; to: 80; low: 24; high: 38; accent: Theme.rose }
        Toggle { width: parent.width; icon: "🔔"; text: "Sound"; on: true }
        Toggle { width: parent.width; icon: "🌙"; text: "Night colours"; note: "The same town after sunset." }
    }
}
