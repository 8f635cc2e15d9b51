import Life.Bridge
import Life.Parts

AmountSlider {
    required property ElementNode view
    readonly property ElementNode slider: view.part("slider")

    label: view.part("title").text
    from: slider.min
    to: slider.max
    step: 1
    marks: slider.max + 1
    value: slider.value
    buttons: false
    enabled: slider.interactable
    onMoved: value => slider.drag(value)
}
