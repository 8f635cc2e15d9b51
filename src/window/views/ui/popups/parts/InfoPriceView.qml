import Life.Bridge
import Life.Parts
import Life.Theme

InfoLine {
    required property ElementNode view

    label: view.part("title").text
    value: Theme.money(view.part("value").text)
    valueColor: view.part("value").text.startsWith("-") ? Theme.coral.text : Theme.ink
}
