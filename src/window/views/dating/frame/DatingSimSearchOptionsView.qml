pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

DatingSheet {
    id: sheet

    readonly property ElementNode sex: view.part("sex").part("dropdown")
    readonly property ElementNode strict: view.part("strict")

    component Span: SpanSlider {
        required property ElementNode part

        width: parent.width
        label: part.label
        text: Math.round(part.value) + " – " + Math.round(part.upper)
        accent: Theme.rose
        from: part.min
        to: part.max
        low: part.value
        high: part.upper
        onMoved: (low, high) => {
            part.drag(low)
            part.dragUpper(high)
        }
    }

    icon: "🔍"
    proposed: view.part("continue")
    footer: PartButton { width: parent.width; part: sheet.proposed; gold: true }

    Picker {
        width: parent.width
        label: sheet.sex.label
        options: sheet.sex.options
        value: sheet.sex.chosen
        onPicked: index => sheet.sex.choose(index)
    }
    Span { part: sheet.view.part("age") }
    Toggle { width: parent.width; text: sheet.strict.text; on: sheet.strict.on; onToggled: sheet.strict.press() }
    Span { part: sheet.view.part("rating") }
}
