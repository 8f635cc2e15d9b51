import Life.Bridge
import Life.Parts

SpanSlider {
    required property ElementNode view
    readonly property ElementNode lower: view.part("left")
    readonly property ElementNode upper: view.part("right")

    label: lower.label
    text: Math.round(lower.value) + " - " + Math.round(upper.value)
    from: lower.min
    to: upper.max
    low: lower.value
    high: upper.value
    onMoved: (low, high) => {
        if (low !== lower.value)
            lower.drag(low)
        if (high !== upper.value)
            upper.drag(high)
    }
}
