import Life.Bridge
import Life.Parts

AmountSlider {
    required property ElementNode view
    readonly property ElementNode slider: view.part("slider")

    text: view.part("valueIcon").icon + " $" + view.part("value").text
    from: slider.min
    to: slider.max
    step: slider.step
    value: slider.value
    buttons: view.part("left").active
    enabled: slider.interactable
    onMoved: value => slider.drag(value)
}
