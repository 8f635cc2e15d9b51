import Life.Bridge
import Life.Parts
import Life.Theme

// What somebody starts with, held by a picture that shows how good that is.
AmountSlider {
    required property ElementNode part
    readonly property ElementNode slider: part.part("slider")

    label: part.part("title").text
    text: Math.round(shown).toString()
    picture: part.part("icon").icon
    accent: Theme.accent(part.part("fill").color)
    from: slider.min
    to: slider.max
    value: slider.value
    buttons: false
    onMoved: value => slider.drag(value)
}
