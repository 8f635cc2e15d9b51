import Life.Bridge
import Life.Parts
import Life.Theme

AmountSlider {
    required property ElementNode view
    readonly property ElementNode slider: view.part("slider")

    text: view.part("valueIcon").icon + " " + Theme.money(view.part("value").text)
    from: slider.min
    to: slider.max
    step: slider.step
    value: slider.value
    buttons: view.part("left").active
    enabled: slider.interactable
    onMoved: value => slider.drag(value)
}
