import QtQuick
import Life.Bridge
import Life.Parts

Poster {
    id: video

    readonly property ElementNode success: view.part("success")
    readonly property ElementNode delay: view.part("delay")

    Toggle {
        width: parent.width
        text: video.success.text
        note: video.view.part("status").text
        on: video.success.on
        onToggled: video.success.press()
    }
    AmountSlider {
        width: parent.width
        label: video.delay.label
        text: video.view.part("delayValue").text
        to: video.delay.max
        step: .5
        value: video.delay.value
        onMoved: value => video.delay.drag(value)
    }
}
